import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { versioned } from '@vylo/core/settings/versioned';
import { SECURE_STORAGE } from '@vylo/core/storage/secure-storage';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import type { CachedStartState } from '@vylo/core/store/cached-start-state';
import { appCacheLoaded, appReady } from '@vylo/core/store/core.actions';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { TEXTS, memoryStorage, setUpApp } from '../../../testing/app';
import { appInitializerFactory } from './app-initializer';

const textsIn = (language: string) => versioned(`../../../assets/i18n/${language}_CH.json`);
const guest = { language: 'fr', trackingGroupId: 7, basicInsurance: { insurerId: '32' } };

describe('start of the app', () => {
  const phone = memoryStorage();
  let storage: StorageService;
  let loaded: CachedStartState | undefined;

  beforeEach(async () => {
    vi.spyOn(logger, 'error').mockReturnValue();
    vi.spyOn(logger, 'warn').mockReturnValue();
    setUpApp([{ provide: SECURE_STORAGE, useValue: phone }]);
    TestBed.inject(Actions)
      .pipe(ofType(appCacheLoaded))
      .subscribe((state) => (loaded = state));
    storage = TestBed.inject(StorageService);
    await storage.clear();
  });
  afterEach(() => vi.restoreAllMocks());

  const remember = async (userData: unknown) => {
    await storage.set(StorageKey.APP_ALREADY_OPENED, true);
    await storage.setSecureJSON(StorageKey.USER_DATA, userData);
  };

  /** Starts the app and answers its requests for texts, one after the other. */
  const start = async (answers: [language: string, isFound: boolean][]) => {
    const http = TestBed.inject(HttpTestingController);
    const started = TestBed.runInInjectionContext(appInitializerFactory)();
    for (const [language, isFound] of answers) {
      const request = await vi.waitFor(() => http.expectOne(textsIn(language)));
      if (isFound) request.flush(TEXTS);
      else request.error(new ProgressEvent('offline'));
    }
    await started;
    return loaded;
  };

  it('makes a new user a guest, and remembers it', async () => {
    expect((await start([['en', true]]))?.isPreviewMode).toBe(true);
    expect(await storage.get(StorageKey.PREVIEW_MODE)).toBe(true);
    expect(await storage.getSecureJSON(StorageKey.USER_DATA)).toMatchObject({
      language: 'en',
      basicInsurance: null,
    });
  });

  it('leaves alone who has logged in after a reset, while the texts were on their way', async () => {
    loaded = undefined;
    const store = TestBed.inject(Store);
    const auth0ClientState = { idTokenClaims: { email: 'a@b.ch' }, user: null };
    store.dispatch(appReady());
    store.dispatch(SharedAuthActions.auth0ClientStateUpdated({ auth0ClientState }));
    expect(await start([['en', true]])).toBeUndefined();
  });

  it('takes damaged values for missing ones', async () => {
    await remember(guest);
    const { FEATURE_TOGGLE, REMEMBER_ME, BIOMETRIC_LOGIN, CSAT_FEEDBACK_LOG } = StorageKey;
    const damaged = [FEATURE_TOGGLE, REMEMBER_ME, BIOMETRIC_LOGIN, CSAT_FEEDBACK_LOG];
    await Promise.all(damaged.map((key) => storage.set(key, '{"half":')));
    expect(await start([['fr', true]])).toMatchObject({
      cachedUserData: { language: 'fr' },
      isPreviewMode: false,
      cachedFeatureToggle: {},
      rememberMe: null,
      biometrics: null,
      csatFeedbackLog: null,
      messageDrafts: null,
      detailsSkippedFor: null,
    });
  });

  it('asks a second time for a profile that the phone refuses', async () => {
    await remember(guest);
    vi.spyOn(phone, 'get').mockRejectedValueOnce(new Error('locked'));
    expect((await start([['fr', true]]))?.cachedUserData.basicInsurance?.insurerId).toBe('32');
  });

  it('does not write over a profile that it could not read', async () => {
    await remember(guest);
    const reading = vi.spyOn(phone, 'get').mockRejectedValue(new Error('locked'));
    await start([['en', true]]);
    reading.mockRestore();
    expect(await storage.getSecureJSON(StorageKey.USER_DATA)).toEqual(guest);
    expect(await storage.get(StorageKey.PREVIEW_MODE)).toBeUndefined();
  });

  it('takes German texts when those of the user cannot be had', async () => {
    await remember(guest);
    const state = await start([
      ['fr', false],
      ['fr', false],
      ['de', true],
    ]);
    expect(state?.translations).toEqual(TEXTS);
  });
});
