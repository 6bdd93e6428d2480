import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, EffectsModule, ofType } from '@ngrx/effects';
import { SnowPlowService } from '@vylo/analytics/public/snow-plow.service';
import { AppFilesService } from '@vylo/core/device/app-files.service';
import { logger } from '@vylo/core/logger/logger';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { SECURE_STORAGE } from '@vylo/core/storage/secure-storage';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { appCacheLoaded, goAsRoot, resetApp } from '@vylo/core/store/core.actions';
import { AuthService } from '@vylo/identity/public/auth.service';
import { LoginFasterActions, selectIsBiometricsEnabled } from '@vylo/identity/public/login-faster.store';
import { LoginPageActions } from '@vylo/identity/public/login-page.actions';
import type { UserSession } from '@vylo/identity/public/session.types';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { TranslationService } from '@vylo/core/texts/translation.service';
import { firstValueFrom, of } from 'rxjs';
import { TEXTS, memoryStorage, setUpApp } from '../../../testing/app';
import { FilesEffects } from '../device/files.effects';
import { ResetEffects } from './reset.effects';

const PROVIDERS = [
  { provide: TranslationService, useValue: { load: () => of(TEXTS) } },
  importProvidersFrom(EffectsModule.forFeature([ResetEffects])),
];

const kept = {
  'app-already-opened': 'true',
  'app-date-closed-update-modal': '1770000000',
  'feature-toggle': '{"a":true}',
  'tracking-opt-in': 'false',
};

describe('reset', () => {
  it.each([
    {
      what: 'a logout keeps what helps at the next login',
      isFullReset: false,
      left: {
        ...kept,
        'preview-mode': 'false',
        'remember-me': '{"email":"a@b.ch"}',
        'biometric-login': '{"enabled":false,"doNotAskAgain":true}',
      },
    },
    {
      what: 'a full reset keeps nothing of the user',
      isFullReset: true,
      left: { ...kept, 'preview-mode': 'true' },
    },
  ])('$what', async ({ isFullReset, left }) => {
    localStorage.clear();
    const { store } = setUpApp(PROVIDERS);
    const storage = TestBed.inject(StorageService);
    for (const key of Object.values(StorageKey)) await storage.set(key, 'personal');
    await storage.set(StorageKey.APP_ALREADY_OPENED, true);
    await storage.set(StorageKey.APP_DATE_CLOSED_UPDATE_MODAL, 1_770_000_000);
    await storage.setJSON(StorageKey.FEATURE_TOGGLE, { a: true });
    await storage.setJSON(StorageKey.REMEMBER_ME, { email: 'a@b.ch' });
    await storage.setJSON(StorageKey.BIOMETRIC_LOGIN, { enabled: true, doNotAskAgain: true });
    await storage.setSecure(StorageKey.USER_DATA, 'personal');

    const left$ = firstValueFrom(TestBed.inject(Actions).pipe(ofType(goAsRoot)));
    store.dispatch(resetApp({ isFullReset, forwardTo: { path: ['auth/login'] } }));
    expect((await left$).path).toEqual(['auth/login']);

    const stored = Object.entries(localStorage).map(([key, value]) => [
      key.replace('CapacitorStorage.', ''),
      value,
    ]);
    expect(Object.fromEntries(stored)).toEqual(left);
    expect(await storage.getSecure(StorageKey.USER_DATA)).toBeNull();
  });

  it('leads on when the browser lets the app touch nothing at all', async () => {
    const { store } = setUpApp([...PROVIDERS]);
    const storage = TestBed.inject(StorageService);
    vi.spyOn(logger, 'error').mockReturnValue();
    for (const name of ['clear', 'removePlain', 'set', 'setJSON'] as const)
      vi.spyOn(storage, name).mockRejectedValue(new Error('Access denied'));
    const left$ = firstValueFrom(TestBed.inject(Actions).pipe(ofType(goAsRoot)));
    store.dispatch(resetApp({ isFullReset: true, forwardTo: { path: ['/onboarding/hello'] } }));
    expect(await left$).toMatchObject({ path: ['/onboarding/hello'] });
  });

  it('what a dead storage keeps through a logout is gone at the next start', async () => {
    localStorage.clear();
    const secrets = memoryStorage();
    const { store } = setUpApp([...PROVIDERS, { provide: SECURE_STORAGE, useValue: secrets }]);
    const storage = TestBed.inject(StorageService);
    await storage.set(StorageKey.APP_ALREADY_OPENED, true);
    await storage.setSecure('token', 'of the user');
    vi.spyOn(logger, 'error').mockReturnValue();
    const death = vi.spyOn(secrets, 'clear').mockRejectedValue(new Error('Connection lost'));
    const left$ = firstValueFrom(TestBed.inject(Actions).pipe(ofType(goAsRoot)));
    store.dispatch(resetApp({ isFullReset: false, forwardTo: { path: ['auth/login'] } }));
    await left$;
    death.mockRestore();
    await firstValueFrom(storage.clearOnFirstAppOpen());
    expect(await storage.getSecure('token')).toBeNull();
  });

  it.each([
    ['ended', null, [TEXTS.auth.messages.logoutSuccess]],
    ['outlasted it', { email: 'a@b.ch' }, [TEXTS.auth.messages.logoutFailed]],
  ])('after a logout it says whether the session has %s', async (_, idTokenClaims, messages) => {
    const { store } = setUpApp(PROVIDERS);
    vi.spyOn(TestBed.inject(AuthService), 'init').mockResolvedValue({ idTokenClaims, user: null });
    const said: string[] = [];
    const say = (message: string) => Promise.resolve(void said.push(message));
    vi.spyOn(TestBed.inject(NotifyService), 'notifySuccess').mockImplementation(say);
    vi.spyOn(TestBed.inject(NotifyService), 'notifyError').mockImplementation(say);
    store.dispatch(resetApp({ isFullReset: false }));
    await vi.waitFor(() => expect(said).toEqual(messages));
  });

  it.each([
    ['a long pause', SharedAuthActions.userSessionExpired(), 0],
    ['a tap on "log out"', LoginPageActions.logoutClicked(), 1],
  ])('after %s "logged out" covers what has just been said, or not', async (_, action, times) => {
    const { store } = setUpApp(PROVIDERS);
    const notify = TestBed.inject(NotifyService);
    const auth0ClientState = { idTokenClaims: { email: 'a@b.ch' }, user: null };
    store.dispatch(SharedAuthActions.auth0ClientStateUpdated({ auth0ClientState }));
    store.dispatch(action);
    await notify.notifyError('Rufen Sie sofort 144 an!');
    const say = vi.spyOn(notify, 'notifySuccess').mockResolvedValue();
    const isStarted = firstValueFrom(TestBed.inject(Actions).pipe(ofType(appCacheLoaded)));
    store.dispatch(resetApp({ isFullReset: false }));
    await isStarted;
    expect(say).toHaveBeenCalledTimes(times);
    document.querySelector('ion-toast')?.remove();
  });

  it.each([
    { who: 'the same user', email: 'a@b.ch', isTheirs: true },
    { who: 'somebody else', email: 'c@d.ch', isTheirs: false },
  ])('after a lost session $who finds what is theirs', async ({ email, isTheirs }) => {
    localStorage.clear();
    const { store } = setUpApp(PROVIDERS);
    const storage = TestBed.inject(StorageService);
    const biometrics = { enabled: true, doNotAskAgain: true };
    await storage.setJSON(StorageKey.BIOMETRIC_LOGIN, biometrics);
    await storage.setJSON(StorageKey.REMEMBER_ME, { email: 'a@b.ch' });
    await storage.setSecureJSON(StorageKey.LAYOUT, { version: '1' });
    await storage.setSecureJSON(StorageKey.RECENTLY_USED_ITEMS, [{ type: 'MIGRAINE' }]);
    await storage.setSecure(StorageKey.USER_DATA, 'personal');
    await storage.setSecure('token', 'of who logs in');
    const optOut = vi.spyOn(TestBed.inject(SnowPlowService), 'optOutTracking');
    store.dispatch(LoginFasterActions.biometricsFromCacheLoaded({ biometrics }));
    store.dispatch(
      ProfileActions.profileFromCacheLoaded({ userProfile: { language: 'de', basicInsurance: null } }),
    );
    const stateOf = (idTokenClaims: UserSession) => ({ auth0ClientState: { idTokenClaims, user: null } });
    store.dispatch(SharedAuthActions.auth0ClientStateLoaded(stateOf({ email: 'a@b.ch' })));
    store.dispatch(SharedAuthActions.unknownOrInvalidAccessTokenDetected());
    store.dispatch(SharedAuthActions.auth0ClientStateUpdated(stateOf({ email })));
    const id_token = `head.${btoa(JSON.stringify({ email }))}.signature`;
    store.dispatch(SharedAuthActions.auth0LoginSucceeded({ response: { id_token, access_token: 'token' } }));

    await vi.waitFor(async () =>
      expect(await storage.getJSON(StorageKey.BIOMETRIC_LOGIN)).toEqual(
        isTheirs ? biometrics : { enabled: false, doNotAskAgain: false },
      ),
    );
    expect(store.selectSignal(selectIsBiometricsEnabled)()).toBe(isTheirs);
    expect((await storage.getJSON(StorageKey.REMEMBER_ME)) !== null).toBe(isTheirs);
    for (const key of [StorageKey.LAYOUT, StorageKey.RECENTLY_USED_ITEMS, StorageKey.USER_DATA])
      expect((await storage.getSecure(key)) !== null).toBe(isTheirs);
    expect(await storage.getSecure('token')).toBe('of who logs in');
    expect(optOut).toHaveBeenCalledTimes(isTheirs ? 0 : 1);
  });

  it('does not ask the same user again about finger and face once a session has expired', async () => {
    localStorage.clear();
    const { store } = setUpApp(PROVIDERS);
    const storage = TestBed.inject(StorageService);
    const [rememberMe, biometrics] = [{ email: 'a@b.ch' }, { enabled: false, doNotAskAgain: true }];
    await storage.setJSON(StorageKey.BIOMETRIC_LOGIN, biometrics);
    await storage.setJSON(StorageKey.REMEMBER_ME, rememberMe);
    const auth0ClientState = { idTokenClaims: rememberMe, user: null };
    store.dispatch(SharedAuthActions.auth0ClientStateUpdated({ auth0ClientState }));
    store.dispatch(SharedAuthActions.userSessionExpired());

    const asked$ = firstValueFrom(
      TestBed.inject(Actions).pipe(ofType(LoginFasterActions.biometricsFromCacheLoaded)),
    );
    const id_token = `head.${btoa(JSON.stringify(rememberMe))}.signature`;
    store.dispatch(SharedAuthActions.auth0LoginSucceeded({ response: { id_token, access_token: 'token' } }));
    expect((await asked$).biometrics).toEqual(biometrics);
    expect(await storage.getJSON(StorageKey.REMEMBER_ME)).toEqual(rememberMe);
  });

  it.each([
    ['a long pause', SharedAuthActions.userSessionExpired(), 'Schwindel'],
    ['a tap on "log out"', LoginPageActions.logoutClicked(), null],
  ])('after %s the device still has what was half-written, or not', async (_, action, left) => {
    const { store } = setUpApp(PROVIDERS);
    const storage = TestBed.inject(StorageService);
    await storage.setSecureJSON(StorageKey.MESSAGE_DRAFTS, 'Schwindel');
    const auth0ClientState = { idTokenClaims: { email: 'a@b.ch' }, user: null };
    store.dispatch(SharedAuthActions.auth0ClientStateUpdated({ auth0ClientState }));
    store.dispatch(action);
    const left$ = firstValueFrom(TestBed.inject(Actions).pipe(ofType(goAsRoot)));
    store.dispatch(resetApp({ isFullReset: false, forwardTo: { path: ['auth/login'] } }));
    await left$;
    expect(await storage.getSecureJSON(StorageKey.MESSAGE_DRAFTS)).toBe(left);
  });

  it('takes the documents along that the user has opened', async () => {
    const removeFolder = vi.fn(() => Promise.resolve());
    const { store } = setUpApp([
      importProvidersFrom(EffectsModule.forFeature([FilesEffects])),
      { provide: AppFilesService, useValue: { removeFolder, deleteForgottenShared: vi.fn() } },
    ]);
    store.dispatch(resetApp({ isFullReset: false }));
    await vi.waitFor(() => expect(removeFolder.mock.calls.sort()).toEqual([['Cache'], ['Data']]));
  });

  it('does not stop half-way at a damaged value', async () => {
    vi.spyOn(logger, 'error').mockReturnValue();
    localStorage.setItem(`CapacitorStorage.${StorageKey.BIOMETRIC_LOGIN}`, '{damaged');
    const { store } = setUpApp(PROVIDERS);
    const left$ = firstValueFrom(TestBed.inject(Actions).pipe(ofType(goAsRoot)));
    store.dispatch(resetApp({ isFullReset: false, forwardTo: { path: ['auth/login'] } }));
    await left$;
    expect(localStorage.getItem(`CapacitorStorage.${StorageKey.BIOMETRIC_LOGIN}`)).toContain(
      '"enabled":false',
    );
  });
});
