import { TEXTS } from '../../../testing/app';
import { type ChatCategory } from '../public/chat-item';
import type { QuestionBlock, StepReply } from '../public/step-reply';
import { SymptomcheckerActions } from '../public/symptomchecker.actions';
import { nextStep } from './next-step';

const done: QuestionBlock = { countAnswered: 2, countTotal: 2 };
const open: QuestionBlock = {
  countAnswered: 0,
  countTotal: 2,
  nextQuestion: { code: 'cough.blood', text: 'Blut?', answers: [], symptomName: 'Husten' },
};
const urgent = { urgentData: {} };
const {
  evaluateAssessmentEmergency,
  generalQuestionsFailed,
  gotoNextCategory,
  setNextQuestion,
  sharedQuestions,
  sharedQuestionsFailed,
} = SymptomcheckerActions;

describe('a reply of the triage', () => {
  const next = (stage: ChatCategory, reply: StepReply) => nextStep(reply, stage, TEXTS.symptomchecker);

  it.each<[string, ChatCategory, StepReply, { type: string }]>([
    [
      'urgent, with nothing left to ask',
      'SharedQuestions',
      { assessment: urgent, data: {} },
      evaluateAssessmentEmergency,
    ],
    [
      'urgent, after the last symptom',
      'Symptom',
      { assessment: urgent, data: {} },
      evaluateAssessmentEmergency,
    ],
    [
      'urgent, with more to ask',
      'GeneralQuestions',
      { assessment: urgent, data: { GeneralQuestions: open } },
      evaluateAssessmentEmergency,
    ],
    ['a stage at its end', 'StartAsessment', { data: { StartAsessment: done } }, gotoNextCategory],
    ['nothing of its stage', 'GeneralQuestions', { data: {} }, generalQuestionsFailed],
    ['nothing of the last stage', 'SharedQuestions', { data: {} }, sharedQuestionsFailed],
    ['one symptom at its end', 'Symptom', { data: { Symptom: { questionsData: done } } }, gotoNextCategory],
    ['all symptoms at their end', 'Symptom', { data: {} }, sharedQuestions],
    ['a question', 'Symptom', { data: { Symptom: { questionsData: open } } }, setNextQuestion],
  ])('%s', (_what, stage, reply, { type }) => {
    expect(next(stage, reply).type).toBe(type);
  });

  it('speaks of an emergency above the first general question only', () => {
    const { emergencyQuestion } = TEXTS.symptomchecker.questionHint;
    const reply = { data: { GeneralQuestions: open } };
    const hasHint = (isFirst: boolean) =>
      JSON.stringify(nextStep(reply, 'GeneralQuestions', TEXTS.symptomchecker, isFirst)).includes(
        JSON.stringify(emergencyQuestion),
      );
    expect(hasHint(true)).toBe(true);
    expect(hasHint(false)).toBe(false);
  });
});
