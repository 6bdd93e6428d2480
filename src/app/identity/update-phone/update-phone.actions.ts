import { createActionGroup, emptyProps } from '@ngrx/store';

export const UpdatePhoneApiActions = createActionGroup({
  source: 'Update Phone API',
  events: { 'Sync Auth0 Phone Success': emptyProps() },
});
