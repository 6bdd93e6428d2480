import type { Action } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { SpanStatus } from '@vylo/core/logger/tracing-spans';
import { AccountLinkingActions } from './account-linking.store';
import type { LoginProblem } from './session.types';
import { SharedAuthActions } from './shared-auth.store';

/** Messages of errors that end a login. All but the first are those of the identity client and the browser. */
export const LoginErrorCode = {
  NO_DEEPLINK_AFTER_CLOSE_ERROR: 'The browser was closed before the login',
  POPUP_CLOSED_ERROR: 'Popup closed',
  TRANSACTION_EXPIRED_ERROR: 'Timeout',
  INVALID_STATE_ERROR: 'Invalid state',
  GIVEN_UP_ERROR: 'The user does not wait for the login any more',
} as const;

/** The identity client's code for a window that the browser did not open. */
const WINDOW_BLOCKED = 'popup_open';

/** How browsers that refuse all cookies answer whoever wants to store anything. */
const STORAGE_BLOCKED = 'SecurityError';

/** What the identity client says of fresh tokens that are too old, or not valid yet, by the clock of the device. */
const BY_THIS_CLOCK = /\bcurrent time \(/i;

const MUST_USE_MAIN_IDENTITY = 'MUST_USE_MAIN_IDENTITY';

interface LoginOutcome {
  status: SpanStatus;
  action: Action;
}

/** What a failed login means for the app. */
export function mapLoginError(error: unknown): LoginOutcome {
  const failed = (problem?: LoginProblem) => SharedAuthActions.auth0LoginFailed({ problem });
  const { message = '', error: code } = error instanceof Error ? (error as Error & { error?: string }) : {};
  if (message.startsWith(MUST_USE_MAIN_IDENTITY))
    return { status: SpanStatus.FAILED_PRECONDITION, action: toAccountLinking(message) };
  switch (message) {
    case LoginErrorCode.NO_DEEPLINK_AFTER_CLOSE_ERROR:
    case LoginErrorCode.POPUP_CLOSED_ERROR:
    case LoginErrorCode.GIVEN_UP_ERROR:
      return { status: SpanStatus.CANCELLED, action: failed() };
    case LoginErrorCode.TRANSACTION_EXPIRED_ERROR:
      logger.info('Login failed: transaction expired');
      return { status: SpanStatus.DEADLINE_EXCEEDED, action: failed('tookTooLong') };
    case LoginErrorCode.INVALID_STATE_ERROR:
      logger.error(`Login failed: invalid state '${code}'`, error);
      return { status: SpanStatus.INTERNAL_ERROR, action: failed('failed') };
    default:
      logger.error(SharedAuthActions.auth0LoginFailed.type, error);
      return { status: SpanStatus.UNKNOWN_ERROR, action: failed(problemOf(message, code)) };
  }
}

function problemOf(message: string, code: string | undefined): LoginProblem {
  if (code === WINDOW_BLOCKED) return 'windowBlocked';
  if (code === STORAGE_BLOCKED) return 'storageBlocked';
  return BY_THIS_CLOCK.test(message) ? 'wrongClock' : 'failed';
}

/** The message goes on with the way that works and the address of the account. */
function toAccountLinking(message: string): Action {
  const [, connection = '', email = ''] = message.split(':');
  logger.addBreadcrumb({ category: 'auth', level: 'info', message: 'blocked secondary account' });
  return AccountLinkingActions.accountLinkingRequired({ connection, email });
}
