import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { routerNavigatedAction } from '@ngrx/router-store';
import type { Action } from '@ngrx/store';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { appPaused, appReady, appResumed, notifyError, resetApp } from '@vylo/core/store/core.actions';
import { LoginPageActions } from '@vylo/identity/public/login-page.actions';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { loggedIn, setUpApp } from '../../../testing/app';
import { DeviceEffects } from './device.effects';

const message = 'Algifor – Bestellung übermittelt';
const navigated = routerNavigatedAction({ payload: {} as never });

function setUp(url: string) {
  const [endAll, tell] = [vi.fn(), vi.fn()];
  const { store } = setUpApp([
    importProvidersFrom(EffectsModule.forFeature([DeviceEffects])),
    { provide: NotifyService, useValue: { notifyError: tell, endAll } },
  ]);
  const place = vi.spyOn(TestBed.inject(Router), 'url', 'get').mockReturnValue(url);
  store.dispatch(loggedIn);
  store.dispatch(appReady());
  return { endAll, place, store, tell };
}

const lost = SharedAuthActions.unknownOrInvalidRefreshTokenDetected();

it.each<[string, string, Action[], Action[], boolean]>([
  ['is left', '/sos', [], [navigated], true],
  ['is taken up again', '/page/home', [appPaused()], [appResumed()], true],
  ['was unlocked by nobody', '/page/home', [appPaused()], [LoginPageActions.logoutClicked()], false],
  ['has lost its session', '/sos', [], [lost], false],
  ['loses its session on return', '/page/home', [appPaused()], [appResumed(), lost], false],
])('a message waits until the page %s', async (_, url, before, then, isTold) => {
  const { place, store, tell } = setUp(url);
  for (const action of before) store.dispatch(action);
  store.dispatch(notifyError({ message }));
  expect(tell).not.toHaveBeenCalled();
  place.mockReturnValue('/auth/login');
  for (const action of [...then, appResumed(), navigated]) store.dispatch(action);
  await Promise.resolve();
  expect(tell).toHaveBeenCalledTimes(isTold ? 1 : 0);
});

it('a message waits for who is in another tab', async () => {
  const { store, tell } = setUp('/page/home');
  const isHidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  store.dispatch(notifyError({ message }));
  expect(tell).not.toHaveBeenCalled();
  isHidden.mockReturnValue(false);
  document.dispatchEvent(new Event('visibilitychange'));
  await Promise.resolve();
  expect(tell).toHaveBeenCalledOnce();
});

it('what is said about the end of a session outlives all that follows', async () => {
  const { endAll, store, tell } = setUp('/page/home');
  store.dispatch(appPaused());
  store.dispatch(SharedAuthActions.userSessionExpired());
  expect(endAll).toHaveBeenCalledOnce();
  store.dispatch(notifyError({ message: 'Rufen Sie sofort 144 an!' }));
  // Requests that begin now find no session.
  for (const action of [resetApp({ isFullReset: false }), lost, appResumed()]) store.dispatch(action);
  await Promise.resolve();
  expect(endAll).toHaveBeenCalledOnce();
  expect(tell).toHaveBeenCalledOnce();
});
