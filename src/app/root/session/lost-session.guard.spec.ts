import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { ModalService } from '@vylo/core/modals/modal.service';
import { resetApp } from '@vylo/core/store/core.actions';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { setUpApp } from '../../../testing/app';
import { lostSessionGuard } from './lost-session.guard';

const idTokenClaims = { sub: '1', email: 'a@b.ch' };
const loggedIn = SharedAuthActions.auth0ClientStateLoaded({
  auth0ClientState: { idTokenClaims, user: null },
});
const lost = SharedAuthActions.unknownOrInvalidAccessTokenDetected();

it.each([
  { who: 'a user', before: [loggedIn], to: '/page/home', target: '/page/home' },
  { who: 'who lost the session', before: [loggedIn, lost], to: '/page/home', target: '/auth/login' },
  { who: 'who lost the session', before: [loggedIn, lost], to: '/sos?from=home', target: '/sos?from=home' },
  {
    who: 'who was away for long',
    before: [loggedIn, SharedAuthActions.userSessionExpired()],
    to: '/page/home',
    target: '/auth/login',
  },
  { who: 'who had none to lose', before: [lost], to: '/page/home', target: '/page/home' },
  {
    who: 'who began anew',
    before: [loggedIn, lost, resetApp({ isFullReset: true })],
    to: '/page/home',
    target: '/page/home',
  },
])('$who gets from $to to $target', async ({ before, to, target }) => {
  const { store } = setUpApp([
    provideRouter([
      { path: '', canActivateChild: [lostSessionGuard], children: [{ path: '**', children: [] }] },
    ]),
  ]);
  before.forEach((action) => store.dispatch(action));
  const forgetWaiting = vi.spyOn(TestBed.inject(ModalService), 'closeForSessionEnd');
  const router = TestBed.inject(Router);
  await router.navigateByUrl(to);
  expect(router.url).toBe(target);
  expect(forgetWaiting).toHaveBeenCalledTimes(target === to ? 0 : 1);
});
