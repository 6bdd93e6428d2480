import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestLoading,
  requestsOf,
} from '@vylo/core/request/request-state';
import { NO_RISK_FACTORS, type PreventionAssessment, extractRiskFactors } from './prevention-assessment';
import {
  type AnsweredQuestion,
  type PreventionQuestionId,
  preventionQuestionSets,
  questionsOfSets,
} from './prevention-question';
import { PreventionActions } from './prevention.actions';

/** One way through the questions at a time, and the assessment that was last opened from the dossier. */
export interface PreventionState {
  assessment: PreventionAssessment;
  /** Where the user is in `chatQueue`. */
  chatQueueIndex: number;
  /** With the answers given so far. */
  chatQueue: readonly AnsweredQuestion[];
  /** Where answers were given, the oldest first. */
  chatIndexHistory: readonly number[];
  storedAssessment: RequestState<PreventionAssessment | undefined>;
}

const NO_ANSWERS = { ...NO_RISK_FACTORS, height: null, weight: null, bmi: null };

const initialState: PreventionState = {
  assessment: { ...NO_ANSWERS, forOther: false, birthDate: null, gender: null, terms: false },
  chatQueueIndex: 0,
  chatQueue: [],
  chatIndexHistory: [],
  storedAssessment: initialRequestState(),
};

const OVERWEIGHT_FROM = 25;

/** Kilograms by square metres, to one decimal. */
function computeBmi(
  height: number | null,
  weight: number | null,
): Pick<PreventionAssessment, 'bmi' | 'overweight'> | undefined {
  if (!height || !weight) return undefined;
  const bmi = Math.round((weight * 100_000) / height ** 2) / 10;
  return { bmi, overweight: bmi >= OVERWEIGHT_FROM };
}

const withAssessment = (state: PreventionState, changes: Partial<PreventionAssessment>): PreventionState => ({
  ...state,
  assessment: { ...state.assessment, ...changes },
});

/** What an earlier answer to the question has left behind. A "yes" sets its risk factor anew. */
function answersTakenBack(id: PreventionQuestionId): Partial<PreventionAssessment> {
  if (id === 'RECOMMENDATION') return NO_ANSWERS;
  if (id.includes('HEART_ATTACK')) return { familyHeartAttack: false };
  if (id.startsWith('FAMILY_BREAST_OVARIAN_CANCER')) return { familyBreastOvarianCancer: false };
  return {};
}

/** From the current question on, those of the set are passed over. */
function skipSet(state: PreventionState, name: 'cholesterol' | 'mammography'): PreventionState {
  const { chatQueue, chatQueueIndex } = state;
  const skipped = chatQueue
    .slice(chatQueueIndex)
    .filter(({ id }) => preventionQuestionSets[name]?.includes(id));
  return { ...state, chatQueueIndex: chatQueueIndex + skipped.length };
}

const withoutLast = (state: PreventionState): PreventionState => ({
  ...state,
  chatIndexHistory: state.chatIndexHistory.slice(0, -1),
});

const request = requestsOf(initialState);

export const preventionFeature = createFeature({
  name: 'prevention',
  reducer: createReducer(
    initialState,

    // The person
    on(PreventionActions.resetPrevention, (): PreventionState => initialState),
    on(PreventionActions.setPatientData, (state, { name, birthdate, gender, forOther }): PreventionState =>
      withAssessment(state, { patientName: name, birthDate: birthdate, gender, forOther }),
    ),

    // The way through the questions
    // Who comes back to the page goes on where they were.
    on(PreventionActions.setGeneralQuestions, (state): PreventionState =>
      state.chatQueue.length > 0 ? state : { ...state, chatQueue: questionsOfSets(['general']) },
    ),
    on(PreventionActions.addSpecificQuestions, (state, { questions }): PreventionState => ({
      ...state,
      chatQueue: [...questionsOfSets(['general']), ...questions],
    })),
    on(PreventionActions.selectAnswer, (state, { question }): PreventionState => {
      const { chatIndexHistory: history, chatQueue, chatQueueIndex } = state;
      return {
        ...withAssessment(state, answersTakenBack(question.id)),
        // Who goes back finds what they had entered.
        chatQueue: chatQueue.map((asked) => (asked.id === question.id ? question : asked)),
        // A second tap while the first one is being worked on is no second answer.
        chatIndexHistory: history.at(-1) === chatQueueIndex ? history : [...history, chatQueueIndex],
      };
    }),
    on(PreventionActions.nextQuestion, (state): PreventionState => ({
      ...state,
      chatQueueIndex: state.chatQueueIndex + 1,
    })),
    on(PreventionActions.prevQuestion, (state): PreventionState => ({
      ...withoutLast(state),
      chatQueueIndex: state.chatIndexHistory.at(-1) ?? 0,
    })),
    on(PreventionActions.furtherCholesterolQuestionsSkipped, (state): PreventionState =>
      skipSet(state, 'cholesterol'),
    ),
    on(PreventionActions.skipFamilyBreastOvarianCancer, (state): PreventionState =>
      skipSet(state, 'mammography'),
    ),
    // The question stays, to be answered again.
    on(
      PreventionActions.loadSpecificQuestionSetsFailed,
      PreventionActions.evaluateUnspecificAssessmentFailed,
      PreventionActions.evaluateSpecificAssessmentFailed,
      (state): PreventionState => withoutLast(state),
    ),

    // Answers
    on(PreventionActions.setHeight, (state, { height }): PreventionState =>
      withAssessment(state, { height, ...computeBmi(height, state.assessment.weight) }),
    ),
    on(PreventionActions.setWeight, (state, { weight }): PreventionState =>
      withAssessment(state, { weight, ...computeBmi(state.assessment.height, weight) }),
    ),
    on(
      PreventionActions.setHighBlood,
      PreventionActions.setDiabetes,
      PreventionActions.setSmoke,
      PreventionActions.setFamilyDiabetes,
      PreventionActions.setGlutenIntolerance,
      PreventionActions.setPregnancyDiabetes,
      PreventionActions.setPolycysticOvarianSyndrome,
      PreventionActions.setFamilyHeartAttack,
      PreventionActions.setFamilyIntestinalCancer,
      PreventionActions.setChronicIntestinalDisease,
      PreventionActions.setFamilyBreastOvarianCancer,
      PreventionActions.setFamilyOsteoporose,
      PreventionActions.setBoneFractures,
      PreventionActions.setRheumatoidArthritis,
      PreventionActions.setCortisoneTablets,
      PreventionActions.setCortisoneInjections,
      (state, riskFactor): PreventionState =>
        withAssessment(state, extractRiskFactors({ ...state.assessment, ...riskFactor })),
    ),

    // The result
    on(PreventionActions.evaluateUnspecificAssessmentSuccess, (state, { result }): PreventionState =>
      withAssessment(state, { result, recommendation: 'unspecific' }),
    ),
    on(PreventionActions.evaluateSpecificAssessmentSuccess, (state, { result }): PreventionState =>
      withAssessment(state, { result, recommendation: 'specific' }),
    ),
    on(PreventionActions.clearResult, (state): PreventionState =>
      withAssessment(withoutLast(state), { result: null }),
    ),
    on(PreventionActions.loadSpecificQuestionSetsFromResult, (state): PreventionState =>
      withAssessment(state, { result: null }),
    ),
    on(PreventionActions.saveAssessmentSucceeded, (state, { assessment }): PreventionState =>
      withAssessment(state, { id: assessment.id }),
    ),

    // From the dossier
    on(
      PreventionActions.preventionAssessmentPageEntered,
      PreventionActions.loadPreventionAssessmentRetried,
      request.loadingAnew('storedAssessment'),
    ),
    on(
      PreventionActions.loadPreventionAssessmentSucceeded,
      PreventionActions.preventionAssessmentAlreadyLoaded,
      request.succeeded('storedAssessment', 'assessment'),
    ),
    on(PreventionActions.loadPreventionAssessmentFailed, request.failed('storedAssessment', 'error')),
  ),
});

export const {
  selectPreventionState,
  selectAssessment,
  selectChatIndexHistory,
  selectChatQueueIndex,
  selectStoredAssessment,
} = preventionFeature;

export const selectCurrentQuestion = createSelector(
  preventionFeature.selectChatQueue,
  selectChatQueueIndex,
  (queue, index) => queue[index],
);

/** The last answer waits for the rules: for the questions that follow from it, or for the result. */
export const selectIsDeciding = createSelector(
  selectPreventionState,
  ({ assessment, chatIndexHistory, chatQueueIndex }) =>
    !assessment.result && chatIndexHistory.at(-1) === chatQueueIndex,
);

/** Nobody can be asked before it is known of whom the questions speak; after a reload it isn't. */
export const selectHasPatient = createSelector(selectAssessment, ({ birthDate, gender }) =>
  Boolean(birthDate && gender),
);

/** Pages stay alive below others: what one of them loaded must not show on another. */
export const selectStoredAssessmentOf = (assessmentId: string) =>
  createSelector(selectStoredAssessment, (stored) =>
    stored.data && stored.data.id !== assessmentId ? requestLoading(initialState.storedAssessment) : stored,
  );
