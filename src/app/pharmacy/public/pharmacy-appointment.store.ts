import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { openingDay } from '@vylo/booking/public/opening-day';
import { readInZone } from '@vylo/core/dates/read-date';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
} from '@vylo/core/request/request-state';
import type { PharmacyAppointment, PharmacyAvailabilities, PharmacyTimeslot } from './pharmacy-appointment';
import {
  PharmacyAppointmentActions,
  PharmacyAppointmentTimeslotActions,
} from './pharmacy-appointment.actions';

export interface PharmacyAppointmentState {
  /** The one that is looked at. Success without data: it no longer exists. */
  appointmentRequestState: RequestState<PharmacyAppointment | undefined>;
  /** A change or a cancellation on its way, so that nobody taps again. */
  sending: RequestState<undefined>;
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
  appointmentRequestState: initialRequestState<PharmacyAppointment>(),
  sending: initialRequestState(undefined),
  modifiedTimeSlot: null,
  lostTimeSlot: null,
  modifiedComment: null,
  availabilities: initialRequestState<PharmacyAvailabilities>({}),
  selectedDate: null,
  selectedDateTime: null,
};

const withoutChanges = { modifiedTimeSlot: null, modifiedComment: null };

/** The dossier cancels, too, while another appointment is looked at. */
const isShown = ({ appointmentRequestState }: PharmacyAppointmentState, id: string): boolean =>
  appointmentRequestState.data?.id === id;

export const pharmacyAppointmentFeature = createFeature({
  name: 'pharmacyAppointment',
  reducer: createReducer(
    initialState,

    // The appointment. What was chosen for another one does not count for this one.
    on(PharmacyAppointmentActions.detailPageLoaded, (state, { appointmentId }): PharmacyAppointmentState => {
      const known = isShown(state, appointmentId) ? state : { ...initialState, sending: state.sending };
      return {
        ...known,
        lostTimeSlot: null,
        appointmentRequestState: requestLoading(known.appointmentRequestState),
      };
    }),
    on(
      PharmacyAppointmentActions.loadDetailAppointmentSucceeded,
      (state, { appointment }): PharmacyAppointmentState => ({
        ...state,
        // The answer to a change may get lost: then it has its new time already.
        modifiedTimeSlot: isAt(appointment, state.modifiedTimeSlot) ? null : state.modifiedTimeSlot,
        appointmentRequestState: { ...requestSucceeded(state.appointmentRequestState), data: appointment },
      }),
    ),
    on(PharmacyAppointmentActions.loadDetailAppointmentFailed, (state): PharmacyAppointmentState => ({
      ...state,
      appointmentRequestState: requestFailed(state.appointmentRequestState),
    })),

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
      (state): PharmacyAppointmentState => ({ ...state, sending: requestLoading(state.sending) }),
    ),
    on(
      PharmacyAppointmentActions.modifyAppointmentSucceeded,
      (state, { appointment }): PharmacyAppointmentState => ({
        ...state,
        sending: requestSucceeded(state.sending),
        ...(isShown(state, appointment.id) && {
          ...withoutChanges,
          appointmentRequestState: requestSucceeded(state.appointmentRequestState, appointment),
        }),
      }),
    ),
    on(
      PharmacyAppointmentActions.modifyAppointmentFailed,
      (state, { appointmentId, reason }): PharmacyAppointmentState => ({
        ...state,
        sending: requestFailed(state.sending),
        ...((reason === 'slotGone' || reason === 'tooLate') &&
          isShown(state, appointmentId) && { modifiedTimeSlot: null, lostTimeSlot: state.modifiedTimeSlot }),
      }),
    ),
    on(
      PharmacyAppointmentActions.deleteAppointmentSucceeded,
      (state, { appointmentId }): PharmacyAppointmentState => ({
        ...state,
        sending: requestSucceeded(state.sending),
        ...(isShown(state, appointmentId) && {
          ...withoutChanges,
          appointmentRequestState: requestSucceeded(initialState.appointmentRequestState),
        }),
      }),
    ),
    on(PharmacyAppointmentActions.deleteAppointmentFailed, (state): PharmacyAppointmentState => ({
      ...state,
      sending: requestFailed(state.sending),
    })),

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
  ),
});

const isAt = (appointment: PharmacyAppointment | undefined, time: string | null): boolean =>
  appointment !== undefined &&
  time !== null &&
  readInZone(appointment.startDateTime).getTime() === readInZone(time).getTime();

const wantedTime = ({ appointmentRequestState, lostTimeSlot, modifiedTimeSlot }: PharmacyAppointmentState) =>
  modifiedTimeSlot ?? lostTimeSlot ?? appointmentRequestState.data?.startDateTime;

/** The earliest first. */
const daysWithSlots = (availabilities: PharmacyAvailabilities): string[] =>
  Object.keys(availabilities)
    .filter((day) => availabilities[day]?.length)
    .sort();

export const {
  selectAppointmentRequestState,
  selectSending,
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
