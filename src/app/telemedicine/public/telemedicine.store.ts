import { createFeature, createReducer, on } from '@ngrx/store';
import {
  type AppointmentRequest,
  appointmentIn,
  appointmentLoading,
  changeAppointment,
} from '@vylo/booking/public/appointment-request';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
  requestsOf,
} from '@vylo/core/request/request-state';
import type { AssistanceCase } from './assistance-case';
import type { CallbackDraft } from './callback-draft';
import type { TelemedicineDaySlots } from './callback-slot';
import { TelemedicineActions } from './telemedicine.actions';

type SentCall = RequestState<AssistanceCase | undefined>;

export interface TelemedicineState {
  appointmentsSlots: RequestState<TelemedicineDaySlots[] | undefined>;
  /** Waits for whoever has to log in again. */
  draft: CallbackDraft | null;
  /** The last booking, as it was sent. */
  sendAppointmentResponse: SentCall;
  /** Documents of the last booking that did not reach the centre. */
  sendDocumentErrors: readonly unknown[];
  /** The last change, as it was sent. */
  editAppointmentResponse: SentCall;
  appointment: AppointmentRequest<AssistanceCase>;
}

const initialState: TelemedicineState = {
  appointmentsSlots: initialRequestState(),
  draft: null,
  sendAppointmentResponse: initialRequestState(),
  sendDocumentErrors: [],
  editAppointmentResponse: initialRequestState(),
  appointment: initialRequestState(),
};

/** Whoever has left and books or moves another one would take the answer for that one's. */
const isAwaited = (call: SentCall, answer: { appointmentData: AssistanceCase }): boolean =>
  call.data === answer.appointmentData;

const request = requestsOf(initialState);
const shown = appointmentIn(initialState, 'appointment');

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
    // What is there stays in sight, and nobody goes on with it.
    on(TelemedicineActions.timeSlotsResumed, request.loading('appointmentsSlots')),
    on(TelemedicineActions.getCallbackAppointmentsSuccess, request.succeeded('appointmentsSlots', 'data')),
    on(TelemedicineActions.getCallbackAppointmentsFailed, (state): TelemedicineState => ({
      ...state,
      appointmentsSlots: requestFailed(initialState.appointmentsSlots),
    })),

    on(TelemedicineActions.sendAppointment, request.loading('sendAppointmentResponse', 'appointmentData')),
    on(TelemedicineActions.sendAppointmentSuccess, (state, answer): TelemedicineState =>
      isAwaited(state.sendAppointmentResponse, answer)
        ? {
            ...state,
            sendAppointmentResponse: requestSucceeded(state.sendAppointmentResponse),
            sendDocumentErrors: answer.sendDocumentErrors,
            draft: null,
          }
        : state,
    ),
    on(TelemedicineActions.sendAppointmentFailed, (state, answer): TelemedicineState =>
      isAwaited(state.sendAppointmentResponse, answer)
        ? { ...state, sendAppointmentResponse: requestFailed(state.sendAppointmentResponse, answer.reason) }
        : state,
    ),
    // One that is on its way stays: whoever goes back and books again would be called twice.
    on(TelemedicineActions.resetSendAppointment, (state): TelemedicineState =>
      state.sendAppointmentResponse.loading
        ? state
        : { ...state, sendAppointmentResponse: initialState.sendAppointmentResponse },
    ),

    on(TelemedicineActions.bookingInterrupted, (state, { draft }): TelemedicineState => ({
      ...state,
      draft,
    })),
    on(TelemedicineActions.bookingAborted, (state): TelemedicineState => ({ ...state, draft: null })),

    on(
      TelemedicineActions.viewAppointmentPageEntered,
      TelemedicineActions.editAppointmentPageEntered,
      (state): TelemedicineState => ({
        ...state,
        appointment: appointmentLoading(),
        editAppointmentResponse: initialState.editAppointmentResponse,
      }),
    ),
    on(TelemedicineActions.getAppointmentByIdSuccess, shown.loaded),
    on(TelemedicineActions.getAppointmentByIdFailed, shown.notLoaded),

    on(TelemedicineActions.deleteAppointmentConfirmed, shown.busy),
    on(TelemedicineActions.deleteAppointmentSuccess, shown.cancelled),
    on(TelemedicineActions.deleteAppointmentFailed, shown.kept),

    on(TelemedicineActions.editAppointment, request.loading('editAppointmentResponse', 'appointmentData')),
    on(TelemedicineActions.editAppointmentSuccess, (state, answer): TelemedicineState => ({
      ...state,
      editAppointmentResponse: isAwaited(state.editAppointmentResponse, answer)
        ? requestSucceeded(state.editAppointmentResponse)
        : state.editAppointmentResponse,
      // Whoever went back meanwhile looks at the old time.
      appointment: changeAppointment(state.appointment, answer.appointmentData.id ?? '', (before) => ({
        ...before,
        data: { ...before.data, ...answer.appointmentData },
      })),
    })),
    on(TelemedicineActions.editAppointmentFailed, (state, answer): TelemedicineState =>
      isAwaited(state.editAppointmentResponse, answer)
        ? { ...state, editAppointmentResponse: requestFailed(state.editAppointmentResponse, answer.reason) }
        : state,
    ),
    on(TelemedicineActions.resetEditAppointment, (state): TelemedicineState => ({
      ...state,
      editAppointmentResponse: initialState.editAppointmentResponse,
    })),
  ),
});

export const {
  selectAppointmentsSlots,
  selectDraft,
  selectSendAppointmentResponse,
  selectSendDocumentErrors,
  selectEditAppointmentResponse,
  selectAppointment,
} = telemedicineFeature;
