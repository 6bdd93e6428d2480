import { Location } from '@angular/common';
import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular/common';
import { Actions, ofType } from '@ngrx/effects';
import { type Action, StoreModule } from '@ngrx/store';
import { FlowEngineActions } from '@vylo/booking/public/flow-engine.actions';
import { flowEngineFeature } from '@vylo/booking/public/flow-engine.store';
import type { HealthServiceType } from '@vylo/booking/public/health-service-type';
import { logger } from '@vylo/core/logger/logger';
import { citiesFeature } from '@vylo/core/places/cities.store';
import { defaultLayout } from '@vylo/home/public/default-layout';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { AccessRequirementsService } from '@vylo/services/public/access-requirements.service';
import { TEXTS, setUpApp } from '../../../testing/app';
import { openPages } from '../../../testing/pages';
import { pharmaciesFound, pharmacy } from '../../../testing/pharmacies';
import { PharmacyActions } from '../public/pharmacy.actions';
import { defaultPharmacySearchForm } from '../public/pharmacy-search';
import { toPharmacySearchParams } from '../public/pharmacy-search-form';
import { MyPharmaciesModule } from './my-pharmacies.module';

const { actions, error } = TEXTS.common;
const { myPharmacies, services } = TEXTS.pharmacy;

async function setUp() {
  vi.spyOn(logger, 'error').mockReturnValue();
  const { store } = setUpApp([
    importProvidersFrom(StoreModule.forFeature(citiesFeature), StoreModule.forFeature(flowEngineFeature)),
    provideRouter([{ path: 'my-pharmacies', loadChildren: () => MyPharmaciesModule }]),
  ]);
  // Somebody whom nothing is missing.
  vi.spyOn(TestBed.inject(AccessRequirementsService), 'resolveRequiredActions').mockReturnValue([]);
  const activeServices = ['PHARMACY_APPOINTMENT_BOOKING', 'PHARMACY_SEARCH'];
  store.dispatch(
    LayoutActions.loadLayoutSucceeded({ layoutConfig: { ...defaultLayout(TEXTS), activeServices } }),
  );
  const { harness, page, settle } = await openPages();
  return {
    page,
    settle,
    dispatch: async (...each: Action[]) => {
      each.forEach((action) => store.dispatch(action));
      await settle();
    },
    go: async (path: string) => {
      const component = await harness.navigateByUrl(`/my-pharmacies/${path}`);
      const view = component as Partial<ViewWillEnter & ViewWillLeave>;
      view.ionViewWillEnter?.();
      await settle();
      return view;
    },
    answer: async (end: string, body: object) => {
      const request = TestBed.inject(HttpTestingController).expectOne(({ url }) => url.endsWith(end));
      request.flush(body);
      await settle();
      return request.request.body as unknown;
    },
    fail: async (end: string) => {
      const request = TestBed.inject(HttpTestingController).expectOne(({ url }) => url.endsWith(end));
      request.flush('', { status: 500, statusText: 'Broken' });
      await settle();
    },
    press: async (name: string) => {
      page().querySelector<HTMLElement>(`button[aria-label="${name}"]`)?.click();
      await settle();
    },
  };
}

describe('search page for pharmacies', () => {
  it('begins with the own ones, unless a link asks for something', async () => {
    const { answer, go, page, settle } = await setUp();
    await go('search');
    await answer('favorites', [pharmacy('mine')]);
    expect(page().textContent).toContain('Apotheke mine');

    await TestBed.inject(Router).navigateByUrl('/my-pharmacies/search?filter=allergyCheck');
    await settle();
    const ticked = [...page().querySelectorAll('vylo-checkbox')].filter((box) =>
      box.querySelector('[aria-checked="true"], input:checked'),
    );
    expect(ticked.map(({ textContent }) => textContent.trim())).toEqual([services.ALLERGY_CHECK.title]);
    // Such as "Refine search".
    await TestBed.inject(Router).navigateByUrl('/my-pharmacies/search');
    await settle();
    expect(page().querySelector('vylo-pharmacy-search-form')).not.toBeNull();
  });

  it('does not take a failed request for an empty list', async () => {
    const { fail, go, page, press } = await setUp();
    await go('search');
    await fail('favorites');
    expect(page().textContent).toContain(error.dataLoadingError);
    expect(page().querySelector('vylo-pharmacy-search-form')).toBeNull();
    await press(myPharmacies.searchPharmacy);
    expect(page().querySelector('vylo-pharmacy-search-form')).not.toBeNull();
  });
});

it.each(['list', 'list/map', 'services/gone', 'services/vaccinations', 'services/group/allergyCheck'])(
  'leads from %s to the search when there is nothing to show',
  async (path) => {
    const { go } = await setUp();
    await go(path);
    expect(TestBed.inject(Router).url).toBe('/my-pharmacies/search');
  },
);

it('leaves the page behind it where somebody has tapped on what is not there', async () => {
  const { go } = await setUp();
  await go('list/mine');
  await go('services/gone');
  const location = TestBed.inject(Location);
  expect(location.path()).toBe('/my-pharmacies/search');
  location.back();
  expect(location.path()).toBe('/my-pharmacies/list/mine');
});

it('shows the results of its own search again after a pharmacy was picked in a form above them', async () => {
  const { answer, dispatch, go, page, settle } = await setUp();
  const search = (name: string) =>
    PharmacyActions.searchPharmacies({
      searchParams: toPharmacySearchParams({ ...defaultPharmacySearchForm, name }),
      append: false,
    });
  await go('search');
  await dispatch(search('Bär'));
  const list = await go('list');
  await answer('pharmacies/search', pharmaciesFound([pharmacy('own')]));
  list.ionViewWillLeave?.();
  await dispatch(PharmacyActions.pharmacySearchModalOpened({}), search('Löwe'));
  await answer('pharmacies/search', pharmaciesFound([pharmacy('other')]));
  list.ionViewWillEnter?.();
  await settle();
  expect(await answer('pharmacies/search', pharmaciesFound([pharmacy('own')]))).toMatchObject({
    name: 'Bär',
  });
  expect(page().textContent).toContain('Apotheke own');
  expect(page().textContent).not.toContain('Apotheke other');
});

describe('page of a pharmacy', () => {
  it('comes at the second go, and stays when a later request fails', async () => {
    const { answer, dispatch, fail, go, page, press } = await setUp();
    await go('list/a');
    await fail('a/details');
    expect(page().textContent).toContain(error.dataLoadingError);
    await press(actions.retry);
    await answer('a/details', pharmacy('a', { telephone: '+41315550160' }));
    expect(page().textContent).toContain('+41 31\u00a0555\u00a001\u00a060');
    await dispatch(PharmacyActions.loadPharmacyFailed());
    expect(page().textContent).toContain('+41 31\u00a0555\u00a001\u00a060');
  });

  it('does not pass for one without free slots when these cannot be loaded', async () => {
    const { answer, dispatch, fail, go, page, press } = await setUp();
    const found = pharmacy('a', { oneDocId: 'a', telephone: '+41315550160' });
    await go('search');
    await dispatch(PharmacyActions.loadMyPharmaciesSucceeded({ myPharmacies: [found] }));
    await go('list/a');
    await fail('a/details');
    expect(page().textContent).toContain(error.dataLoadingError);
    expect(page().textContent).toContain('+41 31\u00a0555\u00a001\u00a060');
    await press(actions.retry);
    await answer('a/details', { ...found, bookableServices: [] });
    expect(page().textContent).not.toContain(error.dataLoadingError);
  });

  it('leads to what it offers, and says what can be booked', async () => {
    const { answer, go, page } = await setUp();
    await go('list/a');
    const offered: HealthServiceType[] = ['BLOOD_SUGAR', 'SKIN_CHECK', 'VACCINATION_FLU'];
    await answer(
      'a/details',
      pharmacy('a', {
        services: offered,
        bookableServices: [{ service: 'BLOOD_SUGAR', hasAvailabilityWithinLimit: true }],
      }),
    );
    const rows = [...page().querySelectorAll('vylo-list-item')].map(({ textContent }) => textContent.trim());
    expect(rows).toEqual([
      services.SKIN_CHECK.title,
      `${services.group.CARDIOVASCULAR_CHECK.title}${services.onlineBooking}`,
    ]);
  });
});

describe('page of a service', () => {
  const bookable = (id: string, hasAvailabilityWithinLimit = true) =>
    pharmacy(id, {
      oneDocId: `onedoc-${id}`,
      address: { street: 'Bahnhofstrasse 1', postalCode: '3000', city: 'Bern' },
      bookableServices: [{ service: 'ALLERGY_CHECK', hasAvailabilityWithinLimit }],
    });

  it('books at the pharmacy that it was opened for, though another one was looked at since', async () => {
    const { answer, dispatch, go, press } = await setUp();
    const started: unknown[] = [];
    TestBed.inject(Actions)
      .pipe(ofType(FlowEngineActions.flowStarted))
      .subscribe(({ data }) => started.push(data));
    const service = await go('services/allergyCheck?pharmacy=a');
    await answer('a/details', bookable('a'));
    await dispatch(PharmacyActions.pharmacyDetailPageEntered({ pharmacyId: 'b' }));
    await answer('b/details', bookable('b'));
    service.ionViewWillEnter?.();
    await answer('a/details', bookable('a'));
    await press(actions.bookAppointment);
    expect(started).toEqual([
      {
        oneDocId: 'onedoc-a',
        pharmacyName: 'Apotheke a',
        pharmacyAddress: 'Bahnhofstrasse 1, 3000 Bern',
        providedServices: ['ALLERGY_CHECK'],
      },
    ]);
  });

  it('says how to get it where nothing can be booked', async () => {
    const { answer, go, page } = await setUp();
    await go('services/allergyCheck?pharmacy=a');
    await answer('a/details', { ...bookable('a', false), telephone: '+41315550160' });
    const buttons = [...page().querySelectorAll('ion-footer button')].map(({ textContent }) =>
      textContent.trim(),
    );
    expect(buttons).toEqual([services.callPharmacy]);
    expect(page().textContent).toContain('Rufen Sie die Apotheke an');
  });
});
