import { createAction, props } from '@ngrx/store';

/** What the feedback form is told about an assessment. */
export interface AssessedSymptoms {
  id: string;
  /** dd.MM.yyyy HH:mm */
  createDate: string;
  assessment: {
    decisions: {
      /** How urgent it is. */
      decisionItem1?: { decisionCode: string };
      /** Where to go; the first counts. */
      decisionItems2?: { decisionCode: string }[];
    };
  };
}

export const openSymptomcheckerResultFeedback = createAction(
  '[Symptomchecker] Open Feedback Symptomchecker Result',
  props<{ assessment: AssessedSymptoms }>(),
);
export const openFeedbackSymptomchecker = createAction('[Symptomchecker] Open Feedback Symptomchecker Abort');
