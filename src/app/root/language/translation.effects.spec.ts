import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, EffectsModule, ofType } from '@ngrx/effects';
import { DebugService } from '@vylo/analytics/public/debug.service';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { logger } from '@vylo/core/logger/logger';
import { versioned } from '@vylo/core/settings/versioned';
import { loadTranslation, notifyError } from '@vylo/core/store/core.actions';
import { selectTranslations } from '@vylo/core/store/core.store';
import { selectCoBrandingTheme, LayoutActions } from '@vylo/home/public/layout.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import frenchTexts from '../../../generated/assets/i18n/fr_CH.json';
import { TEXTS, setUpApp } from '../../../testing/app';
import { LanguageEffects } from './language.effects';
import { TranslationEffects } from './translation.effects';

const french = versioned('../../../assets/i18n/fr_CH.json');

describe('texts', () => {
  function setUp() {
    const { store } = setUpApp([
      importProvidersFrom(EffectsModule.forFeature([TranslationEffects, LanguageEffects])),
    ]);
    return {
      store,
      backend: TestBed.inject(HttpTestingController),
      texts: store.selectSignal(selectTranslations),
    };
  }

  it('change with the language, however it is written, and stay when they cannot be loaded', () => {
    vi.spyOn(logger, 'error').mockReturnValue();
    const { store, backend, texts } = setUp();
    const failed = vi.fn();
    TestBed.inject(Actions).pipe(ofType(notifyError)).subscribe(failed);

    store.dispatch(loadTranslation({ lang: 'rm' }));
    store.dispatch(loadTranslation({ lang: 'FR' }));
    backend.expectOne(french).flush(frenchTexts);
    expect(texts()).toEqual(frenchTexts);

    store.dispatch(loadTranslation({ lang: 'it' }));
    backend.expectOne(versioned('../../../assets/i18n/it_CH.json')).error(new ProgressEvent('offline'));
    expect(texts()).toEqual(frenchTexts);
    expect(failed).toHaveBeenCalledWith(notifyError({ message: 'Error loading translations.' }));
    backend.verify();
  });

  it('follow a language that was changed on another device, as dates do', async () => {
    const { store, backend, texts } = setUp();
    const changeTo = (language: 'de' | 'fr') => {
      store.dispatch(
        ProfileActions.loadUserProfileSucceeded({ userProfile: { language, basicInsurance: null } }),
      );
      store.dispatch(ProfileActions.languageChangeDetected());
    };
    changeTo('de');
    changeTo('fr');
    backend.expectOne(french).flush(frenchTexts);
    expect(texts()).toEqual(frenchTexts);
    await vi.waitFor(() => expect(TestBed.inject(DateFnsService).language()).toBe('fr'));
    backend.verify();
  });

  it('return to the user’s own when the debug menu is switched off', () => {
    const { store, backend } = setUp();
    const theme = store.selectSignal(selectCoBrandingTheme);
    store.dispatch(
      ProfileActions.profileFromCacheLoaded({ userProfile: { language: 'de', basicInsurance: null } }),
    );
    const debug = TestBed.inject(DebugService);
    debug.toggleMenu();
    debug.language$.next('fr');
    store.dispatch(LayoutActions.setDebugTheme({ theme: 'insurance-tessan' }));
    store.dispatch(loadTranslation({ lang: 'de' }));
    backend.expectOne(french).flush(frenchTexts);
    expect(theme()).toBe('insurance-tessan');

    debug.toggleMenu();
    backend.expectOne(versioned('../../../assets/i18n/de_CH.json')).flush(TEXTS);
    expect(theme()).toBe('insurance-default');
  });
});
