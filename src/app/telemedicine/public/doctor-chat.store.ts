import { createFeature, createReducer, on } from '@ngrx/store';
import { type RequestState, initialRequestState, requestsOf } from '@vylo/core/request/request-state';
import { DoctorChatActions } from './doctor-chat.actions';

export interface DoctorChatState {
  /** Whoever is registered may open the chat. */
  createAbiUser: RequestState<undefined>;
}

const initialState: DoctorChatState = { createAbiUser: initialRequestState(undefined) };

const request = requestsOf(initialState);

export const doctorChatFeature = createFeature({
  name: 'doctorChat',
  reducer: createReducer(
    initialState,
    // Each chat begins with a tap: what was allowed for the last one opens no other.
    on(DoctorChatActions.startPageEntered, DoctorChatActions.chatClosed, (): DoctorChatState => initialState),
    on(DoctorChatActions.createAbiUserStarted, request.loading('createAbiUser')),
    on(DoctorChatActions.createAbiUserSucceeded, request.succeeded('createAbiUser')),
    on(DoctorChatActions.createAbiUserFailed, request.failed('createAbiUser')),
  ),
});

export const { selectCreateAbiUser } = doctorChatFeature;
