import { createActionGroup, emptyProps, props } from '@ngrx/store';
import type { Failure } from '@vylo/core/request/failure';
import type { HealthProvider } from './health-provider';

/** Sending an entry of the dossier to a connected doctor. */
export const DoctorDocumentActions = {
  ...createActionGroup({
    source: 'Doctor Document',
    events: {
      'Doctor Select Page Entered': emptyProps(),
      'Doctor Chosen': props<{ doctor: HealthProvider }>(),
    },
  }),
  ...createActionGroup({
    source: 'Doctor Document API',
    events: {
      'Share Document Succeeded': emptyProps(),
      'Share Document Failed': props<{ reason: Failure }>(),
    },
  }),
};
