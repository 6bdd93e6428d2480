import { createActionGroup, emptyProps, props } from '@ngrx/store';
import type { FailureReason } from '@vylo/core/request/gone';
import type { MedicalConditionDetail, MedicalConditionItem } from './medical-condition';

export const MedicalConditionActions = createActionGroup({
  source: 'Medical Condition',
  events: {
    'load items succeeded': props<{ medicalConditions: MedicalConditionItem[] }>(),
    'load items failed': emptyProps(),
    'load detail succeeded': props<{ medicalConditionDetail: MedicalConditionDetail }>(),
    'load detail failed': props<FailureReason & { medicalConditionId: string }>(),

    /** The empty term ends the search. */
    'searched by term': props<{ term: string }>(),
    'searched by term succeeded': props<{ term: string; medicalConditions: MedicalConditionItem[] }>(),
    'searched by term failed': emptyProps(),

    'load favorites succeeded': props<{ favorites: string[] }>(),
    'load favorites failed': emptyProps(),
    'marked as favorite': props<{ medicalConditionId: string }>(),
    'unmarked as favorite': props<{ medicalConditionId: string }>(),
    // The backend gets one change after another, so each answer belongs to the oldest.
    'change favorites succeeded': emptyProps(),
    'change favorites failed': emptyProps(),
  },
});
