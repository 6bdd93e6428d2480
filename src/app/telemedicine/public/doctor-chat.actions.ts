import { createActionGroup, emptyProps, props } from '@ngrx/store';
import type { InsuranceChanges } from '@vylo/profile/public/profile.actions';

export const DoctorChatActions = {
  ...createActionGroup({
    source: 'Doctor Chat',
    events: {
      'Start Page Entered': emptyProps(),
      /** The user is registered for the chat. */
      'Create Abi User Started': emptyProps(),
      'Widget Page Entered': emptyProps(),
      /** In seconds. */
      'Chat Closed': props<{ sessionDuration: number }>(),
      'Save Insurance Card Number Clicked': props<InsuranceChanges>(),
    },
  }),
  ...createActionGroup({
    source: 'Doctor Chat API',
    events: { 'Create Abi User Succeeded': emptyProps(), 'Create Abi User Failed': emptyProps() },
  }),
};
