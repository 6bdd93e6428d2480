import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, EffectsModule } from '@ngrx/effects';
import { PLATFORM } from '@vylo/core/device/platform';
import { allStoresReady, appPaused, appResumedBeforeUnlock } from '@vylo/core/store/core.actions';
import { LockScreenActions } from '@vylo/identity/public/lock-screen.store';
import { LoginFasterActions } from '@vylo/identity/public/login-faster.store';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { setUpApp } from '../../../testing/app';
import { SessionCheckEffects } from './session-check.effects';

const MINUTE = 60_000;
const cold = 'starts the app';

describe('whoever comes back', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it.each`
    platform     | isLoggedIn | enabled  | away            | expected
    ${'ios'}     | ${true}    | ${true}  | ${cold}         | ${'App Locked'}
    ${'ios'}     | ${true}    | ${false} | ${cold}         | ${'Ready, User Session Expired'}
    ${'ios'}     | ${false}   | ${true}  | ${cold}         | ${'Ready'}
    ${'web'}     | ${true}    | ${true}  | ${cold}         | ${'App Locked'}
    ${'web'}     | ${true}    | ${false} | ${cold}         | ${'Ready'}
    ${'android'} | ${true}    | ${true}  | ${0.5 * MINUTE} | ${'Resumed'}
    ${'android'} | ${true}    | ${true}  | ${16 * MINUTE}  | ${'App Locked'}
    ${'android'} | ${true}    | ${true}  | ${-60 * MINUTE} | ${'App Locked'}
    ${'android'} | ${true}    | ${false} | ${0.5 * MINUTE} | ${'Resumed'}
    ${'android'} | ${true}    | ${false} | ${16 * MINUTE}  | ${'Resumed, User Session Expired'}
  `(
    'on $platform after $away, logged in: $isLoggedIn, by finger: $enabled, meets "$expected"',
    ({ platform, isLoggedIn, enabled, away, expected }) => {
      const { store } = setUpApp([
        { provide: PLATFORM, useValue: platform },
        importProvidersFrom(EffectsModule.forFeature([SessionCheckEffects])),
      ]);
      const idTokenClaims = isLoggedIn ? {} : null;
      const auth0ClientState = { idTokenClaims, user: null };
      store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }));
      store.dispatch(
        LoginFasterActions.biometricsFromCacheLoaded({ biometrics: { enabled, doNotAskAgain: false } }),
      );
      const isStart = away === cold;
      if (!isStart) {
        store.dispatch(appPaused());
        vi.setSystemTime(Date.now() + away);
      }
      const seen: string[] = [];
      TestBed.inject(Actions).subscribe(({ type }) => seen.push(type.replace(/^\[.*\] /, '')));
      store.dispatch(isStart ? allStoresReady() : appResumedBeforeUnlock());
      expect(seen.slice(1).join(', ')).toBe(expected);
    },
  );

  it('is not asked a second time while the lock screen shows', () => {
    const { store } = setUpApp([importProvidersFrom(EffectsModule.forFeature([SessionCheckEffects]))]);
    store.dispatch(LockScreenActions.appLocked({ unlockAction: appPaused() }));
    const seen = vi.fn();
    TestBed.inject(Actions).subscribe(seen);
    store.dispatch(appResumedBeforeUnlock());
    expect(seen).toHaveBeenCalledOnce();
  });
});
