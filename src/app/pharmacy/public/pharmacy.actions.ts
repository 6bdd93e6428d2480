import { createActionGroup, emptyProps } from '@ngrx/store';

export const PharmacyActions = createActionGroup({
  source: 'Pharmacy',
  events: { 'Pharmacy Search Page Entered': emptyProps() },
});
