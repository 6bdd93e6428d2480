import { HttpErrorResponse } from '@angular/common/http';
import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { environment } from '@vylo/core/settings/environment';
import { ProfileActions } from '../public/profile.actions';
import { TEXTS, setUpApp } from '../../../testing/app';
import { mapAccountErrorMessage } from './account-error';
import { AuthChangePasswordComponent } from './auth-change-password.component';
import { LoginService } from '@vylo/identity/public/login.service';

const { auth, common } = TEXTS;

it.each([
  [{ code: 'EMAIL_ALREADY_EXISTS' }, auth.error.emailAlreadyExists],
  [{ code: 'INVALID_EMAIL_ADDRESS' }, common.form.error.email],
  [{ code: 'SOMETHING_ELSE' }, common.error.actionFailed],
  [null, common.error.actionFailed],
])('the refusal %o reads "%s"', (error, message) => {
  expect(mapAccountErrorMessage(new HttpErrorResponse({ error }), TEXTS)).toBe(message);
});

it('a checked code gives tokens and tells how long they last', () => {
  setUpApp();
  const result = vi.fn();
  TestBed.inject(LoginService).verifyOtpCode('123456', 'mfa', 'oob').subscribe(result);
  const { request, flush } = expectToken();
  expect(request.headers.get('authorization')).toBe('Bearer mfa');
  expect(request.body).toMatchObject({ binding_code: '123456', mfa_token: 'mfa', oob_code: 'oob' });
  const before = Date.now();
  flush({ access_token: 'access', id_token: 'id', expires_in: 600 });
  const [{ accessToken, accessExpiresAt }] = result.mock.lastCall ?? [];
  expect(accessToken).toBe('access');
  expect(accessExpiresAt - before).toBeCloseTo(600_000, -2);
});

it('nobody is sent to a mail that was not sent', async () => {
  const { store } = setUpApp();
  const fixture = TestBed.createComponent(AuthChangePasswordComponent);
  const shown = async () => {
    await fixture.whenStable();
    return (fixture.nativeElement as HTMLElement).textContent;
  };
  store.dispatch(ProfileActions.requestChangePassword());
  expect(await shown()).not.toContain(auth.messages.sentEmailConfirmation);
  store.dispatch(ProfileActions.changePasswordSuccess());
  expect(await shown()).toContain(auth.messages.sentEmailConfirmation);
  store.dispatch(ProfileActions.changePasswordFailed({ error: common.error.actionFailed }));
  expect(await shown()).not.toContain(auth.messages.sentEmailConfirmation);
  expect(await shown()).toContain(common.error.actionFailed);
});

function expectToken() {
  const call = TestBed.inject(HttpTestingController).expectOne(`${environment.auth0.tenantUrl}/oauth/token`);
  return { request: call.request, flush: (answer: object) => call.flush(answer) };
}
