import type { Action, ActionReducer } from '@ngrx/store';
import { resetApp } from '@vylo/core/store/core.actions';
import { type LayoutState, emptiedLayout } from '@vylo/home/public/layout.store';
import { type SharedAuthState, SharedAuthActions, identityOf } from '@vylo/identity/public/shared-auth.store';
import { decodeJwt } from '@vylo/identity/public/auth-utils';

/** What describes the device, the app or the session itself. Every other slice is personal. */
const KEPT_SLICES = [
  'app',
  'router',
  'sharedAuth',
  'lockScreen',
  'loginFaster',
  'cities',
  'legal',
  'pushNotification',
];

interface Slices {
  sharedAuth: SharedAuthState;
  layout: LayoutState;
}

/**
 * Nobody sees what belonged to somebody else: at a reset, and when another account logs in,
 * every personal slice starts over, also those that come with features.
 */
export function startOverForAnotherUser<S extends Slices>(reducer: ActionReducer<S>): ActionReducer<S> {
  return (state, action) =>
    reducer(
      state && isForAnotherUser(state.sharedAuth, action) ? withoutPersonalSlices(state) : state,
      action,
    );
}

function isForAnotherUser(auth: SharedAuthState, action: Action): boolean {
  if (action.type === resetApp.type) return true;
  if (!isLogin(action)) return false;
  // A guest who registers goes on with what was begun.
  if (auth.isPreviewMode) return false;
  const before = auth.userSession ? identityOf(auth.userSession) : auth.rememberMe;
  const now = identityOf(decodeJwt(action.response.id_token));
  return !before.email || before.email !== now.email || before.connection !== now.connection;
}

const isLogin = (action: Action): action is ReturnType<typeof SharedAuthActions.auth0LoginSucceeded> =>
  action.type === SharedAuthActions.auth0LoginSucceeded.type;

const withoutPersonalSlices = <S extends Slices>(state: S): S => ({
  ...(Object.fromEntries(Object.entries(state).filter(([slice]) => KEPT_SLICES.includes(slice))) as S),
  layout: emptiedLayout(state.layout),
});
