import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestSucceeded,
  requestsOf,
} from '@vylo/core/request/request-state';
import { DoctorPageActions } from '@vylo/doctors/public/doctor-page.actions';
import { type AppointmentRequest, appointmentIn } from './appointment-request';
import type {
  GoscheduleAppointment,
  GoscheduleBookFormValues,
  GoscheduleBookingRequest,
  GoscheduleTimeslot,
  GoscheduleTreatment,
} from './goschedule-appointment';
import { GoscheduleAppointmentActions } from './goschedule-appointment.actions';

export interface GoscheduleAppointmentState {
  treatments: RequestState<GoscheduleTreatment[] | undefined>;
  /** From the first of the month that was asked for last. */
  timeslots: RequestState<GoscheduleTimeslot[] | undefined>;
  /** The last booking, as it was sent. */
  appointmentResponse: RequestState<GoscheduleBookingRequest | undefined>;
  /** Kept for whoever goes back to choose another slot. */
  bookFormValues: GoscheduleBookFormValues | null;
  appointment: AppointmentRequest<GoscheduleAppointment>;
}

const initialState: GoscheduleAppointmentState = {
  treatments: initialRequestState(),
  timeslots: initialRequestState(),
  appointmentResponse: initialRequestState(),
  bookFormValues: null,
  appointment: initialRequestState(),
};

const request = requestsOf(initialState);
const shown = appointmentIn(initialState, 'appointment');

export const goscheduleAppointmentFeature = createFeature({
  name: 'goscheduleAppointment',
  reducer: createReducer(
    initialState,

    // What the doctor offers. Nothing of the doctor before may be chosen.
    on(
      GoscheduleAppointmentActions.treatmentsPageEntered,
      GoscheduleAppointmentActions.loadTreatmentsRetryClicked,
      GoscheduleAppointmentActions.loadTreatmentsRetryRequired,
      request.loadingAnew('treatments'),
    ),
    on(GoscheduleAppointmentActions.loadTreatmentsSucceeded, request.succeeded('treatments', 'treatments')),
    on(GoscheduleAppointmentActions.loadTreatmentsFailed, request.failed('treatments')),
    on(GoscheduleAppointmentActions.treatmentSelected, (state): GoscheduleAppointmentState => ({
      ...state,
      timeslots: initialState.timeslots,
    })),
    on(GoscheduleAppointmentActions.timeslotPageViewDateChanged, request.loadingAnew('timeslots')),
    on(GoscheduleAppointmentActions.loadTimeslotsSucceeded, request.succeeded('timeslots', 'timeslots')),
    on(GoscheduleAppointmentActions.loadTimeslotsFailed, request.failed('timeslots')),

    // The booking
    on(
      GoscheduleAppointmentActions.bookFormValuesUpdated,
      (state, { bookFormValues }): GoscheduleAppointmentState => ({ ...state, bookFormValues }),
    ),
    on(
      DoctorPageActions.appointmentGoscheduleInfoPageEntered,
      GoscheduleAppointmentActions.bookAppointmentAborted,
      (state): GoscheduleAppointmentState => ({ ...state, bookFormValues: null }),
    ),
    // The booking before is over, unless its answer is still to come.
    on(GoscheduleAppointmentActions.bookPageEntered, (state): GoscheduleAppointmentState => ({
      ...state,
      appointmentResponse: state.appointmentResponse.loading
        ? state.appointmentResponse
        : initialState.appointmentResponse,
    })),
    on(GoscheduleAppointmentActions.bookAppointmentClicked, request.loading('appointmentResponse', 'params')),
    on(GoscheduleAppointmentActions.bookAppointmentSucceeded, (state): GoscheduleAppointmentState => ({
      ...state,
      appointmentResponse: requestSucceeded(state.appointmentResponse),
      bookFormValues: null,
    })),
    on(GoscheduleAppointmentActions.bookAppointmentFailed, request.failed('appointmentResponse')),

    // An appointment that exists
    on(
      GoscheduleAppointmentActions.appointmentDetailPageEntered,
      GoscheduleAppointmentActions.loadAppointmentDetailRetryClicked,
      shown.loadingAnew,
    ),
    on(GoscheduleAppointmentActions.loadAppointmentDetailSucceeded, shown.loaded),
    on(GoscheduleAppointmentActions.loadAppointmentDetailFailed, shown.notLoaded),
    on(GoscheduleAppointmentActions.appointmentFoundGone, shown.gone),
    on(GoscheduleAppointmentActions.appointmentDeleted, shown.busy),
    on(GoscheduleAppointmentActions.deleteAppointmentSucceeded, shown.cancelled),
    on(GoscheduleAppointmentActions.deleteAppointmentFailed, shown.kept),
  ),
});

export const {
  selectTreatments,
  selectTimeslots,
  selectAppointmentResponse,
  selectBookFormValues,
  selectAppointment,
} = goscheduleAppointmentFeature;

export const selectTreatmentById = (id: string) =>
  createSelector(selectTreatments, ({ data }) => data?.find((treatment) => treatment.id === id));
