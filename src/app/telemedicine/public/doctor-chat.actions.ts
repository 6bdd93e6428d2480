import { createActionGroup, emptyProps, props } from '@ngrx/store';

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
    },
  }),
  ...createActionGroup({
    source: 'Doctor Chat API',
    events: { 'Create Abi User Succeeded': emptyProps(), 'Create Abi User Failed': emptyProps() },
  }),
};
