import type { Action } from '@ngrx/store';
import { environment } from '@vylo/core/settings/environment';
import { allStoresReady, appReady, appResumed, appResumedBeforeUnlock } from '@vylo/core/store/core.actions';
import type { UserSession } from './session.types';

/** The claims that a token carries. */
export function decodeJwt(token: string): UserSession {
  const payload = (token.split('.')[1] ?? '').replace(/-/g, '+').replace(/_/g, '/');
  const bytes = Uint8Array.from(atob(payload), (character) => character.charCodeAt(0));
  return JSON.parse(new TextDecoder().decode(bytes)) as UserSession;
}

/** Some rules of the identity service write truth values as text. */
export const isTrue = (claim: unknown): boolean => claim === true || claim === 'true';

/** Claims as the app keeps them: a copy, without the token that they came in. */
export function toUserSession(claims: UserSession): UserSession {
  const session: UserSession = { ...claims, email_verified: isTrue(claims.email_verified) };
  delete session['__raw'];
  return session;
}

/**
 * Whether the app lay in the background for so long that the session has to be verified again. A clock that was fast
 * and is put right counts, too.
 */
export const isVerificationTimeoutExpired = (inactiveSince: number): boolean =>
  Math.abs(Date.now() - inactiveSince) > environment.verificationTimeout * 60_000;

/** What a start or a return to the app ends in, once the app is unlocked. */
export function toResumeAction({ type }: Action): Action {
  if (type === allStoresReady.type) return appReady();
  if (type === appResumedBeforeUnlock.type) return appResumed();
  throw new Error(`Unsupported action type: ${type}`);
}
