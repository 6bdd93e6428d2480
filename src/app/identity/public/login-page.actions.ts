import { createActionGroup, emptyProps, props } from '@ngrx/store';
import type { LoginMode } from './session.types';

/** Taps on the ways in and out, wherever they stand. */
export const LoginPageActions = {
  ...createActionGroup({
    source: 'Login Page',
    events: {
      'Login Clicked': props<{ mode: LoginMode }>(),
      'Signup Clicked From Login Screen': emptyProps(),
      'Need Help Clicked': emptyProps(),
    },
  }),
  ...createActionGroup({ source: 'Logout Page', events: { 'Logout Clicked': emptyProps() } }),
  ...createActionGroup({
    source: 'Login Help Modal',
    events: { 'Contact Support Clicked': emptyProps() },
  }),
};
