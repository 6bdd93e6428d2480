import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, EffectsModule } from '@ngrx/effects';
import { logger } from '@vylo/core/logger/logger';
import { ModalService } from '@vylo/core/modals/modal.service';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { appResumed } from '@vylo/core/store/core.actions';
import { IdentityError } from '@vylo/identity/public/identity-error';
import {
  LockScreenActions,
  selectLocked,
  selectUnlockRequestState,
} from '@vylo/identity/public/lock-screen.store';
import { LoginPageActions } from '@vylo/identity/public/login-page.actions';
import { LoginFasterActions } from '@vylo/identity/public/login-faster.store';
import { SharedAuthService } from '@vylo/identity/public/shared-auth.service';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { EMPTY, NEVER, type Observable, firstValueFrom, of, throwError } from 'rxjs';
import { TEXTS, setUpApp } from '../../../testing/app';
import { LoginFasterEffects } from '../login-faster/login-faster.effects';
import { BiometricService } from './biometric.service';
import { LockScreenEffects } from './lock-screen.effects';
import { LockScreenService } from './lock-screen.service';

const { offline } = TEXTS.auth.loginFaster;
const tokens = { id_token: 'id', access_token: 'access' };
const fails = (error: unknown) => throwError(() => error);

function setUp() {
  const phone = {
    showLockScreen: vi.fn(() => NEVER),
    hideLockScreen: vi.fn(() => Promise.resolve()),
    verifyIdentity: vi.fn(() => of(undefined)),
    getAccessTokenSilently: vi.fn(() => of(tokens)),
    notifyError: vi.fn(),
  };
  const { store } = setUpApp([
    importProvidersFrom(EffectsModule.forFeature([LockScreenEffects, LoginFasterEffects])),
    ...[BiometricService, LockScreenService, NotifyService, SharedAuthService].map((provide) => ({
      provide,
      useValue: phone,
    })),
  ]);
  const seen: string[] = [];
  TestBed.inject(Actions).subscribe(({ type }) => seen.push(type));
  const isLocked = store.selectSignal(selectLocked);
  const check = store.selectSignal(selectUnlockRequestState);
  return { phone, store, seen, isLocked, check };
}

it.each`
  who                                          | finger               | session                                                 | isUnlocked | isLoggedOut | says
  ${'the user'}                                | ${of(undefined)}     | ${of(tokens)}                                           | ${true}    | ${false}    | ${[]}
  ${'a stranger'}                              | ${fails('no match')} | ${of(tokens)}                                           | ${false}   | ${false}    | ${[]}
  ${'the user without a connection'}           | ${of(undefined)}     | ${fails(new TypeError('Failed to fetch'))}              | ${false}   | ${false}    | ${[offline]}
  ${'the user, whose session ended meanwhile'} | ${of(undefined)}     | ${fails(new IdentityError({ error: 'invalid_grant' }))} | ${true}    | ${true}     | ${[]}
`('$who at the lock screen', async ({ finger, session, isUnlocked, isLoggedOut, says }) => {
  const { phone, store, seen, isLocked, check } = setUp();
  phone.verifyIdentity.mockReturnValue(finger);
  phone.getAccessTokenSilently.mockReturnValue(session);
  store.dispatch(LockScreenActions.appLocked({ unlockAction: appResumed() }));
  store.dispatch(LockScreenActions.lockScreenEntered());
  await vi.waitFor(() => expect(check().loading).toBe(false));
  expect(isLocked()).toBe(!isUnlocked);
  expect(seen.includes(appResumed.type)).toBe(isUnlocked);
  expect(seen.includes(SharedAuthActions.userSessionExpired.type)).toBe(isLoggedOut);
  expect(phone.notifyError.mock.calls.map(([text]) => text as string)).toEqual(says);
});

it('a stranger cannot change how the app is unlocked', () => {
  vi.spyOn(logger, 'error').mockReturnValue();
  const { phone, store, seen } = setUp();
  phone.verifyIdentity.mockReturnValue(fails('no match'));
  store.dispatch(LoginFasterActions.enableBiometricsClicked());
  store.dispatch(LoginFasterActions.disableBiometricsClicked());
  expect(seen).toContain(LoginFasterActions.enableBiometricsFailed.type);
  expect(seen).toContain(LoginFasterActions.disableBiometricsFailed.type);
});

it('a lock screen that never comes up does not keep the app locked: the user logs in', async () => {
  vi.spyOn(logger, 'error').mockReturnValue();
  const { phone, store, seen, isLocked } = setUp();
  phone.showLockScreen.mockReturnValue(EMPTY);
  store.dispatch(LockScreenActions.appLocked({ unlockAction: appResumed() }));
  await vi.waitFor(() => expect(isLocked()).toBe(false));
  expect(seen).toEqual(expect.arrayContaining([LoginPageActions.logoutClicked.type, appResumed.type]));
});

it('a lock screen closes for an unlocked app, whatever else closes modals', async () => {
  type Closing = (...reason: unknown[]) => Promise<boolean>;
  const openForResult = vi.fn<(options: { canDismiss: Closing }) => Observable<object>>(() => of({}));
  const modals = { openForResult, dismiss: vi.fn<Closing>() };
  setUpApp([{ provide: ModalService, useValue: modals }]);
  const lockScreen = TestBed.inject(LockScreenService);
  await firstValueFrom(lockScreen.showLockScreen());
  await lockScreen.hideLockScreen();
  const canDismiss = openForResult.mock.lastCall?.[0].canDismiss;
  const [, ...unlocked] = modals.dismiss.mock.lastCall ?? [];
  expect(await canDismiss?.(...unlocked)).toBe(true);
  expect(await canDismiss?.(undefined, 'backdrop')).toBe(false);
});
