import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { DebugService } from '@vylo/analytics/public/debug.service';
import { CmsLocale } from '@vylo/core/content/cms';
import { ContentfulService } from '@vylo/core/content/contentful.service';
import { parseFeatureToggle } from '@vylo/core/content/feature-toggle';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import * as CoreActions from '@vylo/core/store/core.actions';
import { isLanguage } from '@vylo/core/texts/language';
import { TranslationService } from '@vylo/core/texts/translation.service';
import { selectLanguage } from '@vylo/profile/public/profile.selectors';
import { concatMap, filter, map, switchMap } from 'rxjs/operators';

/** The texts of the chosen language, and the flags that the content service switches. */
@Injectable()
export class TranslationEffects {
  private readonly actions$ = inject(Actions);
  private readonly content = inject(ContentfulService);
  private readonly debug = inject(DebugService);
  private readonly storage = inject(StorageService);
  private readonly translations = inject(TranslationService);
  private readonly language = inject(Store).selectSignal(selectLanguage);

  readonly loadTranslation$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CoreActions.loadTranslation),
      map(({ lang }) => (this.debug.language$.value ?? lang).toLowerCase()),
      filter(isLanguage),
      switchMap((language) =>
        this.translations.load(language).pipe(
          map((translations) => CoreActions.loadTranslationSuccess({ translations })),
          mapErrorToFailure(CoreActions.loadTranslationFailed),
        ),
      ),
    ),
  );

  readonly loadTranslationFailed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CoreActions.loadTranslationFailed),
      map(() => CoreActions.notifyError({ message: 'Error loading translations.' })),
    ),
  );

  readonly loadFeatureToggle$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CoreActions.allStoresReady),
      switchMap(() =>
        this.content.getFeatureToggle(CmsLocale[this.language() ?? 'de']).pipe(
          map((answer) =>
            CoreActions.loadFeatureToggleSuccess({ featureToggle: parseFeatureToggle(answer) }),
          ),
          mapErrorToFailure(CoreActions.loadFeatureToggleFailed, 'info'),
        ),
      ),
    ),
  );

  readonly loadFeatureToggleSuccess$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.loadFeatureToggleSuccess),
        concatMap(({ featureToggle }) => this.storage.setJSON(StorageKey.FEATURE_TOGGLE, featureToggle)),
      ),
    { dispatch: false },
  );

  /** For features whose flags change texts; none does yet. */
  readonly applyFeatureToggledTranslations$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CoreActions.loadFeatureToggleSuccess, CoreActions.loadTranslationSuccess),
      map(() => CoreActions.applyFeatureToggledTranslations()),
    ),
  );
}
