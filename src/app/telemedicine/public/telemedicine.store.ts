import { createFeature, createReducer, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
} from '@vylo/core/request/request-state';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import type { AssistanceCase } from './assistance-case';
import type { TelemedicineDaySlots } from './callback-slot';
import { TelemedicineActions } from './telemedicine.actions';

export interface TelemedicineState {
  appointmentsSlots: RequestState<TelemedicineDaySlots[] | undefined>;
  /** The last booking; holds the documents that did not reach the centre. */
  sendAppointmentResponse: RequestState<readonly unknown[]>;
  /** The last change. */
  editAppointmentResponse: RequestState<undefined>;
  /**
   * The one that is looked at. While it is being cancelled it loads, so that nobody taps again.
   * Success without data: it no longer exists.
   */
  appointment: RequestState<AssistanceCase | undefined>;
}

const initialState: TelemedicineState = {
  appointmentsSlots: initialRequestState(),
  sendAppointmentResponse: initialRequestState<readonly unknown[]>([]),
  editAppointmentResponse: initialRequestState(undefined),
  appointment: initialRequestState(),
};

export const telemedicineFeature = createFeature({
  name: 'telemedicine',
  reducer: createReducer(
    initialState,

    on(
      TelemedicineActions.getCallbackAppointments,
      TelemedicineActions.editAppointmentPageEntered,
      (state): TelemedicineState => ({
        ...state,
        // A window of before may be taken by now.
        appointmentsSlots: requestLoading(initialState.appointmentsSlots),
      }),
    ),
    on(TelemedicineActions.getCallbackAppointmentsSuccess, (state, { data }): TelemedicineState => ({
      ...state,
      appointmentsSlots: requestSucceeded(state.appointmentsSlots, data),
    })),
    on(TelemedicineActions.getCallbackAppointmentsFailed, (state): TelemedicineState => ({
      ...state,
      appointmentsSlots: requestFailed(state.appointmentsSlots),
    })),

    on(TelemedicineActions.sendAppointment, (state): TelemedicineState => ({
      ...state,
      sendAppointmentResponse: requestLoading(initialState.sendAppointmentResponse),
    })),
    on(TelemedicineActions.sendAppointmentSuccess, (state, { sendDocumentErrors }): TelemedicineState => ({
      ...state,
      sendAppointmentResponse: requestSucceeded(state.sendAppointmentResponse, sendDocumentErrors),
    })),
    on(TelemedicineActions.sendAppointmentFailed, (state): TelemedicineState => ({
      ...state,
      sendAppointmentResponse: requestFailed(state.sendAppointmentResponse),
    })),
    on(TelemedicineActions.resetSendAppointment, (state): TelemedicineState => ({
      ...state,
      sendAppointmentResponse: initialState.sendAppointmentResponse,
    })),

    // Nothing of the one before: its time would show, and the buttons would act on it.
    on(
      TelemedicineActions.viewAppointmentPageEntered,
      TelemedicineActions.editAppointmentPageEntered,
      (state): TelemedicineState => ({
        ...state,
        appointment: requestLoading(initialState.appointment),
        editAppointmentResponse: initialState.editAppointmentResponse,
      }),
    ),
    on(TelemedicineActions.getAppointmentByIdSuccess, (state, { appointment }): TelemedicineState => ({
      ...state,
      appointment: requestSucceeded(state.appointment, appointment),
    })),
    on(TelemedicineActions.getAppointmentByIdFailed, (state): TelemedicineState => ({
      ...state,
      appointment: requestFailed(state.appointment),
    })),

    // The dossier cancels others than the one that is looked at.
    on(TelemedicineActions.deleteAppointmentConfirmed, (state, { appointmentId }): TelemedicineState =>
      state.appointment.data?.id === appointmentId
        ? { ...state, appointment: requestLoading(state.appointment) }
        : state,
    ),
    on(TelemedicineActions.deleteAppointmentSuccess, (state, { appointmentId }): TelemedicineState =>
      state.appointment.data?.id === appointmentId
        ? { ...state, appointment: requestSucceeded(initialState.appointment) }
        : state,
    ),
    on(TelemedicineActions.deleteAppointmentFailed, (state, { appointmentId }): TelemedicineState =>
      state.appointment.data?.id === appointmentId
        ? { ...state, appointment: requestSucceeded(state.appointment) }
        : state,
    ),

    on(TelemedicineActions.editAppointment, (state): TelemedicineState => ({
      ...state,
      editAppointmentResponse: requestLoading(state.editAppointmentResponse),
    })),
    on(TelemedicineActions.editAppointmentSuccess, (state): TelemedicineState => ({
      ...state,
      editAppointmentResponse: requestSucceeded(state.editAppointmentResponse),
    })),
    on(TelemedicineActions.editAppointmentFailed, (state): TelemedicineState => ({
      ...state,
      editAppointmentResponse: requestFailed(state.editAppointmentResponse),
    })),
    on(TelemedicineActions.resetEditAppointment, (state): TelemedicineState => ({
      ...state,
      editAppointmentResponse: initialState.editAppointmentResponse,
    })),
    on(
      SharedAuthActions.unknownOrInvalidAccessTokenDetected,
      SharedAuthActions.unknownOrInvalidRefreshTokenDetected,
      // The request that lost its session ends without an answer.
      (state): TelemedicineState => ({
        ...state,
        sendAppointmentResponse: initialState.sendAppointmentResponse,
        editAppointmentResponse: initialState.editAppointmentResponse,
      }),
    ),
  ),
});

export const {
  selectAppointmentsSlots,
  selectSendAppointmentResponse,
  selectEditAppointmentResponse,
  selectAppointment,
} = telemedicineFeature;
