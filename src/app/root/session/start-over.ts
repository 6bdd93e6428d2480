import { type Action, type ActionReducer, createReducer, on } from '@ngrx/store';
import { resetApp } from '@vylo/core/store/core.actions';
import type { CoreState } from '@vylo/core/store/core.store';
import { RedirectKey } from '@vylo/core/store/redirects';
import { type LayoutState, emptiedLayout } from '@vylo/home/public/layout.store';
import { decodeJwt } from '@vylo/identity/public/auth-utils';
import { LoginPageActions } from '@vylo/identity/public/login-page.actions';
import type { UserSession } from '@vylo/identity/public/session.types';
import {
  type SharedAuthState,
  SharedAuthActions,
  identityOf,
  isSameIdentity,
} from '@vylo/identity/public/shared-auth.store';
import { DRAFTS, isPersonalSlice } from './lifetimes';

interface Slices {
  app: CoreState;
  sharedAuth: SharedAuthState;
  layout: LayoutState;
}

/**
 * Nobody sees what belonged to somebody else: at a reset, and when another account logs in,
 * every personal slice starts over, also those that come with features.
 */
export function startOverForAnotherUser<S extends Slices>(reducer: ActionReducer<S>): ActionReducer<S> {
  return (state, action) => {
    const next = reducer(state && startOver(state, action), action);
    return state && isExpiry(state.sharedAuth, action) ? withDrafts(next, state) : next;
  };
}

function startOver<S extends Slices>(state: S, action: Action): S {
  // The next person to log in did not ask for what still waits. What a lock screen held back joins only after this.
  if (action.type === LoginPageActions.logoutClicked.type)
    return { ...state, app: { ...state.app, redirectList: [] } };
  return isForAnotherUser(state.sharedAuth, action) ? withoutPersonalSlices(state) : state;
}

function isForAnotherUser(auth: SharedAuthState, action: Action): boolean {
  if (action.type === resetApp.type) return true;
  const session = newSession(undefined, action);
  // A guest who registers goes on with what was begun.
  if (!session || auth.isPreviewMode) return false;
  if (auth.userSession) return auth.userSession.sub !== session.sub;
  const before = auth.rememberMe;
  return !before.email || !isSameIdentity(before, identityOf(session));
}

/** The identity client tells whose tokens it got before the login is complete. */
const newSession = createReducer<UserSession | null>(
  null,
  on(SharedAuthActions.auth0LoginSucceeded, (_, { response }): UserSession => decodeJwt(response.id_token)),
  on(
    SharedAuthActions.auth0ClientStateUpdated,
    (_, { auth0ClientState }): UserSession | null => auth0ClientState.idTokenClaims,
  ),
);

const withoutPersonalSlices = <S extends Slices>(state: S): S => ({
  ...(Object.fromEntries(Object.entries(state).filter(([slice]) => !isPersonalSlice(slice))) as S),
  layout: emptiedLayout(state.layout),
  app: state.sharedAuth.isSessionLost ? withoutMissedPage(state.app) : state.app,
});

/** The page on which a session has ended was the former user's wish. */
const withoutMissedPage = (app: CoreState): CoreState => ({
  ...app,
  redirectList: app.redirectList.filter(({ key }) => key !== RedirectKey.MISSED_PAGE),
});

/** The app logs out whoever was away for long, but still knows who it was. After a tap on "log out" it doesn't. */
const isExpiry = ({ rememberMe }: SharedAuthState, action: Action): boolean =>
  action.type === resetApp.type &&
  !(action as ReturnType<typeof resetApp>).isFullReset &&
  Boolean(rememberMe.email);

/** No page shows them before the next login. */
const withDrafts = <S extends object>(state: S, before: S): S =>
  Object.entries(DRAFTS).reduce((next, [name, field]) => {
    const slice = name as keyof S;
    const draft = (before[slice] as Partial<Record<string, unknown>> | undefined)?.[field];
    return draft ? { ...next, [slice]: { ...next[slice], [field]: draft } } : next;
  }, state);
