import type { ChatCategory } from './chat-item';

export interface Question {
  code: string;
  text: string;
  answers: readonly { code: string; text: string }[];
  /** The symptom that the question is about. */
  symptomName?: string;
}

/** How far a stage has come. */
export interface QuestionBlock {
  countAnswered: number;
  countTotal: number;
  nextQuestion?: Question | null;
}

export interface Chapter {
  subChapters: readonly {
    symptoms: readonly { code: string; name: string; synonyms: readonly string[] }[];
  }[];
}

export interface StageBlocks {
  [ChatCategory.StartAsessment]: QuestionBlock;
  [ChatCategory.GeneralQuestions]: QuestionBlock;
  [ChatCategory.ChapterTree]: { chapters: readonly Chapter[] };
  [ChatCategory.RelatedSymptomList]: {
    /** `state` is a `SymptomStatus`, or a word that the app doesn't know. */
    symptoms: readonly { code: string; name: string; state: string }[];
  };
  /** Missing when every symptom has been asked about. */
  [ChatCategory.Symptom]: { questionsData: QuestionBlock };
  [ChatCategory.SharedQuestions]: QuestionBlock;
}

/** What the backend answers to a step of the dialog. */
export interface StepReply {
  /** When a dialog starts. */
  sessionId?: string;
  /** With `urgentData` the patient needs help at once, whatever is still to ask. */
  assessment?: { urgentData?: unknown };
  data: Partial<StageBlocks>;
}
