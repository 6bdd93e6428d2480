/** Tessan only: whether the insurer still has to hear of a visit to a doctor. */
export type TimeFrameStatus = 'eligible' | 'booked' | 'expired' | 'not-eligible';

export interface AssessmentExtensions {
  timeFrameStatus?: TimeFrameStatus;
  timeFrame?: { doctorName?: string };
}

interface Decision {
  decisionCode: string;
}

export interface ProbableCause {
  commonName: string;
  commonDescription?: string;
  /** 0 to 100 */
  likelihood: number;
}

/** What the triage came to. In an emergency it holds little more than the decisions. */
export interface Triage {
  decisions?: {
    /** How urgent it is. */
    decisionItem1?: Decision;
    /** Where to go; the first counts. */
    decisionItems2?: readonly Decision[];
  };
  /** Texts are markup, like those of the comments. */
  recommendations?: {
    recommendationsSections?: readonly { recommendationsTexts?: readonly { text: string }[] }[];
  };
  /** Why this is recommended. */
  comments?: { commentTexts?: readonly string[] };
  /** The articles of the first are the probable causes, the main one first. */
  displayedCodeSystems?: readonly { articles?: readonly ProbableCause[] }[];
}

/** A saved assessment; its entry in the dossier has the same id. */
export interface AssessmentDetail {
  id: string;
  /** Names the assessment to those who get it: as a PDF, at a doctor's, in telemedicine. */
  token: string;
  /** ISO 8601 */
  createDate: string;
  symptomName?: string;
  patientName?: string;
  gender?: string;
  /** yyyy-MM-dd */
  birthDate?: string;
  /** The app's own knowledge of a check that was just made: the backend doesn't keep it. */
  isForUser?: boolean;
  extensions?: AssessmentExtensions;
  assessment?: Triage;
}
