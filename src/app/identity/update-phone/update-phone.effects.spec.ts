import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { Actions } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { environment } from '@vylo/core/settings/environment';
import { go, notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { of } from 'rxjs';
import { TEXTS, loggedIn, setUpApp } from '../../../testing/app';
import { holdSecondTries } from '../../../testing/second-tries';
import { UpdatePhoneActions, UpdatePhoneApiActions } from '../public/update-phone.actions';
import { UpdatePhoneModule } from './update-phone.module';
import { selectEnroll, selectLogin } from './update-phone.store';

const { auth, common } = TEXTS;
const { messages } = auth.profile;
const step = (name: string) => go({ path: ['/auth/update-phone', name] });
const refusal = { status: 403, statusText: 'Forbidden' };
const sms = { id: 'sms|1', authenticator_type: 'oob', active: true };

function setUp() {
  const tellError = vi.fn();
  const ask = vi.fn(() => of(false));
  const { store } = setUpApp([
    provideRouter([
      { path: 'auth/update-phone', loadChildren: () => UpdatePhoneModule },
      { path: '**', children: [] },
    ]),
    importProvidersFrom(UpdatePhoneModule),
    { provide: ModalHelperService, useValue: { ask } },
    { provide: NotifyService, useValue: { notifyError: tellError } },
  ]);
  store.dispatch(loggedIn);
  const seen: Action[] = [];
  TestBed.inject(Actions).subscribe((action) => seen.push(action));
  const backend = TestBed.inject(HttpTestingController);
  return {
    store,
    seen,
    notifyError: tellError,
    ask,
    backend,
    request: (method: string, path: string) =>
      backend.expectOne({ method, url: `${environment.auth0.tenantUrl}${path}` }),
  };
}

describe('password before another phone number', () => {
  const mfa = { error: 'mfa_required', mfa_token: 'mfa' };

  it.each`
    answer                            | authenticators                 | error                                       | next
    ${{ error: 'too_many_attempts' }} | ${undefined}                   | ${auth.validate2FA.enter.codeIncorrect}     | ${undefined}
    ${undefined}                      | ${undefined}                   | ${'MFA error expected but response was OK'} | ${undefined}
    ${mfa}                            | ${'unreadable'}                | ${common.error.actionFailed}                | ${undefined}
    ${mfa}                            | ${[sms]}                       | ${undefined}                                | ${step('login-otp')}
    ${mfa}                            | ${[{ ...sms, active: false }]} | ${undefined}                                | ${step('update')}
  `('answered by $answer, then by $authenticators', ({ answer, authenticators, error, next }) => {
    const { store, seen, request } = setUp();
    store.dispatch(UpdatePhoneActions.loginForMfaAccess({ password: 'secret' }));
    request('POST', '/oauth/token').flush(answer ?? {}, answer ? refusal : undefined);
    if (authenticators === 'unreadable') request('GET', '/mfa/authenticators').flush(null, refusal);
    else if (authenticators) request('GET', '/mfa/authenticators').flush(authenticators);
    expect(store.selectSignal(selectLogin)()).toMatchObject({ error, loading: false });
    if (next) expect(seen.at(-1)).toEqual(next);
  });

  it.each([
    ['right with the address that the profile names', mfa, undefined],
    ['wrong with both addresses', { error: 'invalid_grant' }, auth.error.wrongPassword],
    ['neither right nor wrong without an answer', undefined, common.error.actionFailed],
  ])('is %s', (_what, answer, error) => {
    const { store, backend, request } = setUp();
    store.dispatch(UpdatePhoneActions.loginForMfaAccess({ password: 'secret' }));
    request('POST', '/oauth/token').flush({ error: 'invalid_grant' }, refusal);
    backend.expectOne(`${environment.apiUrl}profile/profiles`).flush({ email: 'new@vylo.example' });
    const second = request('POST', '/oauth/token');
    expect(second.request.body).toMatchObject({ username: 'new@vylo.example', password: 'secret' });
    if (answer) second.flush(answer, refusal);
    else second.error(new ProgressEvent('error'));
    expect(store.selectSignal(selectLogin)().error).toBe(error);
    expect(backend.match(({ url }) => url.endsWith('/mfa/authenticators'))).toHaveLength(
      answer === mfa ? 1 : 0,
    );
  });
});

describe('another phone number', () => {
  function setUpProved() {
    const app = setUp();
    app.store.dispatch(
      UpdatePhoneApiActions.loginForMfaAccessSuccess({ mfaToken: 'mfa', authenticatorId: 'sms|1' }),
    );
    app.store.dispatch(UpdatePhoneApiActions.loginForMfaAccessOtpVerifySuccess({ accessToken: 'access' }));
    const enter = (newPhoneNumber: string) =>
      app.store.dispatch(UpdatePhoneActions.updatePhoneDeleteExistingAuthenticator({ newPhoneNumber }));
    const deletion = () => app.request('DELETE', '/mfa/authenticators/sms%7C1');
    return { ...app, enter, deletion };
  }

  it.each([204, 404])('can be corrected after the old one went with %d', (status) => {
    const { seen, notifyError, backend, request, enter, deletion } = setUpProved();
    enter('+41790000000');
    deletion().flush(null, { status, statusText: 'Gone' });
    const invalid = { error: 'bad_gateway', error_description: 'The phone number is invalid.' };
    request('POST', '/mfa/associate').flush(invalid, { status: 502, statusText: 'Bad Gateway' });
    expect(notifyError).toHaveBeenCalledWith(auth.error.invalidPhoneNumber);

    enter('+41761234567');
    const enrolment = request('POST', '/mfa/associate');
    expect(enrolment.request.body).toMatchObject({ phone_number: '+41761234567' });
    enrolment.flush({ oob_code: 'oob' });
    expect(seen.at(-1)).toEqual(step('update-otp'));
    backend.verify();
  });

  it.each([
    ['is asked to finish once the old one is deleted', true, '/auth/update-phone/update'],
    ['may go while the old one is there', false, '/settings'],
  ])('whoever leaves %s', async (_what, isGone, url) => {
    const { store, enter, deletion, ask } = setUpProved();
    const harness = await RouterTestingHarness.create('/auth/update-phone/update');
    if (isGone) {
      enter('+41761234567');
      deletion().flush(null);
    }
    await harness.navigateByUrl('/settings').catch(() => undefined);
    expect(TestBed.inject(Router).url).toBe(url);
    expect(ask).toHaveBeenCalledTimes(isGone ? 1 : 0);

    store.dispatch(UpdatePhoneApiActions.updatePhoneOtpVerifySuccess());
    await harness.navigateByUrl('/settings');
    expect(TestBed.inject(Router).url).toBe('/settings');
  });

  it.each([
    ['comes to the profile once the line is back', 1, notifySuccess({ message: messages.phoneUpdated })],
    [
      'that the profile never hears of gets no calls, and says so',
      5,
      notifyError({ message: messages.phoneOnlyForLogin }),
    ],
  ])('%s', async (_what, failures, told) => {
    vi.useFakeTimers();
    const { store, seen, backend } = setUpProved();
    const saving = () => backend.expectOne(({ url }) => url.endsWith('/profile/update-phone'));
    store.dispatch(UpdatePhoneApiActions.updatePhoneOtpVerifySuccess());
    for (let failed = 0; failed < failures; failed++) {
      expect(seen).not.toContainEqual(told);
      saving().flush(null, { status: 503, statusText: 'Broken' });
      await vi.advanceTimersByTimeAsync(10_000);
    }
    if (failures === 1) saving().flush(null);
    expect(seen).toContainEqual(told);
    vi.useRealTimers();
  });

  it('begins anew with the password for who took too long to enter it', () => {
    const { store, seen, request, enter, deletion } = setUpProved();
    const expired = { error: 'expired_token', error_description: 'mfa_token is expired' };
    enter('+41761234567');
    deletion().flush(null, { status: 401, statusText: 'Unauthorized' });
    expect(seen).toContainEqual(step('login'));
    seen.length = 0;
    store.dispatch(UpdatePhoneActions.updatePhoneOtpEnroll());
    request('POST', '/mfa/associate').flush(expired, refusal);
    expect(seen).toContainEqual(step('login'));
  });

  const enrolled = { error: 'access_denied', error_description: 'User is already enrolled.' };
  const newCode = notifySuccess({ message: auth.updatePhone.codeReplaced });

  it.each([
    ['is there when only the answer to its code got lost', enrolled, UpdatePhoneActions.syncAuth0Phone()],
    ['gets a new code when the first one never arrived', undefined, newCode],
  ])('%s', (_what, refused, next) => {
    const { store, seen, request, enter, deletion } = setUpProved();
    const passTime = holdSecondTries();
    enter('+41761234567');
    deletion().flush(null);
    // Nobody has got a code yet: it is the old number.
    request('POST', '/mfa/associate').flush(enrolled, refusal);
    expect(seen).not.toContainEqual(UpdatePhoneActions.syncAuth0Phone());
    store.dispatch(UpdatePhoneActions.updatePhoneOtpEnroll());
    request('POST', '/mfa/associate').flush({ oob_code: 'oob' });
    store.dispatch(UpdatePhoneActions.updatePhoneOtpVerify({ otpCode: '123456' }));
    request('POST', '/oauth/token').error(new ProgressEvent('error'));
    passTime();
    request('POST', '/mfa/associate').flush(refused ?? { oob_code: 'newer' }, refused && refusal);
    expect(seen).toContainEqual(next);
  });

  it.each([
    ['whose code is right at the second try', undefined],
    ['for which the user has asked for a new code', UpdatePhoneActions.updatePhoneOtpEnroll()],
  ])('%s gets no other code', (_what, asked) => {
    const { store, backend, request, enter, deletion } = setUpProved();
    const passTime = holdSecondTries();
    enter('+41761234567');
    deletion().flush(null);
    request('POST', '/mfa/associate').flush({ oob_code: 'oob' });
    store.dispatch(UpdatePhoneActions.updatePhoneOtpVerify({ otpCode: '123456' }));
    request('POST', '/oauth/token').error(new ProgressEvent('error'));
    store.dispatch(asked ?? UpdatePhoneActions.updatePhoneOtpVerify({ otpCode: '123456' }));
    if (asked) request('POST', '/mfa/associate').flush({ oob_code: 'newer' });
    else request('POST', '/oauth/token').flush({ access_token: 'access' });
    passTime();
    backend.expectNone(({ url }) => url.endsWith('/mfa/associate'));
  });

  it('says so when the old one cannot be removed', () => {
    const { store, notifyError, backend, enter, deletion } = setUpProved();
    enter('+41761234567');
    deletion().flush({ error: 'server_error' }, { status: 500, statusText: 'Broken' });
    expect(notifyError).toHaveBeenCalledWith(common.error.actionFailed);
    expect(store.selectSignal(selectEnroll)().loading).toBe(false);
    backend.verify();
  });
});
