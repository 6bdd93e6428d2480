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

type SentCall = RequestState<AssistanceCase | undefined>;

export interface TelemedicineState {
  appointmentsSlots: RequestState<TelemedicineDaySlots[] | undefined>;
  /** The last booking, as it was sent. */
  sendAppointmentResponse: SentCall;
  /** Documents of the last booking that did not reach the centre. */
  sendDocumentErrors: readonly unknown[];
  /** The last change, as it was sent. */
  editAppointmentResponse: SentCall;
  /**
   * The one that is looked at. While it is being cancelled it loads, so that nobody taps again.
   * Success without data: it no longer exists.
   */
  appointment: RequestState<AssistanceCase | undefined>;
}

const initialState: TelemedicineState = {
  appointmentsSlots: initialRequestState(),
  sendAppointmentResponse: initialRequestState(),
  sendDocumentErrors: [],
  editAppointmentResponse: initialRequestState(),
  appointment: initialRequestState(),
};

/** Whoever has left and books or moves another one would take the answer for that one's. */
const isAwaited = (call: SentCall, answer: { appointmentData: AssistanceCase }): boolean =>
  call.data === answer.appointmentData;

const withChanges = (shown: SentCall, changes: AssistanceCase): SentCall =>
  shown.data?.id === changes.id ? { ...shown, data: { ...shown.data, ...changes } } : shown;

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

    on(TelemedicineActions.sendAppointment, (state, { appointmentData }): TelemedicineState => ({
      ...state,
      sendAppointmentResponse: requestLoading(state.sendAppointmentResponse, appointmentData),
    })),
    on(TelemedicineActions.sendAppointmentSuccess, (state, answer): TelemedicineState =>
      isAwaited(state.sendAppointmentResponse, answer)
        ? {
            ...state,
            sendAppointmentResponse: requestSucceeded(state.sendAppointmentResponse),
            sendDocumentErrors: answer.sendDocumentErrors,
          }
        : state,
    ),
    on(TelemedicineActions.sendAppointmentFailed, (state, answer): TelemedicineState =>
      isAwaited(state.sendAppointmentResponse, answer)
        ? { ...state, sendAppointmentResponse: requestFailed(state.sendAppointmentResponse, answer.reason) }
        : state,
    ),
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

    on(TelemedicineActions.editAppointment, (state, { appointmentData }): TelemedicineState => ({
      ...state,
      editAppointmentResponse: requestLoading(state.editAppointmentResponse, appointmentData),
    })),
    on(TelemedicineActions.editAppointmentSuccess, (state, answer): TelemedicineState => ({
      ...state,
      editAppointmentResponse: isAwaited(state.editAppointmentResponse, answer)
        ? requestSucceeded(state.editAppointmentResponse)
        : state.editAppointmentResponse,
      // Whoever went back meanwhile looks at the old time.
      appointment: withChanges(state.appointment, answer.appointmentData),
    })),
    on(TelemedicineActions.editAppointmentFailed, (state, answer): TelemedicineState =>
      isAwaited(state.editAppointmentResponse, answer)
        ? { ...state, editAppointmentResponse: requestFailed(state.editAppointmentResponse) }
        : state,
    ),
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
  selectSendDocumentErrors,
  selectEditAppointmentResponse,
  selectAppointment,
} = telemedicineFeature;
