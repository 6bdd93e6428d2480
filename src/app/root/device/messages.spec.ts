import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { routerNavigatedAction } from '@ngrx/router-store';
import type { Action } from '@ngrx/store';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { appPaused, appReady, appResumed, notifyError, resetApp } from '@vylo/core/store/core.actions';
import { LockScreenActions } from '@vylo/identity/public/lock-screen.store';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { setUpApp } from '../../../testing/app';
import { DeviceEffects } from './device.effects';

const message = 'Algifor – Bestellung übermittelt';
const navigated = routerNavigatedAction({ payload: {} as never });

it.each<[string, string, Action[], Action, boolean]>([
  ['is left', '/sos', [], navigated, true],
  ['is taken up again', '/page/home', [appPaused()], appResumed(), true],
  [
    'was unlocked by nobody',
    '/page/home',
    [appPaused()],
    LockScreenActions.sessionVerificationCancelled(),
    false,
  ],
  ['has lost its session', '/sos', [], SharedAuthActions.unknownOrInvalidRefreshTokenDetected(), false],
  ['forgets its user', '/page/home', [appPaused()], resetApp({ isFullReset: false }), false],
])('a message waits until the page %s', (_, url, before, then, isTold) => {
  const tell = vi.fn();
  const { store } = setUpApp([
    importProvidersFrom(EffectsModule.forFeature([DeviceEffects])),
    { provide: NotifyService, useValue: { notifyError: tell, endAll: vi.fn() } },
  ]);
  const place = vi.spyOn(TestBed.inject(Router), 'url', 'get').mockReturnValue(url);
  store.dispatch(appReady());
  for (const action of before) store.dispatch(action);
  store.dispatch(notifyError({ message }));
  expect(tell).not.toHaveBeenCalled();
  place.mockReturnValue('/auth/login');
  store.dispatch(then);
  store.dispatch(appResumed());
  store.dispatch(navigated);
  expect(tell).toHaveBeenCalledTimes(isTold ? 1 : 0);
});
