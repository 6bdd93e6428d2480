import { createActionGroup, emptyProps, props } from '@ngrx/store';

export const AllergiesActions = createActionGroup({
  source: 'Allergies',
  events: {
    'Upload Allergy Pass Clicked': emptyProps(),
    'Allergy Entry Viewed': props<{ url: string }>(),
  },
});
