import { createAction, createFeature, createReducer, createSelector, on, props } from '@ngrx/store';
import { appCacheLoaded } from '@vylo/core/store/core.actions';
import type { Auth0ClientState, IdentityUser, RememberMe, UserSession } from './session.types';

export const SharedAuthActions = {
  auth0ClientStateLoaded: createAction(
    '[Shared Auth] Auth0 Client State Loaded',
    props<{ auth0ClientState: Auth0ClientState }>(),
  ),
  unknownOrInvalidRefreshTokenDetected: createAction(
    '[Shared Auth] Unknown Or Invalid Refresh Token Detected',
  ),
  unknownOrInvalidAccessTokenDetected: createAction('[Shared Auth] Unknown Or Invalid Access Token Detected'),
};

export interface SharedAuthState {
  isPreviewMode: boolean;
  auth0User: IdentityUser | null | undefined;
  /** null: nobody is logged in; undefined: not known yet. */
  userSession: UserSession | null | undefined;
  rememberMe: RememberMe;
  isAuthenticating: boolean | undefined;
}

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
  ),
});

export const { selectIsPreviewMode, selectUserSession, selectRememberMe, selectIsAuthenticating } =
  sharedAuthFeature;
export const selectIsPreviewUser = selectIsPreviewMode;
export const selectIsLoggedIn = createSelector(selectUserSession, (session) => Boolean(session));
