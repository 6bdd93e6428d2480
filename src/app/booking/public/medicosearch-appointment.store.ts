import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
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
import { MedicosearchAppointmentActions } from './medicosearch-appointment.actions';
import type { MedicosearchBooking } from './medicosearch-booking';

export interface MedicosearchAppointmentState {
  /** Where the button on the confirmation page leads, and what it says, when another feature began the booking. */
  initialRoute: string | null;
  buttonLabel: string | null;
  /** What was booked last. */
  booking: RequestState<MedicosearchBooking[] | undefined>;
  appointmentRequestState: AppointmentRequest<MedicosearchBooking>;
}

const initialState: MedicosearchAppointmentState = {
  initialRoute: null,
  buttonLabel: null,
  booking: initialRequestState(),
  appointmentRequestState: initialRequestState(),
};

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
    // No other feature waits for a booking that begins on this page.
    on(DoctorPageActions.appointmentInfoPageEntered, (state): MedicosearchAppointmentState => ({
      ...state,
      initialRoute: null,
      buttonLabel: null,
    })),
    on(
      MedicosearchAppointmentActions.appointmentsSaved,
      (state, { appointments }): MedicosearchAppointmentState => ({
        ...state,
        booking: requestSucceeded(state.booking, appointments),
      }),
    ),
    on(
      MedicosearchAppointmentActions.appointmentDetailPageEntered,
      MedicosearchAppointmentActions.loadDoctorAppointmentRetried,
      (state): MedicosearchAppointmentState => ({
        ...state,
        appointmentRequestState: appointmentLoading(),
      }),
    ),
    on(
      MedicosearchAppointmentActions.loadDoctorAppointmentSucceeded,
      (state, { appointment }): MedicosearchAppointmentState => ({
        ...state,
        appointmentRequestState: appointmentLoaded(state.appointmentRequestState, appointment),
      }),
    ),
    on(MedicosearchAppointmentActions.loadDoctorAppointmentFailed, (state): MedicosearchAppointmentState => ({
      ...state,
      appointmentRequestState: appointmentNotLoaded(state.appointmentRequestState),
    })),
    on(MedicosearchAppointmentActions.appointmentFoundGone, (state): MedicosearchAppointmentState => ({
      ...state,
      appointmentRequestState: appointmentGone(),
    })),
    on(
      MedicosearchAppointmentActions.appointmentDeleted,
      (state, { appointment }): MedicosearchAppointmentState => ({
        ...state,
        appointmentRequestState: changeAppointment(
          state.appointmentRequestState,
          appointment.id,
          requestLoading,
        ),
      }),
    ),
    on(
      MedicosearchAppointmentActions.deleteAppointmentSucceeded,
      (state, { appointmentId }): MedicosearchAppointmentState => ({
        ...state,
        appointmentRequestState: changeAppointment(
          state.appointmentRequestState,
          appointmentId,
          appointmentGone,
        ),
      }),
    ),
    on(
      MedicosearchAppointmentActions.deleteAppointmentFailed,
      (state, { appointmentId }): MedicosearchAppointmentState => ({
        ...state,
        appointmentRequestState: changeAppointment(
          state.appointmentRequestState,
          appointmentId,
          requestSucceeded,
        ),
      }),
    ),
  ),
});

export const {
  selectInitialRoute,
  selectButtonLabel,
  selectBooking,
  selectAppointmentRequestState: selectDoctorAppointmentRequestState,
} = medicosearchAppointmentFeature;

export const selectDoctorAppointment = createSelector(
  selectDoctorAppointmentRequestState,
  ({ data }) => data,
);
