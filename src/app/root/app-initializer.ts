import { inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { parseFeatureToggle } from '@vylo/core/content/feature-toggle';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { appCacheLoaded, appReady } from '@vylo/core/store/core.actions';
import { normalizeLanguage } from '@vylo/core/texts/language';
import { TranslationService } from '@vylo/core/texts/translation.service';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { ProfileActions } from '@vylo/onboarding/public/profile.actions';
import { firstValueFrom } from 'rxjs';

/** Runs before the first screen: what is stored, then the texts. */
export async function initializeApp(): Promise<void> {
  const store = inject(Store);
  const storage = inject(StorageService);
  const texts = inject(TranslationService);

  await firstValueFrom(storage.clearOnFirstAppOpen());
  const language = normalizeLanguage(navigator.language);
  const translations = await firstValueFrom(texts.load(language));
  const auth0ClientState = { idTokenClaims: null, user: null };
  const userProfile = { language, basicInsurance: null };

  store.dispatch(
    appCacheLoaded({
      translations,
      cachedUserData: userProfile,
      cachedFeatureToggle: parseFeatureToggle(await storage.getJSON(StorageKey.FEATURE_TOGGLE)),
      isNotificationSettingsConfirmed: false,
      experiments: null,
      isPreviewMode: true,
      auth0ClientState,
      rememberMe: null,
      biometrics: null,
      csatFeedbackLog: null,
    }),
  );
  store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }));
  store.dispatch(ProfileActions.profileFromCacheLoaded({ userProfile }));
  store.dispatch(appReady());
}
