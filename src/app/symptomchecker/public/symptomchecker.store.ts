import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestLoading,
  requestSucceeded,
  requestsOf,
} from '@vylo/core/request/request-state';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import type { AssessmentDetail } from './assessment-detail';
import { ChatCategory, type ChatItem, ChatItemCode, NO_EMERGENCY, SymptomStatus } from './chat-item';
import { type PatientData, SymptomcheckerActions } from './symptomchecker.actions';

/** An answered question with the stage that it belongs to. */
export type ChatHistoryItem = ChatItem & { chatCategory: ChatCategory };

/** One dialog at a time, and the assessment that was last evaluated or loaded. */
export interface SymptomcheckerState {
  patientName: string | undefined;
  /** Also true for users whose data differ from their profile. */
  forOther: boolean | undefined;
  isForUser: boolean | undefined;
  /** The assessment that this dialog led to. */
  assessmentId: string | undefined;
  gender: PatientData['gender'] | undefined;
  /** yyyy-MM-dd */
  birthdate: string | undefined;
  /** The one that is shown. */
  nextQuestion: ChatItem | undefined;
  /** The newest first. */
  chatHistory: readonly ChatHistoryItem[];
  chatCategory: ChatCategory;
  result: RequestState<AssessmentDetail | undefined>;
  /** A step of the dialog waits for the backend. */
  loading: boolean;
  /** What was answered last needs help at once, whatever becomes of the dialog. */
  isEmergency: boolean;
  /** The answers were evaluated, but nobody knows to what. */
  isResultLost: boolean;
  /** Why the last step led nowhere: it did not get through, or the backend no longer knows the dialog. */
  failure: 'lost' | 'forgotten' | undefined;
}

const initialState: SymptomcheckerState = {
  patientName: undefined,
  forOther: undefined,
  isForUser: undefined,
  assessmentId: undefined,
  gender: undefined,
  birthdate: undefined,
  nextQuestion: undefined,
  chatHistory: [],
  chatCategory: ChatCategory.ForOther,
  result: initialRequestState(),
  loading: false,
  isEmergency: false,
  isResultLost: false,
  failure: undefined,
};

const atStage = (state: SymptomcheckerState, chatCategory: ChatCategory): SymptomcheckerState => ({
  ...state,
  chatCategory,
});

/** The question that was shown is answered, and nothing is shown until the next one is known. */
function fileAnswered(state: SymptomcheckerState): SymptomcheckerState {
  const { nextQuestion, chatCategory, chatHistory } = state;
  return {
    ...state,
    loading: false,
    nextQuestion: undefined,
    chatHistory: nextQuestion ? [{ ...nextQuestion, chatCategory }, ...chatHistory] : chatHistory,
  };
}

/** The question answered last is open again, at the stage that it belongs to. */
function reopenLast(state: SymptomcheckerState): SymptomcheckerState {
  const [last, ...chatHistory] = state.chatHistory;
  if (!last) return { ...state, loading: false };
  const { chatCategory, ...nextQuestion } = last;
  return { ...state, loading: false, failure: undefined, nextQuestion, chatCategory, chatHistory };
}

const isEmergencyAnswer = (question: ChatItem | undefined, answerCode: string): boolean =>
  answerCode !== NO_EMERGENCY && Boolean(question?.answers.some(({ code }) => code === NO_EMERGENCY));

function setStatus(
  state: SymptomcheckerState,
  code: string,
  statusAfter: (status: string | undefined) => string,
): SymptomcheckerState {
  const { nextQuestion } = state;
  if (!nextQuestion) return state;
  const answers = nextQuestion.answers.map((answer) =>
    answer.code === code ? { ...answer, status: statusAfter(answer.status) } : answer,
  );
  return { ...state, nextQuestion: { ...nextQuestion, answers } };
}

/** The backend doesn't keep for whom the user made a check: asked again, it would have to be guessed. */
const showResult = (state: SymptomcheckerState, assessment: AssessmentDetail): SymptomcheckerState => ({
  ...state,
  result: requestSucceeded(
    state.result,
    assessment.id === state.assessmentId ? { ...assessment, isForUser: state.isForUser } : assessment,
  ),
});

const request = requestsOf(initialState);

export const symptomcheckerFeature = createFeature({
  name: 'symptomchecker',
  reducer: createReducer(
    initialState,

    // The beginning
    on(
      SymptomcheckerActions.resetSymptomchecker,
      SymptomcheckerActions.restartSymptomcheckerTimeframeExpired,
      (): SymptomcheckerState => initialState,
    ),
    on(
      SymptomcheckerActions.startForMe,
      SymptomcheckerActions.startForMeWithNewData,
      (state): SymptomcheckerState => ({ ...state, isForUser: true }),
    ),
    on(SymptomcheckerActions.startForOther, (state): SymptomcheckerState => ({ ...state, isForUser: false })),
    on(
      SymptomcheckerActions.setPatientData,
      (state, { name, birthdate, gender, forOther }): SymptomcheckerState => ({
        ...atStage(state, ChatCategory.StartWithParameters),
        patientName: name,
        birthdate,
        gender,
        forOther,
        nextQuestion: undefined,
      }),
    ),
    // The chat page can be opened again without a way through the patient page: nothing of the last dialog stays.
    on(SymptomcheckerActions.startAssessment, (state): SymptomcheckerState => ({
      ...atStage(state, ChatCategory.StartWithParameters),
      nextQuestion: undefined,
      chatHistory: [],
      loading: true,
      isResultLost: false,
      failure: undefined,
      // Until its result is there, an emergency goes on.
      isEmergency: state.isEmergency && state.chatCategory !== ChatCategory.Scoring,
    })),
    on(SymptomcheckerActions.dialogForgotten, (state): SymptomcheckerState => ({
      ...atStage(state, ChatCategory.StartWithParameters),
      nextQuestion: undefined,
      chatHistory: [],
      loading: false,
      failure: 'forgotten',
    })),

    // What was on its way has ended with the last session.
    on(SharedAuthActions.auth0LoginSucceeded, (state): SymptomcheckerState => ({ ...state, loading: false })),

    // Steps
    // Who has to call for help must not wait until the answer gets through.
    on(SymptomcheckerActions.provideAnswer, (state, { answerCode }): SymptomcheckerState => ({
      ...state,
      loading: true,
      failure: undefined,
      isEmergency: state.isEmergency || isEmergencyAnswer(state.nextQuestion, answerCode),
    })),
    on(
      SymptomcheckerActions.generalQuestions,
      SymptomcheckerActions.chapterTree,
      SymptomcheckerActions.chooseMainSymptom,
      SymptomcheckerActions.relatedSymptomList,
      SymptomcheckerActions.selectSymptoms,
      SymptomcheckerActions.specificQuestions,
      SymptomcheckerActions.sharedQuestions,
      SymptomcheckerActions.evaluateAssessment,
      (state): SymptomcheckerState => ({ ...state, loading: true, failure: undefined }),
    ),
    // `failure` stays: by it the effect knows whether the backend may hold an answer whose reply got lost.
    on(SymptomcheckerActions.changeLastAnswer, (state): SymptomcheckerState => ({ ...state, loading: true })),
    on(SymptomcheckerActions.evaluateAssessmentEmergency, (state): SymptomcheckerState => ({
      ...state,
      loading: true,
      isEmergency: true,
    })),
    on(SymptomcheckerActions.provideAnswerSuccess, (state): SymptomcheckerState => ({
      ...fileAnswered(state),
      isEmergency: false,
    })),
    on(SymptomcheckerActions.startAssessmentSuccess, (state): SymptomcheckerState =>
      atStage(fileAnswered(state), ChatCategory.StartAsessment),
    ),
    on(SymptomcheckerActions.generalQuestionsSuccess, (state): SymptomcheckerState =>
      atStage(fileAnswered(state), ChatCategory.GeneralQuestions),
    ),
    on(SymptomcheckerActions.chapterTreeSuccess, (state): SymptomcheckerState =>
      atStage(fileAnswered(state), ChatCategory.ChapterTree),
    ),
    on(SymptomcheckerActions.relatedSymptomListSuccess, (state): SymptomcheckerState =>
      atStage(fileAnswered(state), ChatCategory.RelatedSymptomList),
    ),
    on(SymptomcheckerActions.specificQuestionsSuccess, (state): SymptomcheckerState =>
      atStage(fileAnswered(state), ChatCategory.Symptom),
    ),
    on(SymptomcheckerActions.sharedQuestionsSuccess, (state): SymptomcheckerState =>
      atStage(fileAnswered(state), ChatCategory.SharedQuestions),
    ),
    // Nobody is left without a question: answering the last one again repeats the step.
    on(
      SymptomcheckerActions.startAssessmentFailed,
      SymptomcheckerActions.provideAnswerFailed,
      SymptomcheckerActions.generalQuestionsFailed,
      SymptomcheckerActions.chapterTreeFailed,
      SymptomcheckerActions.chooseMainSymptomFailed,
      SymptomcheckerActions.relatedSymptomListFailed,
      SymptomcheckerActions.selectSymptomsFailed,
      SymptomcheckerActions.noOtherSymptomsFailed,
      SymptomcheckerActions.specificQuestionsFailed,
      SymptomcheckerActions.sharedQuestionsFailed,
      SymptomcheckerActions.evaluateAssessmentFailed,
      (state): SymptomcheckerState => ({
        ...(state.nextQuestion ? { ...state, loading: false } : reopenLast(state)),
        failure: 'lost',
      }),
    ),
    on(SymptomcheckerActions.evaluateAssessmentFailed, (state): SymptomcheckerState => ({
      ...state,
      isResultLost: true,
    })),

    // Questions and answers
    on(SymptomcheckerActions.setNextQuestion, (state, { chatItem }): SymptomcheckerState => ({
      ...state,
      nextQuestion: chatItem,
    })),
    on(SymptomcheckerActions.toggleRelatedSymptomAnswer, (state, { answer }): SymptomcheckerState =>
      setStatus(state, answer.code, (status) =>
        status === SymptomStatus.HAVE_SYMPTOM ? SymptomStatus.NONE : SymptomStatus.HAVE_SYMPTOM,
      ),
    ),
    // A confirmation that waits behind it is off: the user sees the symptom ticked again, and decides anew.
    on(SymptomcheckerActions.deselectSymptomFailed, (state, { answer }): SymptomcheckerState =>
      state.nextQuestion?.code === ChatItemCode.RELATED_SYMPTOM_LIST
        ? {
            ...setStatus(state, answer.code, () => SymptomStatus.HAVE_SYMPTOM),
            loading: false,
            failure: 'lost',
          }
        : state,
    ),
    on(
      SymptomcheckerActions.changeLastAnswerSuccess,
      SymptomcheckerActions.changeLastAnswerWithoutApiCall,
      (state): SymptomcheckerState => reopenLast(state),
    ),
    // Nobody knows whether the backend still has the answer: given again it counts in any case.
    on(SymptomcheckerActions.changeLastAnswerFailed, (state): SymptomcheckerState => ({
      ...reopenLast(state),
      failure: 'lost',
    })),

    // The result
    // Opened from the dossier it comes anew: what the insurer knows may have changed.
    on(DossierActions.dossierItemClicked, (state, { item }): SymptomcheckerState =>
      item.type === 'ASSESSMENT' ? { ...state, result: initialState.result } : state,
    ),
    on(SymptomcheckerActions.evaluateAssessmentSuccess, (state, { assessment }): SymptomcheckerState => ({
      ...showResult({ ...atStage(state, ChatCategory.Scoring), assessmentId: assessment.id }, assessment),
      loading: false,
    })),
    on(
      SymptomcheckerActions.getAssessmentDetail,
      SymptomcheckerActions.retryGetAssessmentDetailClicked,
      request.loadingAnew('result'),
    ),
    on(SymptomcheckerActions.getAssessmentDetailSucceeded, (state, { assessment }): SymptomcheckerState =>
      showResult(state, assessment),
    ),
    on(SymptomcheckerActions.getAssessmentDetailFailed, request.failed('result', 'error')),
  ),
});

export const {
  selectSymptomcheckerState,
  selectPatientName,
  selectForOther,
  selectGender,
  selectBirthdate,
  selectNextQuestion,
  selectChatHistory,
  selectChatCategory,
  selectResult,
  selectLoading,
  selectIsEmergency,
  selectIsResultLost,
  selectFailure,
} = symptomcheckerFeature;

/** A dialog needs to know of whom it speaks; after a reload it doesn't. */
export const selectHasPatient = createSelector(selectBirthdate, Boolean);

/** Before the first answer, and once the answers are evaluated, there is nothing to take back. */
export const selectCanChangeLastAnswer = createSelector(
  selectChatHistory,
  selectChatCategory,
  (history, stage) => history.length > 0 && stage !== ChatCategory.Scoring,
);

/** Pages stay alive below others: what one of them loaded must not show on another. */
export const selectResultOf = (assessmentId: string) =>
  createSelector(selectResult, (result) =>
    result.data && result.data.id !== assessmentId ? requestLoading(initialState.result) : result,
  );
