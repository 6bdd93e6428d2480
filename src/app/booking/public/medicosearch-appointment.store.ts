import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
} from '@vylo/core/request/request-state';
import { DoctorPageActions } from '@vylo/doctors/public/doctor-page.actions';
import { MedicosearchAppointmentActions } from './medicosearch-appointment.actions';
import type { MedicosearchBooking } from './medicosearch-booking';

type AppointmentRequest = RequestState<MedicosearchBooking | undefined>;

export interface MedicosearchAppointmentState {
  /** Where the button on the confirmation page leads, and what it says, when another feature began the booking. */
  initialRoute: string | null;
  buttonLabel: string | null;
  /**
   * The one that is looked at. While it is being cancelled it loads, so that nobody taps again.
   * Success without data: it no longer exists.
   */
  appointmentRequestState: AppointmentRequest;
}

const initialState: MedicosearchAppointmentState = {
  initialRoute: null,
  buttonLabel: null,
  appointmentRequestState: initialRequestState(),
};

/** The dossier cancels, too, while another appointment is looked at. */
const withRequest = (
  state: MedicosearchAppointmentState,
  appointmentId: string,
  change: (request: AppointmentRequest) => AppointmentRequest,
): MedicosearchAppointmentState =>
  state.appointmentRequestState.data?.id === appointmentId
    ? { ...state, appointmentRequestState: change(state.appointmentRequestState) }
    : state;

export const medicosearchAppointmentFeature = createFeature({
  name: 'medicosearchAppointment',
  reducer: createReducer(
    initialState,
    on(
      DoctorPageActions.appointmentPageEnteredFromExternalPage,
      (state, { initialRoute, buttonLabel }): MedicosearchAppointmentState => ({
        ...state,
        initialRoute,
        buttonLabel,
      }),
    ),
    // This booking begins with the doctor.
    on(DoctorPageActions.appointmentInfoPageEntered, (state): MedicosearchAppointmentState => ({
      ...state,
      initialRoute: null,
      buttonLabel: null,
    })),
    on(
      MedicosearchAppointmentActions.appointmentDetailPageEntered,
      MedicosearchAppointmentActions.loadDoctorAppointmentRetried,
      // Nothing of the one before: its title would show, and its buttons would act on it.
      (state): MedicosearchAppointmentState => ({
        ...state,
        appointmentRequestState: requestLoading(initialState.appointmentRequestState),
      }),
    ),
    on(
      MedicosearchAppointmentActions.loadDoctorAppointmentSucceeded,
      (state, { appointment }): MedicosearchAppointmentState => ({
        ...state,
        appointmentRequestState: requestSucceeded(state.appointmentRequestState, appointment),
      }),
    ),
    on(MedicosearchAppointmentActions.loadDoctorAppointmentFailed, (state): MedicosearchAppointmentState => ({
      ...state,
      appointmentRequestState: requestFailed(state.appointmentRequestState),
    })),
    on(MedicosearchAppointmentActions.appointmentFoundGone, (state): MedicosearchAppointmentState => ({
      ...state,
      appointmentRequestState: requestSucceeded(initialState.appointmentRequestState),
    })),
    on(
      MedicosearchAppointmentActions.appointmentDeleted,
      (state, { appointment }): MedicosearchAppointmentState =>
        withRequest(state, appointment.id, requestLoading),
    ),
    on(
      MedicosearchAppointmentActions.deleteAppointmentSucceeded,
      (state, { appointmentId }): MedicosearchAppointmentState =>
        withRequest(state, appointmentId, () => requestSucceeded(initialState.appointmentRequestState)),
    ),
    on(
      MedicosearchAppointmentActions.deleteAppointmentFailed,
      (state, { appointmentId }): MedicosearchAppointmentState =>
        withRequest(state, appointmentId, requestSucceeded),
    ),
  ),
});

export const {
  selectInitialRoute,
  selectButtonLabel,
  selectAppointmentRequestState: selectDoctorAppointmentRequestState,
} = medicosearchAppointmentFeature;

export const selectDoctorAppointment = createSelector(
  selectDoctorAppointmentRequestState,
  ({ data }) => data,
);
