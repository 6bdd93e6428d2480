import type { Action } from '@ngrx/store';
import type { Translations } from '@vylo/core/texts/translations';
import { ChatCategory, type ChatItem, ChatItemCode } from '../public/chat-item';
import type { QuestionBlock, StageBlocks, StepReply } from '../public/step-reply';
import { SymptomcheckerActions } from '../public/symptomchecker.actions';

type Texts = Translations['symptomchecker'];

/** A reply that says nothing of a stage hasn't ruled out an emergency: the step is taken again. */
const WITHOUT_BLOCK: Partial<Record<ChatCategory, () => Action>> = {
  [ChatCategory.StartAsessment]: SymptomcheckerActions.startAssessmentFailed,
  [ChatCategory.GeneralQuestions]: SymptomcheckerActions.generalQuestionsFailed,
  [ChatCategory.ChapterTree]: SymptomcheckerActions.chapterTreeFailed,
  [ChatCategory.RelatedSymptomList]: SymptomcheckerActions.relatedSymptomListFailed,
  // Every symptom has been asked about.
  [ChatCategory.Symptom]: SymptomcheckerActions.sharedQuestions,
  [ChatCategory.SharedQuestions]: SymptomcheckerActions.sharedQuestionsFailed,
};

/** What a reply of the backend leads to: help at once, the next question, or the next stage. */
export function nextStep(
  { assessment, data }: StepReply,
  stage: ChatCategory,
  texts: Texts,
  isFirst = false,
): Action {
  if (assessment?.urgentData) return SymptomcheckerActions.evaluateAssessmentEmergency();
  const blocks: Partial<Record<ChatCategory, unknown>> = data;
  const withoutBlock = WITHOUT_BLOCK[stage];
  if (withoutBlock && !blocks[stage]) return withoutBlock();
  const chatItem = questionOf(data, stage, texts, isFirst);
  return chatItem
    ? SymptomcheckerActions.setNextQuestion({ chatItem })
    : SymptomcheckerActions.gotoNextCategory();
}

function questionOf(
  data: Partial<StageBlocks>,
  stage: ChatCategory,
  texts: Texts,
  isFirst: boolean,
): ChatItem | undefined {
  switch (stage) {
    case ChatCategory.StartAsessment:
    case ChatCategory.SharedQuestions:
      return backendQuestion(data[stage]);
    case ChatCategory.GeneralQuestions: {
      const emergencyHint = isFirst ? texts.questionHint.emergencyQuestion : undefined;
      return backendQuestion(data.GeneralQuestions, { emergencyHint });
    }
    case ChatCategory.Symptom:
      return backendQuestion(data.Symptom?.questionsData);
    case ChatCategory.ChapterTree:
      return mainSymptomQuestion(data.ChapterTree, texts);
    case ChatCategory.RelatedSymptomList:
      return relatedSymptomQuestion(data.RelatedSymptomList, texts);
    default:
      return undefined;
  }
}

function backendQuestion(block: QuestionBlock | undefined, hint?: ChatItem['data']): ChatItem | undefined {
  if (!block?.nextQuestion) return undefined;
  const { code, text, answers, symptomName } = block.nextQuestion;
  return { code, text, answers, data: { symptomName, ...hint } };
}

const mainSymptomQuestion = (block: StageBlocks['ChapterTree'] | undefined, texts: Texts): ChatItem => ({
  code: ChatItemCode.CHAPTER_TREE,
  text: texts.questions.whichIsMainSymptom,
  answers: (block?.chapters ?? [])
    .flatMap(({ subChapters }) => subChapters)
    .flatMap(({ symptoms }) => symptoms)
    .map(({ code, name, synonyms }) => ({ code, text: name, data: { synonyms } })),
});

const relatedSymptomQuestion = (
  block: StageBlocks['RelatedSymptomList'] | undefined,
  texts: Texts,
): ChatItem => ({
  code: ChatItemCode.RELATED_SYMPTOM_LIST,
  text: texts.questions.otherSymptoms,
  data: { label: texts.questionHint.relatedSymptoms },
  answers: (block?.symptoms ?? []).map(({ code, name, state }) => ({ code, text: name, status: state })),
});
