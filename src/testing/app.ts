import { provideHttpClient, withInterceptorsFromDi } from '@angular/common/http';
import { provideHttpClientTesting } from '@angular/common/http/testing';
import {
  DestroyRef,
  EnvironmentInjector,
  type EnvironmentProviders,
  type Provider,
  importProvidersFrom,
  provideZonelessChangeDetection,
} from '@angular/core';
import { ComponentFixtureAutoDetect, TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { Platform } from '@ionic/angular/platform';
import { provideIonicAngular } from '@ionic/angular/provide';
import { EffectsModule } from '@ngrx/effects';
import { Store, StoreModule } from '@ngrx/store';
import { SECURE_STORAGE, type SecureStorage } from '@vylo/core/storage/secure-storage';
import { appCacheLoaded } from '@vylo/core/store/core.actions';
import type { CachedStartState } from '@vylo/core/store/cached-start-state';
import { defaultLayout } from '@vylo/home/public/default-layout';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { defineLinkElements } from '@vylo/ui/rich-text/link-elements';
import { metaReducers, rootReducers } from '@vylo/root/root-store';
import germanTexts from '../generated/assets/i18n/de_CH.json';

/** The texts as a German-speaking user sees them. */
export const TEXTS = germanTexts;

const cache: CachedStartState = {
  translations: TEXTS,
  cachedUserData: { language: 'de', basicInsurance: null },
  cachedFeatureToggle: {},
  isNotificationSettingsConfirmed: false,
  experiments: null,
  isPreviewMode: false,
  auth0ClientState: { idTokenClaims: null, user: null },
  rememberMe: null,
  biometrics: null,
  csatFeedbackLog: null,
  messageDrafts: null,
  detailsSkippedFor: null,
};

/** Somebody is logged in. */
export const loggedIn = SharedAuthActions.auth0ClientStateLoaded({
  auth0ClientState: { idTokenClaims: {}, user: null },
});

/** The backend offers these services and no others. */
export const servicesOffered = (...activeServices: string[]) =>
  LayoutActions.loadLayoutSucceeded({ layoutConfig: { ...defaultLayout(TEXTS), activeServices } });

/** The phone's keychain, for as long as a test runs. */
export function memoryStorage(): SecureStorage {
  const values = new Map<string, string>();
  return {
    get: async (key) => values.get(key) ?? null,
    set: async (key, value) => void values.set(key, value),
    remove: async (key) => void values.delete(key),
    keys: async () => [...values.keys()],
    clear: async () => values.clear(),
  };
}

/**
 * The app as a test needs it: the real root store with German texts, and a backend that the test answers for
 * through HttpTestingController. Add the feature's own slices and effects as providers;
 * `known` is what the app remembers from its last run.
 */
export function setUpApp(
  providers: (Provider | EnvironmentProviders)[] = [],
  known: Partial<CachedStartState> = {},
): { store: Store } {
  TestBed.configureTestingModule({
    providers: [
      provideZonelessChangeDetection(),
      { provide: ComponentFixtureAutoDetect, useValue: true },
      provideIonicAngular({ mode: 'ios', animated: false, useSetInputAPI: true }),
      provideRouter([]),
      provideHttpClient(withInterceptorsFromDi()),
      provideHttpClientTesting(),
      { provide: SECURE_STORAGE, useFactory: memoryStorage },
      importProvidersFrom(StoreModule.forRoot(rootReducers, { metaReducers }), EffectsModule.forRoot([])),
      ...providers,
    ],
  });
  defineLinkElements(TestBed.inject(EnvironmentInjector));
  const { backButton } = TestBed.inject(Platform);
  TestBed.inject(DestroyRef).onDestroy(() => backButton.complete());
  const store = TestBed.inject(Store);
  const remembered = { ...cache, ...known };
  store.dispatch(appCacheLoaded(remembered));
  store.dispatch(ProfileActions.profileFromCacheLoaded({ userProfile: remembered.cachedUserData }));
  return { store };
}
