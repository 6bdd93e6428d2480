import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';
import type { UserIntentServiceType } from './upgrade-flow';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';

/** Choosing an insurer, saying what the app is for, and what follows from it. */
export const InsurerSelectActions = {
  ...createActionGroup({
    source: 'Insurer Select',
    events: {
      'Insurer Selected': props<{ insurerId: string }>(),
      /** A tap on the wrong one. */
      'Insurer Rejected': emptyProps(),
      /** A guest has an insurer. */
      'Onboarding Completed': emptyProps(),
      'User Intent Selected': props<{ serviceType?: UserIntentServiceType }>(),
      'User Intent Skipped': emptyProps(),
      'User Comment Option Selected': emptyProps(),
      'User Comment Finished': emptyProps(),
      'Register From Insurer Select Flow Started': emptyProps(),
      'Register From Insurer Select Flow Finished': emptyProps(),
      'Register After Insurer Select Flow Finished': emptyProps(),
      'Service Recommendation From Insurer Select Flow Started': props<{
        serviceType: UserIntentServiceType;
      }>(),
    },
  }),
  ...createActionGroup({
    source: 'Insurer Select API',
    events: {
      'Insurer Selected Succeeded': props<{ basicInsurance: BasicInsurance }>(),
      'Insurer Selected Failed': emptyProps(),
    },
  }),
  /** The whole flow is over. */
  finishInsurerSelectedAction: createAction('[Insurer Select] Finish User Insurer Select Action'),
};

/** Confirming the insurer once a year. */
export const NewYearConfirmationActions = {
  insurerSelectedByGuestAfterNewYear: createAction(
    '[New Year Confirmation] Insurer confirmed or changed by guest after new year',
    props<{ insurerId: string }>(),
  ),
  insurerSelected: createAction('[New Year Confirmation] Insurer selected', props<{ insurerId: string }>()),
  ...createActionGroup({
    source: 'New Year Confirmation API',
    events: {
      'Insurer Selected Succeeded': props<{ basicInsurance: BasicInsurance }>(),
      'Insurer Selected Failed': emptyProps(),
    },
  }),
};

export const HelloPageActions = createActionGroup({
  source: 'Hello Page',
  events: {
    /** With the insurer that a link brought along. */
    'Get Started Clicked': props<{ insurerId?: string }>(),
    'Select Insurance Fallback Page Entered': emptyProps(),
  },
});
