import { GenericError, PopupCancelledError, PopupOpenError, PopupTimeoutError } from '@auth0/auth0-spa-js';
import { logger } from '@vylo/core/logger/logger';
import { AccountLinkingActions } from './account-linking.store';
import { IdentityError } from './identity-error';
import { LoginErrorCode, mapLoginError } from './login-errors';
import { SharedAuthActions } from './shared-auth.store';

const popup = {} as Window;
const gaveUp = SharedAuthActions.auth0LoginFailed({ problem: undefined });
const failed = SharedAuthActions.auth0LoginFailed({ problem: 'failed' });
const tookTooLong = SharedAuthActions.auth0LoginFailed({ problem: 'tookTooLong' });
const isBlocked = SharedAuthActions.auth0LoginFailed({ problem: 'windowBlocked' });
const keepsNothing = SharedAuthActions.auth0LoginFailed({ problem: 'storageBlocked' });
const clockIsWrong = SharedAuthActions.auth0LoginFailed({ problem: 'wrongClock' });
const refused = new DOMException('The operation is insecure.', 'SecurityError');
const tooOld =
  'Authentication Time (auth_time) claim in the ID token indicates that too much time has passed since the last end-user authentication. Current time (Fri Jan 01 2027) is after last auth at Thu Dec 31 2026';
const taken = 'MUST_USE_MAIN_IDENTITY:google-oauth2:anna@vylo.example';
const toGoogle = AccountLinkingActions.accountLinkingRequired({
  connection: 'google-oauth2',
  email: 'anna@vylo.example',
});

/** The errors are those that the installed client really throws. */
it.each`
  what                  | error                                                      | status                   | action          | logged
  ${'a closed browser'} | ${new Error(LoginErrorCode.NO_DEEPLINK_AFTER_CLOSE_ERROR)} | ${'cancelled'}           | ${gaveUp}       | ${''}
  ${'a closed window'}  | ${new IdentityError(new PopupCancelledError(popup))}       | ${'cancelled'}           | ${gaveUp}       | ${''}
  ${'too much time'}    | ${new IdentityError(new PopupTimeoutError(popup))}         | ${'deadline_exceeded'}   | ${tookTooLong}  | ${'info: Login failed: transaction expired'}
  ${'a forged answer'}  | ${new GenericError('state_mismatch', 'Invalid state')}     | ${'internal_error'}      | ${failed}       | ${"error: Login failed: invalid state 'state_mismatch'"}
  ${'a second way in'}  | ${new GenericError('access_denied', taken)}                | ${'failed_precondition'} | ${toGoogle}     | ${''}
  ${'a blocked window'} | ${new IdentityError(new PopupOpenError())}                 | ${'unknown_error'}       | ${isBlocked}    | ${'error: [Shared Auth API] Auth0 Login Failed'}
  ${'refused cookies'}  | ${new IdentityError(refused)}                              | ${'unknown_error'}       | ${keepsNothing} | ${'error: [Shared Auth API] Auth0 Login Failed'}
  ${'a wrong clock'}    | ${new IdentityError(new Error(tooOld))}                    | ${'unknown_error'}       | ${clockIsWrong} | ${'error: [Shared Auth API] Auth0 Login Failed'}
  ${'something else'}   | ${'no error at all'}                                       | ${'unknown_error'}       | ${failed}       | ${'error: [Shared Auth API] Auth0 Login Failed'}
`('a login that ends by $what is "$status"', ({ error, status, action, logged }) => {
  const log = vi.fn();
  vi.spyOn(logger, 'info').mockImplementation((message) => log(`info: ${message}`));
  vi.spyOn(logger, 'error').mockImplementation((message) => log(`error: ${message}`));
  expect(mapLoginError(error)).toEqual({ status, action });
  expect(log.mock.calls.flat().join()).toBe(logged);
  vi.restoreAllMocks();
});

it('nothing that is logged of the identity service carries a token', () => {
  const cause = Object.assign(new GenericError('mfa_required', 'One more factor'), { mfa_token: 'secret' });
  expect(JSON.stringify(Object.entries(new IdentityError(cause)))).not.toContain('secret');
});
