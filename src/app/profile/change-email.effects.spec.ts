import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EffectsModule } from '@ngrx/effects';
import { LoginPageActions } from '@vylo/identity/public/login-page.actions';
import { ProfileActions } from './public/profile.actions';
import { selectChangeEmail } from './public/profile.store';
import { TEXTS, loggedIn, setUpApp } from '../../testing/app';
import { ChangeEmailEffects } from './change-email.effects';

it.each([
  ['EMAIL_ALREADY_EXISTS', TEXTS.auth.error.emailAlreadyExists],
  ['INVALID_EMAIL_ADDRESS', TEXTS.common.form.error.email],
  [undefined, TEXTS.common.error.actionFailed],
])('a new e-mail address that is refused (%s) can be tried again', (code, message) => {
  const { store } = setUpApp([importProvidersFrom(EffectsModule.forFeature([ChangeEmailEffects]))]);
  const backend = TestBed.inject(HttpTestingController);
  const request = store.selectSignal(selectChangeEmail);
  const change = () => {
    store.dispatch(ProfileActions.updateEmail({ email: 'anna@vylo.example' }));
    return backend.expectOne({ method: 'PUT' });
  };
  change().flush({ code }, { status: 409, statusText: 'Refused' });
  expect(request()).toMatchObject({ loading: false, error: message });

  change().flush({});
  expect(request().success).toBe(true);
});

describe('an address that counts', () => {
  const email = 'anna@vylo.example';

  function setUp() {
    const { store } = setUpApp([importProvidersFrom(EffectsModule.forFeature([ChangeEmailEffects]))], {
      cachedUserData: { language: 'de', basicInsurance: null, email },
    });
    store.dispatch(loggedIn);
    const backend = TestBed.inject(HttpTestingController);
    store.dispatch(ProfileActions.updateEmail({ email: 'new@vylo.example', password: 'secret' }));
    return {
      store,
      backend,
      /** Answers whether this is the password of that address. */
      answer: (username: string, error?: string, status = 403) => {
        backend.expectNone({ method: 'PUT' });
        const check = backend.expectOne(({ url }) => url.endsWith('/oauth/token'));
        expect(check.request.body).toMatchObject({ username, password: 'secret' });
        check.flush({ error }, { status, statusText: 'x' });
      },
      error: () => store.selectSignal(selectChangeEmail)().error,
      saves: () => backend.match({ method: 'PUT' }).length,
    };
  }

  it.each([
    ['mfa_required', 403, undefined],
    [undefined, 200, undefined],
    ['too_many_attempts', 429, TEXTS.common.error.actionFailed],
  ])('is changed with the right password only (%s, %i)', (reason, status, message) => {
    const { answer, error, saves } = setUp();
    answer(email, reason, status);
    expect([error(), saves()]).toEqual([message, message ? 0 : 1]);
  });

  const { wrongPassword } = TEXTS.auth.error;
  const { actionFailed } = TEXTS.common.error;
  const present = 'changed@vylo.example';

  it.each`
    what                                                | profile                           | second             | message          | saved
    ${'counts with the address of the profile'}         | ${{ email: present }}             | ${'mfa_required'}  | ${undefined}     | ${1}
    ${'may be wrong there, too'}                        | ${{ email: present }}             | ${'invalid_grant'} | ${wrongPassword} | ${0}
    ${'is wrong when the app knows the address'}        | ${{ email: 'Anna@vylo.example' }} | ${undefined}       | ${wrongPassword} | ${0}
    ${'is not called wrong when the profile is silent'} | ${undefined}                      | ${undefined}       | ${actionFailed}  | ${0}
    ${'is not right because the backend says so'}       | ${{ error: 'mfa_required' }}      | ${undefined}       | ${actionFailed}  | ${0}
  `('may have changed elsewhere: a refused password $what', ({ profile, second, message, saved }) => {
    const { backend, answer, error, saves } = setUp();
    answer(email, 'invalid_grant');
    const asked = backend.expectOne({ method: 'GET' });
    if (profile?.email) asked.flush(profile);
    else if (profile) asked.flush(profile, { status: 403, statusText: 'x' });
    else asked.error(new ProgressEvent('error'));
    if (second) answer(present, second);
    expect([error(), saves()]).toEqual([message, saved]);
    backend.verify();
  });

  it.each(['invalid_grant', 'mfa_required'])(
    'stays when its owner has logged out before the answer (%s), whoever is there by then',
    (reason) => {
      const { store, backend } = setUp();
      const check = backend.expectOne(({ url }) => url.endsWith('/oauth/token'));
      store.dispatch(LoginPageActions.logoutClicked());
      store.dispatch(loggedIn);
      if (!check.cancelled) check.flush({ error: reason }, { status: 403, statusText: 'x' });
      backend.verify();
    },
  );
});
