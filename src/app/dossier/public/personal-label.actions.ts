import { createActionGroup, emptyProps, props } from '@ngrx/store';
import type { PersonalLabel } from './personal-label';

interface OneLabel {
  personalLabel: PersonalLabel;
}

export const PersonalLabelActions = {
  ...createActionGroup({
    source: 'Personal Labels',
    events: {
      'Open Manage Label Modal Clicked': emptyProps(),
      'Manage Label Modal Opened': emptyProps(),
      'Save New Triggered': props<OneLabel>(),
      'Update Triggered': props<OneLabel>(),
      'Delete Label Clicked': props<{ personalLabelId: string }>(),
      'Delete Label Confirmed': props<{ personalLabelId: string }>(),
    },
  }),
  ...createActionGroup({
    source: 'Personal Labels API',
    events: {
      'Load Personal Labels Succeeded': props<{ personalLabels: PersonalLabel[] }>(),
      'Load Personal Labels Failed': emptyProps(),
      'Save New Succeeded': props<OneLabel>(),
      'Save New Failed': emptyProps(),
      'Update Succeeded': props<OneLabel>(),
      'Update Failed': emptyProps(),
      'Delete Succeeded': props<{ personalLabelId: string }>(),
      'Delete Failed': emptyProps(),
    },
  }),
};
