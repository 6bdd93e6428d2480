import { createFeature, createReducer, on } from '@ngrx/store';
import {
  type AppointmentRequest,
  appointmentGone,
  appointmentLoaded,
  appointmentLoading,
  appointmentNotLoaded,
  changeAppointment,
} from '@vylo/booking/public/appointment-request';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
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
    on(TelemedicineActions.timeSlotsResumed, (state): TelemedicineState => ({
      ...state,
      appointmentsSlots: requestLoading(state.appointmentsSlots),
    })),
    on(TelemedicineActions.getCallbackAppointmentsSuccess, (state, { data }): TelemedicineState => ({
      ...state,
      appointmentsSlots: requestSucceeded(state.appointmentsSlots, data),
    })),
    on(TelemedicineActions.getCallbackAppointmentsFailed, (state): TelemedicineState => ({
      ...state,
      appointmentsSlots: requestFailed(initialState.appointmentsSlots),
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
    on(TelemedicineActions.getAppointmentByIdSuccess, (state, { appointment }): TelemedicineState => ({
      ...state,
      appointment: appointment ? appointmentLoaded(state.appointment, appointment) : appointmentGone(),
    })),
    on(TelemedicineActions.getAppointmentByIdFailed, (state): TelemedicineState => ({
      ...state,
      appointment: appointmentNotLoaded(state.appointment),
    })),

    on(TelemedicineActions.deleteAppointmentConfirmed, (state, { appointmentId }): TelemedicineState => ({
      ...state,
      appointment: changeAppointment(state.appointment, appointmentId, requestLoading),
    })),
    on(TelemedicineActions.deleteAppointmentSuccess, (state, { appointmentId }): TelemedicineState => ({
      ...state,
      appointment: changeAppointment(state.appointment, appointmentId, appointmentGone),
    })),
    on(TelemedicineActions.deleteAppointmentFailed, (state, { appointmentId }): TelemedicineState => ({
      ...state,
      appointment: changeAppointment(state.appointment, appointmentId, requestSucceeded),
    })),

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
      appointment: changeAppointment(state.appointment, answer.appointmentData.id ?? '', (shown) => ({
        ...shown,
        data: { ...shown.data, ...answer.appointmentData },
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
