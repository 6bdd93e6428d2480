import { importProvidersFrom } from '@angular/core';
import { type Action, type Store, StoreModule } from '@ngrx/store';
import { setUpApp } from '../../../testing/app';
import {
  AnswerCode,
  ChatCategory,
  type ChatItem,
  ChatItemCode,
  NO_EMERGENCY,
  SymptomStatus,
} from './chat-item';
import { isForSomebodyElse } from './is-for-somebody-else';
import { SymptomcheckerActions } from './symptomchecker.actions';
import {
  selectCanChangeLastAnswer,
  selectHasPatient,
  selectResultOf,
  selectSymptomcheckerState,
  symptomcheckerFeature,
} from './symptomchecker.store';

const response = { data: {} };
const question = (code: string): ChatItem => ({ code, text: code, answers: [{ code: 'yes', text: 'Ja' }] });
const fever = { code: 'fever', text: 'Fieber', status: SymptomStatus.HAVE_SYMPTOM };
const cough = { code: 'cough', text: 'Husten', status: SymptomStatus.NONE };
const related: ChatItem = { ...question(ChatItemCode.RELATED_SYMPTOM_LIST), answers: [fever, cough] };

const ask = (chatItem: ChatItem) => SymptomcheckerActions.setNextQuestion({ chatItem });
const patient = SymptomcheckerActions.setPatientData({
  name: 'Mia',
  birthdate: '2019-04-02',
  gender: 'f',
  forOther: true,
  saveInProfile: false,
});
const toGeneralQuestion = [
  patient,
  SymptomcheckerActions.startAssessment(),
  SymptomcheckerActions.startAssessmentSuccess({ response }),
  SymptomcheckerActions.generalQuestions(),
  SymptomcheckerActions.generalQuestionsSuccess({ response }),
  ask(question('pregnant')),
];
const toRelatedSymptoms = [
  ...toGeneralQuestion,
  SymptomcheckerActions.provideAnswerSuccess({ response }),
  SymptomcheckerActions.chapterTreeSuccess({ response }),
  ask(question(ChatItemCode.CHAPTER_TREE)),
  SymptomcheckerActions.relatedSymptomListSuccess({ response }),
  ask(related),
];

describe('dialog of the symptom checker', () => {
  let store: Store;
  const state = () => store.selectSignal(selectSymptomcheckerState)();
  const after = (...actions: Action[]) => {
    for (const action of actions) store.dispatch(action);
    return state();
  };

  beforeEach(
    () => ({ store } = setUpApp([importProvidersFrom(StoreModule.forFeature(symptomcheckerFeature))])),
  );

  it('files each answered question once, under its own stage', () => {
    after(
      ...toRelatedSymptoms,
      SymptomcheckerActions.specificQuestionsSuccess({ response }),
      SymptomcheckerActions.sharedQuestionsSuccess({ response }),
    );
    expect(state().chatHistory.map(({ code, chatCategory }) => [code, chatCategory])).toEqual([
      [ChatItemCode.RELATED_SYMPTOM_LIST, ChatCategory.RelatedSymptomList],
      [ChatItemCode.CHAPTER_TREE, ChatCategory.ChapterTree],
      ['pregnant', ChatCategory.GeneralQuestions],
    ]);
    expect(state().nextQuestion).toBeUndefined();
  });

  it.each([
    [SymptomcheckerActions.changeLastAnswerWithoutApiCall, undefined],
    // Perhaps it is taken back, perhaps not.
    [SymptomcheckerActions.changeLastAnswerFailed, 'lost'],
  ])('opens the last question again as it was, when its answer is taken back: %o', (taken, failure) => {
    const before = after(...toRelatedSymptoms);
    after(
      SymptomcheckerActions.specificQuestionsSuccess({ response }),
      ask(question('since-when')),
      SymptomcheckerActions.changeLastAnswer(),
    );
    expect(after(taken())).toEqual({ ...before, failure });
    expect(store.selectSignal(selectCanChangeLastAnswer)()).toBe(true);
  });

  it.each([
    SymptomcheckerActions.specificQuestionsFailed,
    SymptomcheckerActions.sharedQuestionsFailed,
    SymptomcheckerActions.evaluateAssessmentFailed,
  ])('leaves nobody without a question: $type', (failed) => {
    const before = after(...toRelatedSymptoms);
    after(
      SymptomcheckerActions.specificQuestionsSuccess({ response }),
      SymptomcheckerActions.sharedQuestions(),
    );
    const isResultLost = failed === SymptomcheckerActions.evaluateAssessmentFailed;
    expect(after(failed())).toEqual({ ...before, isResultLost, failure: 'lost' });
  });

  it('keeps the question that is shown when its answer does not get through', () => {
    const before = after(...toGeneralQuestion);
    const answer = SymptomcheckerActions.provideAnswer({ questionCode: 'pregnant', answerCode: 'yes' });
    expect(after(answer).loading).toBe(true);
    expect(after(SymptomcheckerActions.provideAnswerFailed())).toEqual({ ...before, failure: 'lost' });
  });

  it('sends for help at once, unless the answer says or the backend knows that there is no need', () => {
    const breathless = question('breathless');
    const answers = [{ code: NO_EMERGENCY, text: 'Nein' }, ...breathless.answers];
    const answer = (answerCode: string) =>
      SymptomcheckerActions.provideAnswer({ questionCode: 'breathless', answerCode });
    after(...toGeneralQuestion, ask({ ...breathless, answers }));
    expect(after(answer(NO_EMERGENCY)).isEmergency).toBe(false);
    expect(after(SymptomcheckerActions.provideAnswerFailed(), answer('yes')).isEmergency).toBe(true);
    expect(after(SymptomcheckerActions.provideAnswerSuccess({ response })).isEmergency).toBe(false);
  });

  it('shows a symptom as ticked as long as the backend counts it', () => {
    const statuses = () => state().nextQuestion?.answers.map(({ status }) => status);
    after(...toRelatedSymptoms, SymptomcheckerActions.toggleRelatedSymptomAnswer({ answer: fever }));
    expect(statuses()).toEqual([SymptomStatus.NONE, SymptomStatus.NONE]);
    after(SymptomcheckerActions.deselectSymptomFailed({ answer: fever }));
    expect(statuses()).toEqual([SymptomStatus.HAVE_SYMPTOM, SymptomStatus.NONE]);
  });

  it('shows no question while an emergency is evaluated', () => {
    expect(after(...toGeneralQuestion, SymptomcheckerActions.evaluateAssessmentEmergency()).loading).toBe(
      true,
    );
  });

  it('begins with nothing of the dialog before, and with nobody after a reset', () => {
    const assessment = { id: 'own', token: 't', createDate: '2026-03-05T13:30:00Z' };
    const { evaluateAssessmentEmergency, evaluateAssessmentSuccess, startAssessment } = SymptomcheckerActions;
    after(...toRelatedSymptoms, evaluateAssessmentEmergency());
    after(evaluateAssessmentSuccess({ forOther: true, assessment }), startAssessment());
    expect(state()).toMatchObject({ chatHistory: [], nextQuestion: undefined, patientName: 'Mia' });
    expect(state().isEmergency).toBe(false);
    expect(store.selectSignal(selectCanChangeLastAnswer)()).toBe(false);

    after(SymptomcheckerActions.resetSymptomchecker());
    expect(store.selectSignal(selectHasPatient)()).toBe(false);
    expect(state().loading).toBe(false);
  });

  const { startForMeWithNewData, startForOther } = SymptomcheckerActions;
  const entered = { birthdate: '2019-04-02', gender: AnswerCode.GENDER_F };
  it.each([
    ['a child with the name of its parent', startForOther({ ...entered, name: 'Mia' }), null, true],
    ['a user', startForMeWithNewData({ ...entered, saveInProfile: false }), '2019-04-20', false],
  ])('is about %s, whatever the profile says', (_name, start, birthDate, isElse) => {
    const person = { patientName: 'Mia', birthDate: entered.birthdate };
    const assessment = { id: 'new', token: 't', createDate: '2026-03-05T13:30:00Z', ...person };
    const { evaluateAssessmentSuccess, getAssessmentDetailSucceeded } = SymptomcheckerActions;
    const isForElse = () => isForSomebodyElse(state().result.data ?? {}, { name: 'Mia', birthDate });
    after(start, patient, evaluateAssessmentSuccess({ forOther: true, assessment }));
    expect(isForElse()).toBe(isElse);
    after(getAssessmentDetailSucceeded({ assessment }));
    expect(isForElse()).toBe(isElse);
  });

  it('shows an assessment on its own page only', () => {
    const assessment = { id: 'child', token: 't', createDate: '2026-03-05T13:30:00Z' };
    const [own, childs] = ['own', 'child'].map((id) => store.selectSignal(selectResultOf(id)));
    after(SymptomcheckerActions.getAssessmentDetailSucceeded({ assessment }));
    expect(childs?.()).toMatchObject({ success: true, data: assessment });
    expect(own?.()).toMatchObject({ loading: true, data: undefined });
  });
});
