import { createFeature, createReducer, on } from '@ngrx/store';
import { initialRequestState, requestLoading, requestSucceeded } from '@vylo/core/request/request-state';
import {
  type AppointmentRequest,
  appointmentGone,
  appointmentLoaded,
  appointmentLoading,
  appointmentNotLoaded,
  changeAppointment,
} from './appointment-request';
import type { GenericAppointment } from './generic-appointment';
import { GenericAppointmentActions } from './generic-appointment.actions';

export interface GenericAppointmentState {
  appointment: AppointmentRequest<GenericAppointment>;
}

const initialState: GenericAppointmentState = { appointment: initialRequestState() };

export const genericAppointmentFeature = createFeature({
  name: 'genericAppointment',
  reducer: createReducer(
    initialState,
    on(
      GenericAppointmentActions.appointmentDetailPageEntered,
      GenericAppointmentActions.loadAppointmentDetailRetryClicked,
      (): GenericAppointmentState => ({ appointment: appointmentLoading() }),
    ),
    on(
      GenericAppointmentActions.loadAppointmentDetailSucceeded,
      (state, { appointment }): GenericAppointmentState => ({
        appointment: appointmentLoaded(state.appointment, appointment),
      }),
    ),
    on(GenericAppointmentActions.loadAppointmentDetailFailed, (state): GenericAppointmentState => ({
      appointment: appointmentNotLoaded(state.appointment),
    })),
    on(GenericAppointmentActions.appointmentFoundGone, (): GenericAppointmentState => ({
      appointment: appointmentGone(),
    })),
    on(GenericAppointmentActions.appointmentCancelled, (state, { appointment }): GenericAppointmentState => ({
      appointment: changeAppointment(state.appointment, appointment.id, requestLoading),
    })),
    on(
      GenericAppointmentActions.cancelAppointmentSucceeded,
      (state, { appointment }): GenericAppointmentState => ({
        appointment: changeAppointment(state.appointment, appointment.id, appointmentGone),
      }),
    ),
    on(
      GenericAppointmentActions.cancelAppointmentFailed,
      (state, { appointment }): GenericAppointmentState => ({
        appointment: changeAppointment(state.appointment, appointment.id, requestSucceeded),
      }),
    ),
  ),
});

export const { selectAppointment } = genericAppointmentFeature;
