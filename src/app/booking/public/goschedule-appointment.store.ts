import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
} from '@vylo/core/request/request-state';
import { DoctorPageActions } from '@vylo/doctors/public/doctor-page.actions';
import {
  type AppointmentRequest,
  appointmentGone,
  appointmentLoaded,
  appointmentLoading,
  appointmentNotLoaded,
  changeAppointment,
} from './appointment-request';
import type {
  GoscheduleAppointment,
  GoscheduleBookFormValues,
  GoscheduleTimeslot,
  GoscheduleTreatment,
} from './goschedule-appointment';
import { GoscheduleAppointmentActions } from './goschedule-appointment.actions';

export interface GoscheduleAppointmentState {
  treatments: RequestState<GoscheduleTreatment[] | undefined>;
  /** From the first of the month that was asked for last. */
  timeslots: RequestState<GoscheduleTimeslot[] | undefined>;
  appointmentResponse: RequestState<undefined>;
  /** Kept for whoever goes back to choose another slot. */
  bookFormValues: GoscheduleBookFormValues | null;
  appointment: AppointmentRequest<GoscheduleAppointment>;
}

const initialState: GoscheduleAppointmentState = {
  treatments: initialRequestState(),
  timeslots: initialRequestState(),
  appointmentResponse: initialRequestState(undefined),
  bookFormValues: null,
  appointment: initialRequestState(),
};

export const goscheduleAppointmentFeature = createFeature({
  name: 'goscheduleAppointment',
  reducer: createReducer(
    initialState,

    // What the doctor offers. Nothing of the doctor before may be chosen.
    on(
      GoscheduleAppointmentActions.treatmentsPageEntered,
      GoscheduleAppointmentActions.loadTreatmentsRetryClicked,
      GoscheduleAppointmentActions.loadTreatmentsRetryRequired,
      (state): GoscheduleAppointmentState => ({
        ...state,
        treatments: requestLoading(initialState.treatments),
      }),
    ),
    on(
      GoscheduleAppointmentActions.loadTreatmentsSucceeded,
      (state, { treatments }): GoscheduleAppointmentState => ({
        ...state,
        treatments: requestSucceeded(state.treatments, treatments),
      }),
    ),
    on(GoscheduleAppointmentActions.loadTreatmentsFailed, (state): GoscheduleAppointmentState => ({
      ...state,
      treatments: requestFailed(state.treatments),
    })),
    on(GoscheduleAppointmentActions.treatmentSelected, (state): GoscheduleAppointmentState => ({
      ...state,
      timeslots: initialState.timeslots,
    })),
    on(GoscheduleAppointmentActions.timeslotPageViewDateChanged, (state): GoscheduleAppointmentState => ({
      ...state,
      timeslots: requestLoading(initialState.timeslots),
    })),
    on(
      GoscheduleAppointmentActions.loadTimeslotsSucceeded,
      (state, { timeslots }): GoscheduleAppointmentState => ({
        ...state,
        timeslots: requestSucceeded(state.timeslots, timeslots),
      }),
    ),
    on(GoscheduleAppointmentActions.loadTimeslotsFailed, (state): GoscheduleAppointmentState => ({
      ...state,
      timeslots: requestFailed(state.timeslots),
    })),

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
    on(GoscheduleAppointmentActions.bookAppointmentClicked, (state): GoscheduleAppointmentState => ({
      ...state,
      appointmentResponse: requestLoading(state.appointmentResponse),
    })),
    on(GoscheduleAppointmentActions.bookAppointmentSucceeded, (state): GoscheduleAppointmentState => ({
      ...state,
      appointmentResponse: requestSucceeded(state.appointmentResponse),
      bookFormValues: null,
    })),
    on(GoscheduleAppointmentActions.bookAppointmentFailed, (state): GoscheduleAppointmentState => ({
      ...state,
      appointmentResponse: requestFailed(state.appointmentResponse),
    })),

    // An appointment that exists
    on(
      GoscheduleAppointmentActions.appointmentDetailPageEntered,
      GoscheduleAppointmentActions.loadAppointmentDetailRetryClicked,
      (state): GoscheduleAppointmentState => ({ ...state, appointment: appointmentLoading() }),
    ),
    on(
      GoscheduleAppointmentActions.loadAppointmentDetailSucceeded,
      (state, { appointment }): GoscheduleAppointmentState => ({
        ...state,
        appointment: appointmentLoaded(state.appointment, appointment),
      }),
    ),
    on(GoscheduleAppointmentActions.loadAppointmentDetailFailed, (state): GoscheduleAppointmentState => ({
      ...state,
      appointment: appointmentNotLoaded(state.appointment),
    })),
    on(GoscheduleAppointmentActions.appointmentFoundGone, (state): GoscheduleAppointmentState => ({
      ...state,
      appointment: appointmentGone(),
    })),
    on(
      GoscheduleAppointmentActions.appointmentDeleted,
      (state, { appointment }): GoscheduleAppointmentState => ({
        ...state,
        appointment: changeAppointment(state.appointment, appointment.id, requestLoading),
      }),
    ),
    on(
      GoscheduleAppointmentActions.deleteAppointmentSucceeded,
      (state, { appointment }): GoscheduleAppointmentState => ({
        ...state,
        appointment: changeAppointment(state.appointment, appointment.id, appointmentGone),
      }),
    ),
    on(
      GoscheduleAppointmentActions.deleteAppointmentFailed,
      (state, { appointment }): GoscheduleAppointmentState => ({
        ...state,
        appointment: changeAppointment(state.appointment, appointment.id, requestSucceeded),
      }),
    ),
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
