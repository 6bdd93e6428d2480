import { createAction, createFeature, createReducer, createSelector, on, props } from '@ngrx/store';
import { appCacheLoaded } from '@vylo/core/store/core.actions';
import { decodeJwt } from './auth-utils';
import {
  type Auth0ClientState,
  CONNECTION_CLAIM,
  type IdentityUser,
  type RememberMe,
  type UserSession,
} from './session.types';

/** The identity service's answer to a login. */
export interface TokenResponse {
  id_token: string;
  access_token: string;
}

export const SharedAuthActions = {
  auth0LoginSucceeded: createAction(
    '[Shared Auth API] Auth0 Login Succeeded',
    props<{ response: TokenResponse }>(),
  ),
  /** A login is complete: the profile is there. */
  userAuthenticated: createAction('[Shared Auth] User Authenticated'),
  auth0ClientStateLoaded: createAction(
    '[Shared Auth] Auth0 Client State Loaded',
    props<{ auth0ClientState: Auth0ClientState }>(),
  ),
  unknownOrInvalidRefreshTokenDetected: createAction(
    '[Shared Auth] Unknown Or Invalid Refresh Token Detected',
  ),
  unknownOrInvalidAccessTokenDetected: createAction('[Shared Auth] Unknown Or Invalid Access Token Detected'),
  userSessionExpired: createAction('[Shared Auth] User Session Expired'),
};

export interface SharedAuthState {
  isPreviewMode: boolean;
  auth0User: IdentityUser | null | undefined;
  /** null: nobody is logged in; undefined: not known yet. */
  userSession: UserSession | null | undefined;
  rememberMe: RememberMe;
  isAuthenticating: boolean | undefined;
}

/** Who a session belongs to, as far as the next login needs to know. */
export const identityOf = (session: UserSession | null | undefined): RememberMe => ({
  email: session?.email,
  connection: session?.[CONNECTION_CLAIM],
});

const initialState: SharedAuthState = {
  isPreviewMode: false,
  auth0User: undefined,
  userSession: undefined,
  rememberMe: {},
  isAuthenticating: undefined,
};

export const sharedAuthFeature = createFeature({
  name: 'sharedAuth',
  reducer: createReducer(
    initialState,
    on(appCacheLoaded, (state, { isPreviewMode, rememberMe }): SharedAuthState => ({
      ...state,
      isPreviewMode,
      rememberMe: rememberMe ?? {},
    })),
    on(SharedAuthActions.auth0ClientStateLoaded, (state, { auth0ClientState }): SharedAuthState => ({
      ...state,
      auth0User: auth0ClientState.user,
      userSession: auth0ClientState.idTokenClaims,
    })),
    on(SharedAuthActions.auth0LoginSucceeded, (state, { response }): SharedAuthState => ({
      ...state,
      userSession: decodeJwt(response.id_token),
      isPreviewMode: false,
    })),
    on(
      SharedAuthActions.userSessionExpired,
      SharedAuthActions.unknownOrInvalidRefreshTokenDetected,
      SharedAuthActions.unknownOrInvalidAccessTokenDetected,
      (state): SharedAuthState => ({
        ...state,
        userSession: undefined,
        rememberMe: identityOf(state.userSession),
      }),
    ),
  ),
});

export const { selectIsPreviewMode, selectUserSession, selectRememberMe, selectIsAuthenticating } =
  sharedAuthFeature;
export const selectIsPreviewUser = selectIsPreviewMode;
export const selectIsLoggedIn = createSelector(selectUserSession, (session) => Boolean(session));
export const selectIsEmailVerified = createSelector(
  selectUserSession,
  (session) => session?.email_verified === true,
);
