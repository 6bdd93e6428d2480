import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestReset,
  requestSucceeded,
} from '@vylo/core/request/request-state';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import type { PharmacyAppointment, PharmacyAvailabilities, PharmacyTimeslot } from './pharmacy-appointment';
import {
  PharmacyAppointmentActions,
  PharmacyAppointmentTimeslotActions,
} from './pharmacy-appointment.actions';

export interface PharmacyAppointmentState {
  /** The one that is looked at. While it is changed or cancelled it loads, so that nobody taps again. */
  appointmentRequestState: RequestState<PharmacyAppointment | undefined>;
  /** Chosen for it and not saved yet. */
  modifiedTimeSlot: string | null;
  modifiedComment: string | null;
  availabilities: RequestState<PharmacyAvailabilities>;
  /** The day whose slots are listed, yyyy-MM-dd. */
  selectedDate: string | null;
  /** The slot that was tapped. */
  selectedDateTime: string | null;
}

const initialState: PharmacyAppointmentState = {
  appointmentRequestState: initialRequestState<PharmacyAppointment>(),
  modifiedTimeSlot: null,
  modifiedComment: null,
  availabilities: initialRequestState<PharmacyAvailabilities>({}),
  selectedDate: null,
  selectedDateTime: null,
};

const withRequest = (
  state: PharmacyAppointmentState,
  change: (request: PharmacyAppointmentState['appointmentRequestState']) => typeof request,
): PharmacyAppointmentState => ({
  ...state,
  appointmentRequestState: change(state.appointmentRequestState),
});

export const pharmacyAppointmentFeature = createFeature({
  name: 'pharmacyAppointment',
  reducer: createReducer(
    initialState,

    // The appointment. What was chosen for another one does not count for this one.
    on(PharmacyAppointmentActions.detailPageLoaded, (state, { appointmentId }): PharmacyAppointmentState =>
      withRequest(
        state.appointmentRequestState.data?.id === appointmentId ? state : initialState,
        requestLoading,
      ),
    ),
    on(
      PharmacyAppointmentActions.loadDetailAppointmentSucceeded,
      (state, { appointment }): PharmacyAppointmentState =>
        withRequest(state, (request) => requestSucceeded(request, appointment)),
    ),
    on(
      PharmacyAppointmentActions.loadDetailAppointmentFailed,
      PharmacyAppointmentActions.modifyAppointmentFailed,
      PharmacyAppointmentActions.deleteAppointmentFailed,
      (state): PharmacyAppointmentState => withRequest(state, requestFailed),
    ),

    // Its changes
    on(
      PharmacyAppointmentActions.modifyAppointmentComment,
      (state, { comment }): PharmacyAppointmentState => ({
        ...state,
        modifiedComment: comment,
      }),
    ),
    on(PharmacyAppointmentActions.changesWithdrawn, (state): PharmacyAppointmentState => ({
      ...state,
      modifiedTimeSlot: null,
      modifiedComment: null,
    })),
    on(
      PharmacyAppointmentActions.modifyAppointmentClicked,
      PharmacyAppointmentActions.deleteConfirmedClicked,
      (state): PharmacyAppointmentState => withRequest(state, requestLoading),
    ),
    on(
      PharmacyAppointmentActions.modifyAppointmentSucceeded,
      (_, { appointment }): PharmacyAppointmentState => ({
        ...initialState,
        appointmentRequestState: requestSucceeded(initialState.appointmentRequestState, appointment),
      }),
    ),
    on(
      PharmacyAppointmentActions.successPageLeft,
      PharmacyAppointmentActions.deleteAppointmentSucceeded,
      (): PharmacyAppointmentState => initialState,
    ),

    // Another time. Slots of an earlier visit may be gone, or belong to another pharmacy.
    on(
      PharmacyAppointmentTimeslotActions.pharmacyAppointmentTimeslotPageLoaded,
      (state): PharmacyAppointmentState => ({
        ...state,
        availabilities: requestLoading(initialState.availabilities),
        selectedDate: null,
        selectedDateTime: null,
      }),
    ),
    on(
      PharmacyAppointmentTimeslotActions.loadPharmacyAppointmentTimeslotsSucceeded,
      (state, { availabilities }): PharmacyAppointmentState => ({
        ...state,
        availabilities: requestSucceeded(state.availabilities, availabilities),
        selectedDate: daysWithSlots(availabilities)[0] ?? null,
      }),
    ),
    on(
      PharmacyAppointmentTimeslotActions.loadPharmacyAppointmentTimeslotsFailed,
      (state): PharmacyAppointmentState => ({
        ...state,
        availabilities: requestFailed(state.availabilities),
      }),
    ),
    on(PharmacyAppointmentTimeslotActions.dateSelected, (state, { date }): PharmacyAppointmentState => ({
      ...state,
      selectedDate: date,
      selectedDateTime: null,
    })),
    on(
      PharmacyAppointmentTimeslotActions.dateTimeSelected,
      (state, { dateTime }): PharmacyAppointmentState => ({
        ...state,
        selectedDateTime: dateTime,
      }),
    ),
    on(PharmacyAppointmentTimeslotActions.timeslotChosen, (state): PharmacyAppointmentState => ({
      ...state,
      modifiedTimeSlot: state.selectedDateTime,
    })),

    on(
      SharedAuthActions.unknownOrInvalidAccessTokenDetected,
      SharedAuthActions.unknownOrInvalidRefreshTokenDetected,
      // The request that lost its session ends without an answer.
      (state): PharmacyAppointmentState => withRequest(state, requestReset),
    ),
  ),
});

/** The earliest first. */
const daysWithSlots = (availabilities: PharmacyAvailabilities): string[] =>
  Object.keys(availabilities)
    .filter((day) => availabilities[day]?.length)
    .sort();

export const {
  selectAppointmentRequestState,
  selectModifiedTimeSlot,
  selectModifiedComment,
  selectAvailabilities,
  selectSelectedDate,
  selectSelectedDateTime,
} = pharmacyAppointmentFeature;

// The appointment

const selectAppointment = createSelector(selectAppointmentRequestState, ({ data }) => data);
/** With the time that was chosen for it. */
export const selectDetailAppointment = createSelector(
  selectAppointment,
  selectModifiedTimeSlot,
  (appointment, startDateTime) =>
    appointment && startDateTime ? { ...appointment, startDateTime } : appointment,
);
export const selectIsAppointmentDirty = createSelector(
  selectAppointment,
  selectModifiedTimeSlot,
  selectModifiedComment,
  (appointment, timeSlot, comment) =>
    timeSlot !== null || (comment !== null && comment !== appointment?.comment),
);

// Another time for it

export const selectEnabledTimeslotDates = createSelector(selectAvailabilities, ({ data }) =>
  daysWithSlots(data),
);
/** The earliest first, each once. */
export const selectTimeslotsOfSelectedDate = createSelector(
  selectAvailabilities,
  selectSelectedDate,
  ({ data }, date): PharmacyTimeslot[] =>
    [...new Set(data[date ?? '']?.map(({ startDateTime }) => startDateTime))]
      .sort()
      .map((startDateTime) => ({ startDateTime })),
);
