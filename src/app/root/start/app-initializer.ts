import { inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { SnowPlowService } from '@vylo/analytics/public/snow-plow.service';
import { logger } from '@vylo/core/logger/logger';
import { traced } from '@vylo/core/logger/tracing-spans';
import { StorageService } from '@vylo/core/storage/storage.service';
import { appCacheLoaded } from '@vylo/core/store/core.actions';
import { selectAppReady, selectAppState } from '@vylo/core/store/core.store';
import { Language } from '@vylo/core/texts/language';
import { TranslationService } from '@vylo/core/texts/translation.service';
import type { Translations } from '@vylo/core/texts/translations';
import type { Auth0ClientState } from '@vylo/identity/public/session.types';
import { AuthService } from '@vylo/identity/public/auth.service';
import { selectIsLoggedIn } from '@vylo/identity/public/shared-auth.store';
import { firstValueFrom } from 'rxjs';
import { readStartCache } from './start-cache';

/**
 * Runs before the first screen, and again after a reset: what the device remembers, then the texts.
 * Never fails: what cannot be read counts as absent, and without any texts the root view offers a new start.
 */
export function appInitializerFactory(): () => Promise<void> {
  const analytics = inject(SnowPlowService);
  const auth = inject(AuthService);
  const storage = inject(StorageService);
  const store = inject(Store);
  const texts = inject(TranslationService);

  return async () => {
    await firstValueFrom(storage.clearOnFirstAppOpen());
    const auth0ClientState = await traced('init-auth0-client', readSession);
    const cache = await traced('load-cache', () => readStartCache(storage));
    logger.setUser(cache.cachedUserData, analytics.getDomainUserId());
    const translations = await traced('load-translations', () => loadTexts(cache.cachedUserData.language));
    if (!translations) return;
    // After a reset somebody may have logged in while the texts were on their way.
    if (store.selectSignal(selectAppReady)() && store.selectSignal(selectIsLoggedIn)()) return;
    await traced('fill-store', async () =>
      store.dispatch(appCacheLoaded({ ...cache, auth0ClientState, translations })),
    );
  };

  function readSession(): Promise<Auth0ClientState> {
    return auth.init().catch((error: unknown) => {
      logger.error('Identity client failed to start', error);
      return { idTokenClaims: null, user: null };
    });
  }

  /** A second try, then German; after a reset the texts that are there already will do. */
  async function loadTexts(language: Language): Promise<Translations | undefined> {
    const present = store.selectSignal(selectAppState)().translations;
    for (const attempt of [language, language, Language.DE]) {
      try {
        return await firstValueFrom(present ? texts.load(attempt) : texts.loadFirst(attempt));
      } catch (error) {
        logger.warn(`Texts in "${attempt}" failed to load`, error);
      }
    }
    return present;
  }
}
