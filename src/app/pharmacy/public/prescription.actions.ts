import { createActionGroup, emptyProps } from '@ngrx/store';

export const PrescriptionActions = createActionGroup({
  source: 'Prescription',
  events: { 'Search Pharmacy Page Entered': emptyProps() },
});
