import { environment } from '@vylo/core/settings/environment';

/** Claims that only this app's identity service issues. */
const { claimNamespace } = environment.auth0;
export const CONNECTION_CLAIM = `${claimNamespace}/connection`;
export const LOGIN_COUNT_CLAIM = `${claimNamespace}/loginCount`;

/** The ways in that an account can have. */
export const Connection = {
  PASSWORD: 'Username-Password-Authentication',
  APPLE: 'apple',
  GOOGLE: 'google-oauth2',
} as const;
export type Connection = (typeof Connection)[keyof typeof Connection];

export type LoginMode = 'login' | 'signup';

/** Why a login failed, as far as the user has to know. */
export type LoginProblem = 'windowBlocked' | 'storageBlocked' | 'wrongClock' | 'tookTooLong' | 'failed';

/** What a login asks of the identity service beyond the usual. */
export interface LoginOptions {
  /** The terms that a new user accepts by signing up. */
  termsAcceptVersion?: string;
  /** Parameters that come last and replace others of the same name. */
  overrideParams?: Record<string, string | number | undefined>;
}

/** The identity service's answer to a login. */
export interface TokenResponse {
  id_token: string;
  access_token: string;
}

/** The claims of the ID token. */
export interface UserSession {
  /** The account. It stays the same when the address changes. */
  sub?: string;
  email?: string;
  email_verified?: boolean;
  [claim: string]: unknown;
}

export interface IdentityUser {
  sub?: string;
  name?: string;
  email?: string;
  [field: string]: unknown;
}

export interface Auth0ClientState {
  idTokenClaims: UserSession | null;
  user: IdentityUser | null;
}

/** Who was logged in last, offered at the next login. */
export interface RememberMe {
  email?: string;
  connection?: string;
}

/** A guest account of earlier versions. */
export interface GuestSession {
  userId: string;
  isGuest: true;
  guestUsername: string;
  guestPassword: string;
}
