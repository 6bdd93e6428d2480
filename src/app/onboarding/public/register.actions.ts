import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';
import type { RedirectRoute } from '@vylo/core/store/redirects';

interface WayBack {
  /** Where the user goes on afterwards. */
  redirectUrl: RedirectRoute;
}

/** Login and sign-up out of the upgrade flow and the first page. */
export const RegisterActions = {
  registerEyeCatcherClicked: createAction('[Register] Eye Catcher Clicked'),
  ...createActionGroup({
    source: 'Register',
    events: {
      'Login From Reco Flow Started': props<WayBack>(),
      'Register From Reco Flow Started': props<WayBack>(),
      'Register From Hello Page Started': emptyProps(),
    },
  }),
};
