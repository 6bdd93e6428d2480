import { createActionGroup, emptyProps } from '@ngrx/store';

/** Proving the e-mail address. */
export const EmailConfirmationActions = createActionGroup({
  source: 'Email Confirmation',
  events: {
    /** The mail is wanted once more. */
    'Send Email Confirmation Triggered': emptyProps(),
    'Eye Catcher Clicked': emptyProps(),
  },
});
