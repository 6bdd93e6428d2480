import {
  createActionGroup,
  createFeature,
  createReducer,
  createSelector,
  emptyProps,
  on,
  props,
} from '@ngrx/store';
import { appCacheLoaded, resetApp } from '@vylo/core/store/core.actions';
import { EmailConfirmationActions } from '@vylo/onboarding/public/email-confirmation.actions';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { decodeJwt, toUserSession } from './auth-utils';
import { LockScreenActions } from './lock-screen.store';
import { LoginPageActions } from './login-page.actions';
import {
  type Auth0ClientState,
  CONNECTION_CLAIM,
  Connection,
  type IdentityUser,
  LOGIN_COUNT_CLAIM,
  type LoginMode,
  type LoginProblem,
  type LoginOptions,
  type RememberMe,
  type TokenResponse,
  type UserSession,
} from './session.types';

export const SharedAuthActions = {
  ...createActionGroup({
    source: 'Shared Auth',
    events: {
      'Start User Authentication': props<{ mode: LoginMode; options?: LoginOptions }>(),
      /** A login is complete: the profile is there. */
      'User Authenticated': emptyProps(),
      'User Authentication Failed': emptyProps(),
      'Auth0 Client State Loaded': props<{ auth0ClientState: Auth0ClientState }>(),
      'Auth0 Client State Updated': props<{ auth0ClientState: Auth0ClientState }>(),
      'Unknown Or Invalid Refresh Token Detected': emptyProps(),
      'Unknown Or Invalid Access Token Detected': emptyProps(),
      'User Session Expired': emptyProps(),
    },
  }),
  ...createActionGroup({
    source: 'Shared Auth API',
    events: {
      'Auth0 Login Succeeded': props<{ response: TokenResponse }>(),
      /** Without a problem when the user gave up. */
      'Auth0 Login Failed': (payload: { problem?: LoginProblem } = {}) => payload,
      'Send Email Confirmation Succeeded': emptyProps(),
      'Email Confirmation Succeeded': emptyProps(),
    },
  }),
};

/** How a request finds its session lost: the identity service refuses a new token, or the backend the one it has. */
export const SESSION_LOST = [
  SharedAuthActions.unknownOrInvalidRefreshTokenDetected,
  SharedAuthActions.unknownOrInvalidAccessTokenDetected,
] as const;

declare module '@vylo/core/store/cached-start-state' {
  interface CachedStartState {
    isPreviewMode: boolean;
    auth0ClientState: Auth0ClientState;
    rememberMe: RememberMe | null;
  }
}

export interface SharedAuthState {
  isPreviewMode: boolean;
  auth0User: IdentityUser | null | undefined;
  /** null: nobody is logged in; undefined: not known yet. */
  userSession: UserSession | null | undefined;
  rememberMe: RememberMe;
  isAuthenticating: boolean | undefined;
  /** The session ended without the user's doing, and nobody has logged in since. */
  isSessionLost: boolean;
}

const connectionOf = (session: UserSession | null | undefined) =>
  session?.[CONNECTION_CLAIM] as Connection | undefined;

/** Who a session belongs to, as far as the next login needs to know. */
export const identityOf = (session: UserSession | null | undefined): RememberMe => ({
  email: session?.email,
  connection: connectionOf(session),
});

export const isSameIdentity = (one: RememberMe, other: RememberMe): boolean =>
  one.email === other.email && one.connection === other.connection;

const initialState: SharedAuthState = {
  isPreviewMode: false,
  auth0User: undefined,
  userSession: undefined,
  rememberMe: {},
  isAuthenticating: undefined,
  isSessionLost: false,
};

const withVerifiedEmail = (state: SharedAuthState, email_verified: boolean): SharedAuthState =>
  state.userSession ? { ...state, userSession: { ...state.userSession, email_verified } } : state;

export const sharedAuthFeature = createFeature({
  name: 'sharedAuth',
  reducer: createReducer(
    initialState,
    on(
      appCacheLoaded,
      (state, { isPreviewMode, rememberMe, auth0ClientState, cachedUserData }): SharedAuthState => ({
        ...state,
        isPreviewMode,
        rememberMe: rememberMe ?? {},
        // A logout would have taken the user's data along.
        isSessionLost: !isPreviewMode && !auth0ClientState.idTokenClaims && Boolean(cachedUserData.userId),
      }),
    ),
    on(
      SharedAuthActions.auth0ClientStateLoaded,
      SharedAuthActions.auth0ClientStateUpdated,
      (state, { auth0ClientState }): SharedAuthState => ({
        ...state,
        auth0User: auth0ClientState.user,
        userSession: auth0ClientState.idTokenClaims,
      }),
    ),
    on(SharedAuthActions.auth0LoginSucceeded, (state, { response }): SharedAuthState => ({
      ...state,
      userSession: toUserSession(decodeJwt(response.id_token)),
      isPreviewMode: false,
      isSessionLost: false,
    })),
    on(
      EmailConfirmationActions.sendEmailConfirmationTriggered,
      ProfileActions.updateEmailSucceeded,
      (state): SharedAuthState => withVerifiedEmail(state, false),
    ),
    on(SharedAuthActions.emailConfirmationSucceeded, (state): SharedAuthState =>
      withVerifiedEmail(state, true),
    ),
    on(SharedAuthActions.startUserAuthentication, (state): SharedAuthState => ({
      ...state,
      isAuthenticating: true,
    })),
    on(
      SharedAuthActions.auth0LoginFailed,
      SharedAuthActions.userAuthenticationFailed,
      SharedAuthActions.userAuthenticated,
      LockScreenActions.unlockWithBiometricsSucceeded,
      (state): SharedAuthState => ({ ...state, isAuthenticating: false }),
    ),
    on(SharedAuthActions.userSessionExpired, ...SESSION_LOST, (state): SharedAuthState => ({
      ...state,
      userSession: undefined,
      isSessionLost: state.isSessionLost || Boolean(state.userSession),
      // Reported twice, a lost session has no name any more.
      rememberMe: state.userSession ? identityOf(state.userSession) : state.rememberMe,
    })),
    on(resetApp, (state, { isFullReset }): SharedAuthState => ({
      ...state,
      isPreviewMode: isFullReset,
      isSessionLost: false,
    })),
    on(
      LoginPageActions.logoutClicked,
      ProfileActions.deleteUserSuccess,
      ProfileActions.deleteUserPresumed,
      (): SharedAuthState => initialState,
    ),
  ),
});

export const {
  selectIsPreviewMode,
  selectAuth0User,
  selectUserSession,
  selectRememberMe,
  selectIsAuthenticating,
  selectIsSessionLost,
} = sharedAuthFeature;

export const selectIsPreviewUser = selectIsPreviewMode;
export const selectIsLoggedIn = createSelector(selectUserSession, (session) => Boolean(session));
/** Tells one account from another; undefined when nobody is logged in. */
export const selectAccountId = createSelector(selectUserSession, (session) =>
  session ? (session.sub ?? '') : undefined,
);
export const selectIsSocialLogin = createSelector(selectUserSession, (session) => {
  const connection = connectionOf(session);
  return connection === Connection.APPLE || connection === Connection.GOOGLE;
});
export const selectLoginCount = createSelector(
  selectUserSession,
  (session) => (session?.[LOGIN_COUNT_CLAIM] ?? 0) as number,
);
export const selectIsEmailVerified = createSelector(
  selectUserSession,
  (session) => session?.email_verified ?? false,
);
