import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { Actions, EffectsModule, ofType } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { go } from '@vylo/core/store/core.actions';
import { defaultLayout } from '@vylo/home/public/default-layout';
import type { RecentlyUsedItem } from '@vylo/home/public/layout-config';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { TEXTS, setUpApp } from '../../../testing/app';
import { FamilyCareEffects } from '../layout/family-care.effects';
import { RecentlyUsedEffects } from '../layout/recently-used.effects';
import { ServicesTabPage } from './services-tab.page';
import type { ServicesTabName } from './services-tabs';

const { services } = TEXTS;
const names = TEXTS.layout.familyCare;

describe('guide and doctors tab', () => {
  async function enter(
    tab: ServicesTabName,
    { isLoggedIn = true, familyCare = null as boolean | null, remembered = [] as RecentlyUsedItem[] } = {},
  ) {
    const { store } = setUpApp(
      [
        importProvidersFrom(EffectsModule.forFeature([FamilyCareEffects, RecentlyUsedEffects])),
        { provide: ActivatedRoute, useValue: { snapshot: { data: { tab } } } },
      ],
      { cachedUserData: { language: 'fr', basicInsurance: null, personalisation: { familyCare } } },
    );
    await TestBed.inject(StorageService).setSecureJSON(StorageKey.RECENTLY_USED_ITEMS, remembered);
    const auth0ClientState = { idTokenClaims: isLoggedIn ? { email: 'a@b.ch' } : null, user: null };
    store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }));
    store.dispatch(LayoutActions.loadLayoutSucceeded({ layoutConfig: defaultLayout() }));
    const asked: Action[] = [];
    TestBed.inject(Actions)
      .pipe(ofType(ProfileActions.updatePersonalisation, go))
      .subscribe((action) => asked.push(action));

    const fixture = TestBed.createComponent(ServicesTabPage);
    fixture.componentInstance.ionViewWillEnter();
    await vi.waitFor(() => fixture.whenStable());
    const page = fixture.nativeElement as HTMLElement;
    const all = (selector: string) => [...page.querySelectorAll<HTMLElement>(selector)];
    const tap = async (text: string) => {
      all('vylo-education button')
        .find(({ textContent, ariaLabel }) => `${textContent}${ariaLabel}`.includes(text))
        ?.click();
      await fixture.whenStable();
    };
    return { all, tap, asked };
  }
  const familyCareSet = (familyCare: boolean, showToast: boolean) =>
    ProfileActions.updatePersonalisation({ personalisation: { familyCare }, showToast });

  it('offers the services of its section that are there for the user', async () => {
    const { all } = await enter('doctors');
    // Telemedicine needs an insurer that has it.
    expect(all('vylo-tile-button .label').map(({ textContent }) => textContent)).toEqual([
      services.DOCTOR_SEARCH.title,
      services.PHARMACY_SEARCH.title,
      services.SKIN_CHECK.title,
    ]);
  });

  const tablet = { type: 'MEDICATION', resourceId: '42', i18nTitles: { de: 'Tablette', fr: 'Comprimé' } };
  const doctor = (name: string) => ({
    type: 'DOCTOR_SEARCH',
    resourceId: name,
    i18nTitles: { de: name, fr: name },
  });
  const remembered = [
    { type: 'TELEMEDICINE' },
    tablet,
    doctor('Dr. X'),
    tablet,
    doctor('Dr. Y'),
    doctor('Dr. X'),
    { type: 'ALLERGIES' },
    { type: 'SYMPTOM_CHECKER' },
    { type: 'SKIN_CHECK' },
  ];
  it.each<[ServicesTabName, string[]]>([
    ['guide', ['Comprimé', services.MEDICATION.title, services.SYMPTOM_CHECKER.title]],
    // Telemedicine was there with the insurer of last year.
    ['doctors', ['Dr. X', services.DOCTOR_SEARCH.title, 'Dr. Y', services.DOCTOR_SEARCH.title]],
  ])('%s leads back to the two pages that were open last, each once', async (tab, rows) => {
    const { all } = await enter(tab, { remembered });
    const texts = all('vylo-list-item .text > span').map(({ textContent }) => textContent);
    expect(texts).toEqual(rows);
  });

  it('suggests family care to users until they have chosen', async () => {
    const { all, tap, asked } = await enter('guide');
    await tap(names.turnOn);
    expect(asked).toEqual([familyCareSet(true, true)]);
    await tap(TEXTS.common.actions.close);
    expect(asked).toEqual([familyCareSet(true, true), familyCareSet(false, false)]);
    expect(all('vylo-family-care')).toEqual([]);
  });

  it.each([{ isLoggedIn: false }, { familyCare: true }, { familyCare: false }])(
    'suggests it to nobody else: %o',
    async (user) => {
      const { all } = await enter('guide', user);
      expect(all('vylo-family-care')).toEqual([]);
      expect(all('vylo-tile-button .icons vylo-icon + vylo-icon').length > 0).toBe(user.familyCare === true);
    },
  );
});
