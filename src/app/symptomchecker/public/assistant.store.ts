import {
  createAction,
  createActionGroup,
  createFeature,
  createReducer,
  emptyProps,
  on,
  props,
} from '@ngrx/store';
import { type RequestState, initialRequestState, requestsOf } from '@vylo/core/request/request-state';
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

const request = requestsOf(initialState);

export const assistantFeature = createFeature({
  name: 'assistant',
  reducer: createReducer(
    initialState,
    on(
      AssistantActions.assistantServicePageEntered,
      AssistantActions.assistantServicesLoadRetried,
      request.loading('serviceRequestState'),
    ),
    on(AssistantActions.resetAssistantServices, request.loadingAnew('serviceRequestState')),
    on(AssistantActions.assistantServicesLoaded, request.succeeded('serviceRequestState', 'services')),
    on(AssistantActions.assistantServicesLoadFailed, request.failed('serviceRequestState')),
  ),
});

export const { selectServiceRequestState } = assistantFeature;
