import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { type RequestState, initialRequestState, requestsOf } from '@vylo/core/request/request-state';
import { type FlowStep, type FlowSummaryAnswer, type FlowType, StepType } from './flow';
import { FlowEngineActions } from './flow-engine.actions';
import type { GenericAppointment } from './generic-appointment';
import { GenericAppointmentActions } from './generic-appointment.actions';

/** Where flows begin that nobody started here, such as one opened by its address. */
export const BOOKING_HUB = '/select-booking-flow/start';

interface Beginning {
  /** Where the last page leads back to. */
  initialRoute: string;
  /** The appointment that is being moved, as it was. */
  moved: GenericAppointment | null;
}

export interface FlowEngineState extends Beginning {
  flowEntityId: string | null;
  flowType: FlowType | null;
  /** What the backend has asked so far, by the ids of the steps. */
  steps: Partial<Record<string, FlowStep>>;
  /** For whom the summary was answered, unless for the user. */
  thirdPerson: FlowSummaryAnswer['thirdPerson'];
  /** What the pages of the steps remember. */
  stepData: Partial<Record<string, object>>;
  /** The slots of the month that a calendar shows. */
  options: RequestState<string[] | undefined>;
  /** The next step is on its way. */
  loading: boolean;
  /** Of the flow that was asked for last. It counts as soon as that one opens. */
  started: Beginning;
}

/** Of a flow that the user comes back to: nobody knows any more. */
const unknownBeginning: Beginning = { initialRoute: BOOKING_HUB, moved: null };

const initialState: FlowEngineState = {
  flowEntityId: null,
  flowType: null,
  steps: {},
  thirdPerson: null,
  stepData: {},
  options: initialRequestState(),
  loading: false,
  started: unknownBeginning,
  ...unknownBeginning,
};

const request = requestsOf(initialState);

export const flowEngineFeature = createFeature({
  name: 'flowEngine',
  reducer: createReducer(
    initialState,
    // What was there stays until the answer: after a second tap the first step may be opening already.
    on(FlowEngineActions.flowStarted, (state, { initialRoute, moved = null }): FlowEngineState => ({
      ...state,
      loading: true,
      started: { initialRoute, moved },
    })),
    on(
      FlowEngineActions.stepStarted,
      FlowEngineActions.flowResumed,
      (state, { type, flow: { flowEntityId, flowType, step } }): FlowEngineState => {
        const isSameFlow = state.flowEntityId === flowEntityId;
        const isResumed = type === FlowEngineActions.flowResumed.type;
        return {
          ...state,
          ...(!isSameFlow && (isResumed ? unknownBeginning : state.started)),
          flowEntityId,
          flowType,
          steps: { ...(isSameFlow && state.steps), [step.stepId]: step },
          stepData: isSameFlow ? state.stepData : {},
          // Those of before may belong to another doctor, or be gone by now.
          options: step.stepType === StepType.CALENDAR_SELECT ? initialState.options : state.options,
          loading: false,
        };
      },
    ),
    on(FlowEngineActions.stepCompleted, (state, { step: { data } }): FlowEngineState => ({
      ...state,
      thirdPerson: 'thirdPerson' in data ? data.thirdPerson : state.thirdPerson,
      loading: true,
    })),
    on(
      FlowEngineActions.flowRequestFailed,
      FlowEngineActions.bookingUnanswered,
      FlowEngineActions.flowExpired,
      FlowEngineActions.flowRequestAbandoned,
      GenericAppointmentActions.appointmentFoundGone,
      (state): FlowEngineState => ({ ...state, loading: false }),
    ),
    on(FlowEngineActions.saveStepState, (state, { stepId, data }): FlowEngineState => ({
      ...state,
      stepData: { ...state.stepData, [stepId]: data },
    })),
    on(FlowEngineActions.refreshStepOptions, request.loading('options')),
    on(FlowEngineActions.refreshStepOptionsSucceeded, request.succeeded('options', 'options')),
    on(FlowEngineActions.refreshStepOptionsFailed, request.failed('options')),
  ),
});

export const {
  selectFlowEntityId,
  selectFlowType,
  selectSteps,
  selectThirdPerson,
  selectStepData,
  selectOptions,
  selectLoading,
  selectInitialRoute,
  selectMoved,
} = flowEngineFeature;

/** What the last page tells of. */
export const selectBookedSummary = createSelector(
  selectSteps,
  (steps) =>
    Object.values(steps).find((step): step is FlowStep<'SUMMARY'> => step?.stepType === StepType.SUMMARY)
      ?.data.summary,
);

export const selectStep = (stepId: string) => createSelector(selectSteps, (steps) => steps[stepId]);
