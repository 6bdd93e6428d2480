import { createActionGroup, emptyProps } from '@ngrx/store';

export const AllergiesActions = createActionGroup({
  source: 'Allergies',
  events: { 'Upload Allergy Pass Clicked': emptyProps() },
});
