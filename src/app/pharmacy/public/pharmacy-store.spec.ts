import { HttpTestingController, type TestRequest } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { Action } from '@ngrx/store';
import type { CachedStartState } from '@vylo/core/store/cached-start-state';
import { setUpApp } from '../../../testing/app';
import { pharmaciesFound, pharmacy } from '../../../testing/pharmacies';
import { PharmacyActions } from './pharmacy.actions';
import {
  selectIsLastPageOrError,
  selectMyPharmacyList,
  selectPharmacySearch,
  selectPharmacySearchResults,
  selectSelectedPharmacy,
} from './pharmacy.selectors';
import { defaultPharmacySearchForm } from './pharmacy-search';
import { toPharmacySearchParams } from './pharmacy-search-form';
import { PharmacyStoreModule } from './pharmacy-store.module';

const here = { lat: 47.4, lon: 8.5, isCurrentLocation: true, radius: 30_000 };
const search = PharmacyActions.searchPharmacies({
  searchParams: toPharmacySearchParams({ ...defaultPharmacySearchForm, name: 'Bär' }),
  append: false,
});

function setUp(known: Partial<CachedStartState> = {}) {
  const { store } = setUpApp([importProvidersFrom(PharmacyStoreModule)], known);
  const backend = TestBed.inject(HttpTestingController);
  return {
    backend,
    dispatch: (...actions: Action[]) => actions.forEach((action) => store.dispatch(action)),
    read: <T>(selector: (state: object) => T): T => store.selectSignal(selector)(),
    results: () =>
      store
        .selectSignal(selectPharmacySearchResults)()
        .map(({ id }) => id),
    request: (method: string, path: string): TestRequest =>
      backend.expectOne(
        (each) => each.method === method && each.url.endsWith(`/healthprovider/pharmacies/${path}`),
      ),
  };
}

describe('search for pharmacies', () => {
  it('adds further pages, each pharmacy once, and takes no bookmark back', () => {
    const { dispatch, request, results, read, backend } = setUp();
    dispatch(search);
    request('POST', 'search').flush(pharmaciesFound([pharmacy('a'), pharmacy('b')], { totalElements: 50 }));
    dispatch(PharmacyActions.addFavoritePharmacySucceeded({ pharmacy: pharmacy('a') }));

    dispatch(PharmacyActions.searchPharmacyNextPage(), PharmacyActions.searchPharmacyNextPage());
    const next = request('POST', 'search');
    expect(next.request.params.get('page')).toBe('1');
    expect(next.request.body).toMatchObject({ name: 'Bär' });
    next.flush(pharmaciesFound([pharmacy('b'), pharmacy('c')], { number: 1, totalElements: 50 }));
    expect(results()).toEqual(['a', 'b', 'c']);
    expect(read(selectPharmacySearchResults)[0]?.favorite).toBe(true);

    expect(read(selectIsLastPageOrError)).toBe(true);
    dispatch(PharmacyActions.searchPharmacyNextPage());
    backend.verify();
  });

  it('shows nothing of an earlier search to who picks a pharmacy, until the phone knows where it is', () => {
    const { dispatch, request, results, read } = setUp();
    dispatch(search);
    const late = request('POST', 'search');
    dispatch(PharmacyActions.pharmacySearchModalOpened({ preset: { services: { skinCheck: true } } }));
    expect(late.cancelled).toBe(true);
    expect(read(selectPharmacySearch).data).toBeNull();

    dispatch(PharmacyActions.searchFormUpdated({ searchForm: { name: 'Löwe' } }));
    const byName = request('POST', 'search');
    dispatch(PharmacyActions.searchFormUpdated({ searchForm: { name: '' } }));
    expect(byName.cancelled).toBe(true);

    dispatch(PharmacyActions.currentLocationUpdated({ location: here }));
    const near = request('POST', 'search');
    expect(near.request.body).toMatchObject({
      geolocation: { latitude: 47.4, longitude: 8.5, radius: 30 },
      serviceFilters: ['SKIN_CHECK'],
    });
    near.flush(pharmaciesFound([pharmacy('near')]));
    expect(results()).toEqual(['near']);
  });
});

describe('one pharmacy', () => {
  it('is asked for only when its free slots are not known yet', () => {
    const { dispatch, request, read, backend } = setUp();
    dispatch(search);
    request('POST', 'search').flush(pharmaciesFound([pharmacy('a'), pharmacy('b', { oneDocId: 'b' })]));

    dispatch(PharmacyActions.pharmacyDetailPageEntered({ pharmacyId: 'a' }));
    expect(read(selectSelectedPharmacy)).toMatchObject({ success: true, data: { id: 'a' } });

    dispatch(PharmacyActions.pharmacyDetailPageEntered({ pharmacyId: 'b' }));
    dispatch(PharmacyActions.addFavoritePharmacySucceeded({ pharmacy: pharmacy('b') }));
    const bookableServices = [{ service: 'SKIN_CHECK' as const, hasAvailabilityWithinLimit: true }];
    request('GET', 'b/details').flush(pharmacy('b', { oneDocId: 'b', bookableServices, favorite: false }));
    expect(read(selectSelectedPharmacy).data).toMatchObject({ bookableServices, favorite: true });

    dispatch(PharmacyActions.pharmacyDetailPageEntered({ pharmacyId: 'b' }));
    backend.verify();
  });

  it('is the one that was opened last, whichever answer comes last', () => {
    const { dispatch, request, read } = setUp();
    dispatch(PharmacyActions.pharmacyDetailPageEntered({ pharmacyId: 'slow' }));
    const slow = request('GET', 'slow/details');
    dispatch(PharmacyActions.pharmacyDetailPageEntered({ pharmacyId: 'b' }));
    expect(slow.cancelled).toBe(true);
    request('GET', 'b/details').flush(null, { status: 500, statusText: 'Down' });
    expect(read(selectSelectedPharmacy)).toMatchObject({ data: undefined, error: true });
  });
});

describe('bookmarked pharmacies', () => {
  it('change one after the other, and only once the backend has agreed', () => {
    const { dispatch, request, read, backend } = setUp();
    const ids = () => read(selectMyPharmacyList).data.map(({ id }) => id);
    dispatch(PharmacyActions.pharmacySearchPageEntered());
    request('GET', 'favorites').flush([pharmacy('a', { favorite: true }), pharmacy('b', { favorite: true })]);

    dispatch(
      PharmacyActions.removeFavoritePharmacy({ pharmacy: pharmacy('a') }),
      PharmacyActions.addFavoritePharmacy({ pharmacy: pharmacy('a') }),
    );
    backend.expectNone(({ method }) => method === 'POST');
    request('DELETE', 'a/favorites').flush(null);
    expect(ids()).toEqual(['b']);
    request('POST', 'a/favorites').flush(null, { status: 500, statusText: 'Down' });
    expect(ids()).toEqual(['b']);
  });

  it('are none for guests, who do not wait for them', () => {
    const { dispatch, read, backend } = setUp({ isPreviewMode: true });
    dispatch(PharmacyActions.pharmacySearchPageEntered());
    backend.verify();
    expect(read(selectMyPharmacyList)).toMatchObject({ success: true, data: [] });
  });
});
