import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EffectsModule } from '@ngrx/effects';
import { ProfileActions } from './public/profile.actions';
import { selectChangeEmail } from './public/profile.store';
import { TEXTS, setUpApp } from '../../testing/app';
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

it.each([
  ['invalid_grant', 403, TEXTS.auth.error.wrongPassword],
  ['mfa_required', 403, undefined],
  [undefined, 200, undefined],
  ['too_many_attempts', 429, TEXTS.common.error.actionFailed],
])('an address that counts is changed with the right password only (%s, %i)', (error, status, message) => {
  const email = 'anna@vylo.example';
  const { store } = setUpApp([importProvidersFrom(EffectsModule.forFeature([ChangeEmailEffects]))], {
    cachedUserData: { language: 'de', basicInsurance: null, email },
  });
  const backend = TestBed.inject(HttpTestingController);
  store.dispatch(ProfileActions.updateEmail({ email: 'new@vylo.example', password: 'secret' }));
  backend.expectNone({ method: 'PUT' });
  const check = backend.expectOne(({ url }) => url.endsWith('/oauth/token'));
  expect(check.request.body).toMatchObject({ username: email, password: 'secret' });
  check.flush({ error }, { status, statusText: 'x' });
  expect(backend.match({ method: 'PUT' })).toHaveLength(message ? 0 : 1);
  expect(store.selectSignal(selectChangeEmail)().error).toBe(message);
});
