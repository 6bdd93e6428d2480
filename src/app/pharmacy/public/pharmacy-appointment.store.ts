import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import {
  type AppointmentRequest,
  appointmentIn,
  appointmentLoading,
} from '@vylo/booking/public/appointment-request';
import { openingDay } from '@vylo/booking/public/opening-day';
import {
  type RequestState,
  initialRequestState,
  requestLoading,
  requestSucceeded,
  requestsOf,
} from '@vylo/core/request/request-state';
import {
  type PharmacyAppointment,
  type PharmacyAvailabilities,
  type PharmacyTimeslot,
  isAt,
} from './pharmacy-appointment';
import {
  PharmacyAppointmentActions,
  PharmacyAppointmentTimeslotActions,
} from './pharmacy-appointment.actions';

export interface PharmacyAppointmentState {
  appointmentRequestState: AppointmentRequest<PharmacyAppointment>;
  /** Chosen for it and not saved yet. */
  modifiedTimeSlot: string | null;
  /** Was chosen, too, but somebody else was quicker: another time is looked for from there. */
  lostTimeSlot: string | null;
  modifiedComment: string | null;
  availabilities: RequestState<PharmacyAvailabilities>;
  /** The day whose slots are listed, yyyy-MM-dd. */
  selectedDate: string | null;
  /** The slot that was tapped. */
  selectedDateTime: string | null;
}

const initialState: PharmacyAppointmentState = {
  appointmentRequestState: initialRequestState(),
  modifiedTimeSlot: null,
  lostTimeSlot: null,
  modifiedComment: null,
  availabilities: initialRequestState<PharmacyAvailabilities>({}),
  selectedDate: null,
  selectedDateTime: null,
};

const withoutChanges = { modifiedTimeSlot: null, modifiedComment: null };

const isShown = ({ appointmentRequestState }: PharmacyAppointmentState, id: string): boolean =>
  appointmentRequestState.data?.id === id;

const request = requestsOf(initialState);
const shown = appointmentIn(initialState, 'appointmentRequestState');

export const pharmacyAppointmentFeature = createFeature({
  name: 'pharmacyAppointment',
  reducer: createReducer(
    initialState,

    // The appointment. What was chosen for another one does not count for this one.
    on(PharmacyAppointmentActions.detailPageLoaded, (state, { appointmentId }): PharmacyAppointmentState =>
      isShown(state, appointmentId)
        ? { ...state, lostTimeSlot: null }
        : { ...initialState, appointmentRequestState: appointmentLoading() },
    ),
    on(
      PharmacyAppointmentActions.loadDetailAppointmentSucceeded,
      (state, answer): PharmacyAppointmentState => {
        const loaded = shown.loaded(state, answer);
        // The answer to a change may get lost: then it has its new time already.
        const isMoved = isAt(loaded.appointmentRequestState.data, state.modifiedTimeSlot);
        return isMoved ? { ...loaded, modifiedTimeSlot: null } : loaded;
      },
    ),
    on(PharmacyAppointmentActions.loadDetailAppointmentFailed, shown.notLoaded),

    // Changes of an appointment
    on(
      PharmacyAppointmentActions.modifyAppointmentComment,
      (state, { comment }): PharmacyAppointmentState => ({ ...state, modifiedComment: comment }),
    ),
    on(
      PharmacyAppointmentActions.changesWithdrawn,
      PharmacyAppointmentActions.appointmentBookingLeaveConfirmed,
      (state): PharmacyAppointmentState => ({ ...state, ...withoutChanges }),
    ),
    on(
      PharmacyAppointmentActions.modifyAppointmentClicked,
      PharmacyAppointmentActions.deleteConfirmedClicked,
      shown.busy,
    ),
    on(
      PharmacyAppointmentActions.modifyAppointmentSucceeded,
      (state, { appointment }): PharmacyAppointmentState =>
        isShown(state, appointment.id)
          ? {
              ...state,
              ...withoutChanges,
              appointmentRequestState: requestSucceeded(state.appointmentRequestState, appointment),
            }
          : state,
    ),
    on(PharmacyAppointmentActions.modifyAppointmentFailed, (state, failure): PharmacyAppointmentState => ({
      ...shown.kept(state, failure),
      ...((failure.reason === 'slotGone' || failure.reason === 'tooLate') &&
        isShown(state, failure.appointmentId) && {
          modifiedTimeSlot: null,
          lostTimeSlot: state.modifiedTimeSlot,
        }),
    })),
    on(
      PharmacyAppointmentActions.deleteAppointmentSucceeded,
      (state, deletion): PharmacyAppointmentState => ({
        ...shown.cancelled(state, deletion),
        ...(isShown(state, deletion.appointmentId) && withoutChanges),
      }),
    ),
    on(PharmacyAppointmentActions.deleteAppointmentFailed, shown.kept),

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
        selectedDate: openingDay(daysWithSlots(availabilities), wantedTime(state)) ?? null,
      }),
    ),
    on(
      PharmacyAppointmentTimeslotActions.loadPharmacyAppointmentTimeslotsFailed,
      request.failed('availabilities'),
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
  ),
});

const wantedTime = ({ appointmentRequestState, lostTimeSlot, modifiedTimeSlot }: PharmacyAppointmentState) =>
  modifiedTimeSlot ?? lostTimeSlot ?? appointmentRequestState.data?.startDateTime;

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
