import { createFeature, createReducer, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
} from '@vylo/core/request/request-state';
import { DoctorChatActions } from './doctor-chat.actions';

export interface DoctorChatState {
  /** Whoever is registered may open the chat. */
  createAbiUser: RequestState<undefined>;
}

const initialState: DoctorChatState = { createAbiUser: initialRequestState(undefined) };

export const doctorChatFeature = createFeature({
  name: 'doctorChat',
  reducer: createReducer(
    initialState,
    // Each chat begins with a tap: what was allowed for the last one opens no other.
    on(DoctorChatActions.startPageEntered, DoctorChatActions.chatClosed, (): DoctorChatState => initialState),
    on(DoctorChatActions.createAbiUserStarted, ({ createAbiUser }): DoctorChatState => ({
      createAbiUser: requestLoading(createAbiUser),
    })),
    on(DoctorChatActions.createAbiUserSucceeded, ({ createAbiUser }): DoctorChatState => ({
      createAbiUser: requestSucceeded(createAbiUser),
    })),
    on(DoctorChatActions.createAbiUserFailed, ({ createAbiUser }): DoctorChatState => ({
      createAbiUser: requestFailed(createAbiUser),
    })),
  ),
});

export const { selectCreateAbiUser } = doctorChatFeature;
