import { Injectable, Injector, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { AirshipService } from '@vylo/analytics/public/airship.service';
import { CountryService } from '@vylo/core/places/country.service';
import { loadTranslation } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { selectLanguage } from '@vylo/profile/public/profile.selectors';
import { concatMap, filter, map, tap } from 'rxjs/operators';

/** All that speaks follows the language of the profile, which may also change on another device. */
@Injectable()
export class LanguageEffects {
  private readonly actions$ = inject(Actions);
  private readonly airship = inject(AirshipService);
  private readonly countries = inject(CountryService);
  private readonly injector = inject(Injector);
  private readonly store = inject(Store);
  private readonly texts = injectTexts();

  private readonly languageChanged$ = this.actions$.pipe(
    ofType(ProfileActions.languageChangeDetected),
    concatLatestFrom(() => this.store.select(selectLanguage)),
    map(([, language]) => language),
    filter((language) => language !== undefined),
  );

  readonly dateFnsChangeLocale$ = createEffect(
    () =>
      this.languageChanged$.pipe(
        concatMap(async (language) => {
          // The locales of dates are large, and the first screen shows no dates.
          const { DateFnsService } = await import('@vylo/core/dates/date-fns.service');
          this.injector.get(DateFnsService).updateLanguage(language);
        }),
      ),
    { dispatch: false },
  );

  readonly countryChangeLanguage$ = createEffect(
    () => this.languageChanged$.pipe(tap((language) => this.countries.updateLanguage(language))),
    { dispatch: false },
  );

  readonly updateAirshipChannelLocale$ = createEffect(
    () => this.languageChanged$.pipe(tap((language) => this.airship.updateLocale(language))),
    { dispatch: false },
  );

  readonly loadTextsOfChangedLanguage$ = createEffect(() =>
    this.languageChanged$.pipe(
      filter((language) => language !== this.texts().common.languageCode),
      map((lang) => loadTranslation({ lang })),
    ),
  );
}
