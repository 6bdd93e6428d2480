/** The stages of a dialog, in their order. A reply of the backend holds the block of a stage under the same name. */
export const ChatCategory = {
  ForOther: 'ForOther',
  StartWithParameters: 'StartWithParameters',
  StartAsessment: 'StartAsessment',
  GeneralQuestions: 'GeneralQuestions',
  ChapterTree: 'ChapterTree',
  RelatedSymptomList: 'RelatedSymptomList',
  Symptom: 'Symptom',
  SharedQuestions: 'SharedQuestions',
  Scoring: 'Scoring',
} as const;
export type ChatCategory = (typeof ChatCategory)[keyof typeof ChatCategory];

/** Questions with these codes are the app's own: the backend knows nothing of an answer to them. */
export const ChatItemCode = {
  FOR_OTHER: 'FOR_OTHER',
  GENDER: 'GENDER',
  GENERALQUESTIONS: 'GENERALQUESTIONS',
  BIRTHDATE: 'BIRTHDATE',
  PARAMETERS: 'PARAMETERS',
  CHAPTER_TREE: 'CHAPTER_TREE',
  RELATED_SYMPTOM_LIST: 'RELATED_SYMPTOM_LIST',
  SHARED_QUESTIONS: 'SHARED_QUESTIONS',
  SYMPTOM: 'SYMPTOM',
  RESULT: 'RESULT',
  PATIENT_DATA: 'PATIENT_DATA',
} as const;
export type ChatItemCode = (typeof ChatItemCode)[keyof typeof ChatItemCode];

/** The gender as the patient page hands it on. */
export const AnswerCode = {
  GENDER_M: 'da6c52ae-3992-42f2-88cc-2a240f82c24e',
  GENDER_F: '5a7a824d-1a48-47b7-bc3e-ee543e5e5904',
} as const;
export type AnswerCode = (typeof AnswerCode)[keyof typeof AnswerCode];

/** The backend's answer "no emergency". Every other one beside it needs help at once. */
export const NO_EMERGENCY = 'deb7fb6e-5634-4272-83a9-97ebab92816c';

/** Whether the patient has a related symptom. */
export const SymptomStatus = { HAVE_SYMPTOM: 'HAVE_SYMPTOM', NONE: 'NONE' } as const;

export interface ChatAnswer {
  code: string;
  text: string;
  /** Of a related symptom: ticked when `HAVE_SYMPTOM`. */
  status?: string;
  /** Of a main symptom: what else people call it. */
  data?: { synonyms: readonly string[] };
}

/** One question, whether the backend asks it or the app. */
export interface ChatItem {
  /** Of the backend's question, or a `ChatItemCode`. */
  code: string;
  text: string;
  answers: readonly ChatAnswer[];
  data?: {
    /** The symptom that the question is about. */
    symptomName?: string;
    /** Stands above the first general question. */
    emergencyHint?: string;
    /** Stands below the question. */
    label?: string;
  };
}
