import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';

/** What happens on the pages about medical conditions. */
export const MedicalConditionPageActions = {
  feedBackOpened: createAction('[Medical Condition] feedback opened'),
  ...createActionGroup({
    source: 'Medical Condition',
    events: {
      'dashboard component loaded': emptyProps(),
      'load common symptoms retried': emptyProps(),
      'list component loaded': emptyProps(),
      'load list retried': emptyProps(),
      'detail component loaded': props<{ medicalConditionId: string }>(),
      'load detail retried': props<{ medicalConditionId: string }>(),
    },
  }),
};
