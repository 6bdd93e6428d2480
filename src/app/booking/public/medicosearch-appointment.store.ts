import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { type RequestState, initialRequestState, requestsOf } from '@vylo/core/request/request-state';
import { DoctorPageActions } from '@vylo/doctors/public/doctor-page.actions';
import { type AppointmentRequest, appointmentIn } from './appointment-request';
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

const request = requestsOf(initialState);
const shown = appointmentIn(initialState, 'appointmentRequestState');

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
    on(MedicosearchAppointmentActions.appointmentsSaved, request.succeeded('booking', 'appointments')),
    on(
      MedicosearchAppointmentActions.appointmentDetailPageEntered,
      MedicosearchAppointmentActions.loadDoctorAppointmentRetried,
      shown.loadingAnew,
    ),
    on(MedicosearchAppointmentActions.loadDoctorAppointmentSucceeded, shown.loaded),
    on(MedicosearchAppointmentActions.loadDoctorAppointmentFailed, shown.notLoaded),
    on(MedicosearchAppointmentActions.appointmentFoundGone, shown.gone),
    on(MedicosearchAppointmentActions.appointmentDeleted, shown.busy),
    on(MedicosearchAppointmentActions.deleteAppointmentSucceeded, shown.cancelled),
    on(MedicosearchAppointmentActions.deleteAppointmentFailed, shown.kept),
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
