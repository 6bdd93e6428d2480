import {
  createAction,
  createActionGroup,
  createFeature,
  createReducer,
  emptyProps,
  on,
  props,
} from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
} from '@vylo/core/request/request-state';
import type { AssistantServiceId } from './assistant-service-id';

/** The assistant explains the user's insurance model and what the app offers for it. */
export const AssistantActions = {
  ...createActionGroup({
    source: 'Assistant',
    events: {
      'Assistant Services Load Retried': emptyProps(),
      'Do Not Show Start Page Again Clicked': props<{ value: boolean }>(),
      /** What was loaded belongs to another insurance model. */
      'Reset Assistant Services': emptyProps(),
      'Assistant Service Clicked': emptyProps(),
    },
  }),
  ...createActionGroup({
    source: 'Assistant API',
    events: {
      'Assistant Services Loaded': props<{ services: readonly AssistantServiceId[] }>(),
      'Assistant Services Load Failed': emptyProps(),
    },
  }),
  assistantServicePageEntered: createAction('[Assistant] Assistant Start Page Entered'),
};

export interface AssistantState {
  serviceRequestState: RequestState<readonly AssistantServiceId[]>;
}

const initialState: AssistantState = { serviceRequestState: initialRequestState([]) };

export const assistantFeature = createFeature({
  name: 'assistant',
  reducer: createReducer(
    initialState,
    on(
      AssistantActions.assistantServicePageEntered,
      AssistantActions.assistantServicesLoadRetried,
      ({ serviceRequestState }): AssistantState => ({
        serviceRequestState: requestLoading(serviceRequestState),
      }),
    ),
    on(AssistantActions.resetAssistantServices, (): AssistantState => ({
      serviceRequestState: requestLoading(initialState.serviceRequestState),
    })),
    on(AssistantActions.assistantServicesLoaded, (state, { services }): AssistantState => ({
      serviceRequestState: requestSucceeded(state.serviceRequestState, services),
    })),
    on(AssistantActions.assistantServicesLoadFailed, (state): AssistantState => ({
      serviceRequestState: requestFailed(state.serviceRequestState),
    })),
  ),
});

export const { selectServiceRequestState } = assistantFeature;
