import { createActionGroup, props } from '@ngrx/store';
import type { BasicInsurance } from './user-profile';

/** Choosing an insurer in the registration flow. */
export const InsurerSelectActions = {
  ...createActionGroup({
    source: 'Insurer Select',
    events: { 'Insurer Selected': props<{ insurerId: string }>() },
  }),
  ...createActionGroup({
    source: 'Insurer Select API',
    events: { 'Insurer Selected Succeeded': props<{ basicInsurance: BasicInsurance }>() },
  }),
};

/** Confirming the insurer once a year. */
export const NewYearConfirmationActions = createActionGroup({
  source: 'New Year Confirmation API',
  events: { 'Insurer Selected Succeeded': props<{ basicInsurance: BasicInsurance }>() },
});

export const HelloPageActions = createActionGroup({
  source: 'Hello Page',
  events: {
    /** With the insurer that a link brought along. */
    'Get Started Clicked': props<{ insurerId?: string }>(),
  },
});
