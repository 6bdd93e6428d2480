import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { Actions } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { importProvidersFrom } from '@angular/core';
import { logger } from '@vylo/core/logger/logger';
import { citiesFeature } from '@vylo/core/places/cities.store';
import { onboardingNotCompleted } from '@vylo/core/store/core.actions';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';
import { TEXTS, loggedIn, setUpApp } from '../../../testing/app';
import { isDisabled } from '../../../testing/buttons';
import { doctor } from '../../../testing/health-providers';
import { DoctorModule } from '../doctor.module';

const free: BasicInsurance = { insurerId: '8', modelId: '1' };
const familyDoctor: BasicInsurance = { insurerId: '8', modelId: '2' };

function setUp(basicInsurance: BasicInsurance | null = free) {
  const { store } = setUpApp(
    [
      importProvidersFrom(StoreModule.forFeature(citiesFeature)),
      provideRouter([
        { path: 'doctor', loadChildren: () => DoctorModule },
        { path: '**', children: [] },
      ]),
    ],
    { cachedUserData: { language: 'de', basicInsurance } },
  );
  return store;
}

describe('way to the doctors', () => {
  const known = { ...familyDoctor, gkProviderId: 'see', gkProviderInfo: 'Praxis am See' };
  it.each([
    ['search/intro', free, 'search'],
    ['search/intro', familyDoctor, 'search/intro'],
    ['gatekeeper', known, 'list/see'],
    ['gatekeeper', { ...known, gkProviderInfo: '' }, 'gatekeeper'],
    ['list', free, 'search'],
    ['list/map', free, 'search'],
  ])('from %s fits the insurance model and what was searched', async (path, insurance, target) => {
    setUp(insurance);
    await RouterTestingHarness.create(`/doctor/${path}`);
    expect(TestBed.inject(Router).url).toBe(`/doctor/${target}`);
  });
});

it('lets those in whose profile comes only after the link, and sends who has no insurer to the beginning', async () => {
  for (const [basicInsurance, target] of [
    [free, '/doctor/search'],
    [null, '/'],
  ] as const) {
    TestBed.resetTestingModule();
    const store = setUp(null);
    store.dispatch(loggedIn);
    const sent: string[] = [];
    TestBed.inject(Actions).subscribe(({ type }) => sent.push(type));
    const router = TestBed.inject(Router);
    const arrival = router.navigateByUrl('/doctor/search');
    await new Promise((resolve) => setTimeout(resolve));
    expect(sent).not.toContain(onboardingNotCompleted.type);
    const userProfile = { userId: '1', language: 'de', basicInsurance } as const;
    store.dispatch(ProfileActions.loadUserProfileSucceeded({ userProfile }));
    await arrival;
    expect([router.url, sent.includes(onboardingNotCompleted.type)]).toEqual([target, !basicInsurance]);
  }
});

describe('search page for doctors', () => {
  async function open(query = '', insurance = free) {
    setUp(insurance);
    const { fixture, routeNativeElement } = await RouterTestingHarness.create(`/doctor/search${query}`);
    const page = routeNativeElement as HTMLElement;
    const mine = TestBed.inject(HttpTestingController).expectOne(({ url }) =>
      url.endsWith('healthprovider/doctors'),
    );
    const settle = () => fixture.whenStable();
    return {
      mine,
      page,
      settle,
      has: (selector: string) => page.querySelector(selector) !== null,
      press: async (name: string) => {
        page.querySelector<HTMLElement>(`button[aria-label="${name}"]`)?.click();
        await settle();
      },
    };
  }

  it('begins with the own doctors, and leads back to them from the form', async () => {
    const { has, mine, press, settle } = await open();
    mine.flush({ data: [doctor('mine')] });
    await settle();
    expect([has('vylo-my-doctors-list'), has('vylo-doctor-search-form')]).toEqual([true, false]);
    await press(TEXTS.doctor.search.myDoctors.find);
    expect(has('vylo-doctor-search-form')).toBe(true);
    await press(TEXTS.common.actions.back);
    expect(has('vylo-doctor-search-form')).toBe(false);
  });

  it('opens the form for those who have none yet, but not because they could not be loaded', async () => {
    vi.spyOn(logger, 'error').mockReturnValue();
    const { has, mine, page, settle } = await open();
    mine.flush('', { status: 500, statusText: 'Broken' });
    await settle();
    expect(has('vylo-doctor-search-form')).toBe(false);
    expect(page.textContent).toContain(TEXTS.common.error.dataLoadingError);
    page.querySelector<HTMLElement>(`vylo-my-doctors-list vylo-button button`)?.click();
    TestBed.inject(HttpTestingController)
      .expectOne(({ url }) => url.endsWith('healthprovider/doctors'))
      .flush({ data: [] });
    await settle();
    expect(has('vylo-doctor-search-form')).toBe(true);
  });

  it.each([
    ['', true],
    ['&from=approval', false],
  ])(
    'can search at once for a speciality, and asks for the family practice first: %s',
    async (from, asks) => {
      const { has, mine, page, settle } = await open(`?specialty=1006${from}`, familyDoctor);
      mine.flush({ data: [] });
      await settle();
      expect(has('vylo-gatekeeper-info')).toBe(asks);
      const search = [...page.querySelectorAll('button')].find(
        ({ textContent }) => textContent.trim() === TEXTS.doctor.actions.searchDoctor,
      );
      expect(isDisabled(search)).toBe(false);
    },
  );

  it('begins with what a link asks for, and takes up the next link, too', async () => {
    const { mine, page, settle } = await open('?specialty=1006&bookable=yes');
    mine.flush({ data: [doctor('mine')] });
    await settle();
    const { specialty } = TEXTS.doctor.search;
    expect(page.textContent).toContain(specialty['1006']);
    await TestBed.inject(Router).navigateByUrl('/doctor/search?specialty=1021');
    await settle();
    expect(page.textContent).toContain(specialty['1021']);
    expect(page.textContent).not.toContain(specialty['1006']);
  });
});
