import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { Actions, EffectsModule, ofType } from '@ngrx/effects';
import { logger } from '@vylo/core/logger/logger';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { resetApp } from '@vylo/core/store/core.actions';
import { LoginPageActions } from '@vylo/identity/public/login-page.actions';
import { SharedAuthService } from '@vylo/identity/public/shared-auth.service';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { of, throwError } from 'rxjs';
import { TEXTS, setUpApp } from '../../../testing/app';
import { LoginEffects } from './login.effects';

const { loginProblem } = TEXTS.auth;

function setUp(logout = vi.fn(() => of(undefined))) {
  const notify = { notifySuccess: vi.fn(), notifyError: vi.fn() };
  const { store } = setUpApp([
    importProvidersFrom(EffectsModule.forFeature([LoginEffects])),
    { provide: NotifyService, useValue: notify },
    { provide: SharedAuthService, useValue: { logout } },
  ]);
  const resets: unknown[] = [];
  TestBed.inject(Actions)
    .pipe(ofType(resetApp))
    .subscribe(({ isFullReset, forwardTo }) => resets.push({ isFullReset, forwardTo }));
  return { store, logout, notify, resets };
}

it.each([
  ['a logout', LoginPageActions.logoutClicked(), true],
  ['a session that rested for too long', SharedAuthActions.userSessionExpired(), true],
  ['a logout that the identity client refuses', LoginPageActions.logoutClicked(), false],
])('%s ends the session, wipes what was the user’s, and leads to the login page', (_what, action, isDone) => {
  vi.spyOn(logger, 'error').mockReturnValue();
  const { store, logout, resets } = setUp();
  if (!isDone) logout.mockReturnValue(throwError(() => new Error('No')));
  store.dispatch(action);
  expect(logout).toHaveBeenCalledOnce();
  expect(resets).toEqual([{ isFullReset: false, forwardTo: { path: ['auth/login'] } }]);
});

it('a session that rested for too long leads nobody away from the emergency numbers', () => {
  const { store, logout, resets } = setUp();
  vi.spyOn(TestBed.inject(Router), 'url', 'get').mockReturnValue('/sos');
  store.dispatch(SharedAuthActions.userSessionExpired());
  expect(logout).toHaveBeenCalledOnce();
  expect(resets).toEqual([]);
});

it.each([
  ['was given up', SharedAuthActions.auth0LoginFailed(), undefined],
  [
    'got no window',
    SharedAuthActions.auth0LoginFailed({ problem: 'windowBlocked' }),
    loginProblem.windowBlocked,
  ],
  ['found no profile', SharedAuthActions.userAuthenticationFailed(), loginProblem.profileNotLoaded],
])('a login that %s says so only if it is news to the user', (_what, action, message) => {
  const { store, notify } = setUp();
  store.dispatch(action);
  expect(notify.notifyError.mock.calls.map(([text]) => text as string)).toEqual(message ? [message] : []);
});
