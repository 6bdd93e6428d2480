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

type AppointmentRequest = RequestState<GenericAppointment | undefined>;

export interface GenericAppointmentState {
  /**
   * The one that is looked at. While it is being cancelled it loads, so that nobody taps again.
   * Success without data: it no longer exists.
   */
  appointment: AppointmentRequest;
}

const initialState: GenericAppointmentState = { appointment: initialRequestState() };

/** The dossier cancels, too, while another appointment is looked at. */
const withRequest = (
  state: GenericAppointmentState,
  { id }: GenericAppointment,
  change: (request: AppointmentRequest) => AppointmentRequest,
): GenericAppointmentState =>
  state.appointment.data?.id === id ? { appointment: change(state.appointment) } : state;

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
    on(GenericAppointmentActions.appointmentFoundGone, (): GenericAppointmentState => ({
      appointment: requestSucceeded(initialState.appointment),
    })),
    on(GenericAppointmentActions.appointmentCancelled, (state, { appointment }): GenericAppointmentState =>
      withRequest(state, appointment, requestLoading),
    ),
    on(
      GenericAppointmentActions.cancelAppointmentSucceeded,
      (state, { appointment }): GenericAppointmentState =>
        withRequest(state, appointment, () => requestSucceeded(initialState.appointment)),
    ),
    on(GenericAppointmentActions.cancelAppointmentFailed, (state, { appointment }): GenericAppointmentState =>
      withRequest(state, appointment, requestSucceeded),
    ),
  ),
});

export const { selectAppointment } = genericAppointmentFeature;
