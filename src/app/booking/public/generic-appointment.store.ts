import { createFeature, createReducer, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
} from '@vylo/core/request/request-state';
import type { GenericAppointment } from './generic-appointment';
import { GenericAppointmentActions } from './generic-appointment.actions';

export interface GenericAppointmentState {
  /**
   * The one that is looked at. While it is being cancelled it loads, so that nobody taps again.
   * Success without data: it no longer exists.
   */
  appointment: RequestState<GenericAppointment | undefined>;
}

const initialState: GenericAppointmentState = { appointment: initialRequestState() };

export const genericAppointmentFeature = createFeature({
  name: 'genericAppointment',
  reducer: createReducer(
    initialState,
    on(
      GenericAppointmentActions.appointmentDetailPageEntered,
      GenericAppointmentActions.loadAppointmentDetailRetryClicked,
      // Nothing of the one before: its title would show, and its buttons would act on it.
      (): GenericAppointmentState => ({ appointment: requestLoading(initialState.appointment) }),
    ),
    on(
      GenericAppointmentActions.loadAppointmentDetailSucceeded,
      (state, { appointment }): GenericAppointmentState => ({
        appointment: requestSucceeded(state.appointment, appointment),
      }),
    ),
    on(GenericAppointmentActions.loadAppointmentDetailFailed, (state): GenericAppointmentState => ({
      appointment: requestFailed(state.appointment),
    })),
    on(
      GenericAppointmentActions.appointmentFoundGone,
      GenericAppointmentActions.cancelAppointmentSucceeded,
      (): GenericAppointmentState => ({ appointment: requestSucceeded(initialState.appointment) }),
    ),
    on(GenericAppointmentActions.appointmentCancelled, (state): GenericAppointmentState => ({
      appointment: requestLoading(state.appointment),
    })),
    on(GenericAppointmentActions.cancelAppointmentFailed, (state): GenericAppointmentState => ({
      appointment: requestSucceeded(state.appointment),
    })),
  ),
});

export const { selectAppointment } = genericAppointmentFeature;
