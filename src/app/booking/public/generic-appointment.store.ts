import { createFeature, createReducer, on } from '@ngrx/store';
import { initialRequestState } from '@vylo/core/request/request-state';
import { type AppointmentRequest, appointmentIn } from './appointment-request';
import type { GenericAppointment } from './generic-appointment';
import { GenericAppointmentActions } from './generic-appointment.actions';

export interface GenericAppointmentState {
  appointment: AppointmentRequest<GenericAppointment>;
}

const initialState: GenericAppointmentState = { appointment: initialRequestState() };

const shown = appointmentIn(initialState, 'appointment');

export const genericAppointmentFeature = createFeature({
  name: 'genericAppointment',
  reducer: createReducer(
    initialState,
    on(
      GenericAppointmentActions.appointmentDetailPageEntered,
      GenericAppointmentActions.loadAppointmentDetailRetryClicked,
      shown.loadingAnew,
    ),
    on(GenericAppointmentActions.loadAppointmentDetailSucceeded, shown.loaded),
    on(GenericAppointmentActions.loadAppointmentDetailFailed, shown.notLoaded),
    on(GenericAppointmentActions.appointmentFoundGone, shown.gone),
    on(GenericAppointmentActions.appointmentCancelled, shown.busy),
    on(GenericAppointmentActions.cancelAppointmentSucceeded, shown.cancelled),
    on(GenericAppointmentActions.cancelAppointmentFailed, shown.kept),
  ),
});

export const { selectAppointment } = genericAppointmentFeature;
