import { HttpTestingController, type TestRequest } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { Action } from '@ngrx/store';
import type { CachedStartState } from '@vylo/core/store/cached-start-state';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { GONE } from '@vylo/core/request/gone';
import { TRACKING_EVENT } from '@vylo/core/tracking/ui-event-tracking';
import { setUpApp } from '../../../testing/app';
import { doctor, practice } from '../../../testing/health-providers';
import { DoctorConnectActions } from './doctor-connect.actions';
import { DoctorItemActions } from './doctor-item.actions';
import {
  selectConnectedDoctors,
  selectDoctorRequestState,
  selectDoctors,
  selectHasReachedEndOfResults,
  selectMyDoctorsRequestState,
  selectSearchMode,
} from './doctor-item.selectors';
import { selectEntities } from './doctor-item.store';
import { DoctorPageActions } from './doctor-page.actions';
import { DEFAULT_DOCTOR_SEARCH_FORM, type DoctorSearchType } from './doctor-search';
import { mapSearchFormToSearchParams } from './doctor-search-form';
import { DoctorStoreModule } from './doctor-store.module';
import type { DoctorConnection, HealthProvider } from './health-provider';

const PROCESSING: DoctorConnection = { status: 'PROCESSING', connectionType: 'ORGANIZATION' };
const CONNECTED: DoctorConnection = { ...PROCESSING, status: 'CONNECTED' };
const through = (connectId: string, connection?: DoctorConnection) => ({
  extensions: { doctorConnect: { connectable: true, connectId, connection } },
});
const answer = (content: HealthProvider[], number = 0, totalElements = 50) => ({
  content,
  page: { number, size: 25, totalElements },
  metadata: { totalIncludingOmitted: totalElements, omittedResults: 0 },
});
const search = (searchType: DoctorSearchType = 'ORGANIZATION') =>
  DoctorItemActions.searchDoctors({
    searchParams: mapSearchFormToSearchParams({ ...DEFAULT_DOCTOR_SEARCH_FORM, name: 'Müller' }),
    searchType,
    redirect: false,
  });

function setUp(known: Partial<CachedStartState> = {}) {
  const { store } = setUpApp([importProvidersFrom(DoctorStoreModule)], known);
  const backend = TestBed.inject(HttpTestingController);
  return {
    backend,
    dispatch: (...actions: Action[]) => actions.forEach((action) => store.dispatch(action)),
    read: <T>(selector: (state: object) => T): T => store.selectSignal(selector)(),
    ids: (selector: (state: object) => HealthProvider[]) =>
      store
        .selectSignal(selector)()
        .map(({ id }) => id),
    request: (method: string, path: string): TestRequest =>
      backend.expectOne((each) => each.method === method && each.url.endsWith(`/healthprovider/${path}`)),
  };
}

describe('search for doctors', () => {
  it('tells analytics that a name was typed, and not which', () => {
    const tracked = vi.fn();
    document.addEventListener(TRACKING_EVENT, tracked, { once: true });
    setUp().dispatch(search());
    expect(tracked.mock.lastCall?.[0].detail.schema.options).toMatchObject({ search_text: 'doctor_name' });
  });

  it('adds further pages, each doctor once, and asks for none while one is on its way', () => {
    const { backend, dispatch, ids, read, request } = setUp();
    dispatch(search('DOCTOR'));
    dispatch(DoctorItemActions.searchDoctorsNextPage());
    request('POST', 'providers/doctors/search').flush(answer([doctor('a'), practice('p'), doctor('b')]));
    expect(ids(selectDoctors)).toEqual(['a', 'b']);

    dispatch(DoctorItemActions.searchDoctorsNextPage());
    const next = request('POST', 'providers/doctors/search');
    expect(next.request.params.toString()).toBe('page=1&size=25');
    expect(next.request.body).toEqual({
      name: 'Müller',
      appointmentsBookable: false,
      connectable: false,
      medicalMessageEnabled: false,
    });
    next.flush(answer([doctor('b'), doctor('c')], 1));
    expect(ids(selectDoctors)).toEqual(['a', 'b', 'c']);
    expect(read(selectHasReachedEndOfResults)).toBe(true);
    dispatch(DoctorItemActions.searchDoctorsNextPage());
    backend.verify();
  });

  it('runs in the selector as soon as the user asks for more than the preset, and no longer than that', () => {
    const { backend, dispatch, read, request } = setUp();
    dispatch(DoctorItemActions.doctorSearchModalOpened({ preset: { bookable: true }, searchType: null }));
    request('GET', 'doctors').flush({ data: [] });
    expect(read(selectSearchMode)).toBe(false);

    dispatch(DoctorItemActions.searchFormUpdated({ searchForm: { name: 'Meier' } }));
    const found = request('POST', 'providers/search');
    expect(found.request.body).toMatchObject({ name: 'Meier', appointmentsBookable: true });
    found.flush('', { status: 500, statusText: 'Broken' });
    dispatch(DoctorItemActions.retrySearchDoctorsClicked());
    request('POST', 'providers/search').flush(answer([]));

    dispatch(DoctorItemActions.searchFormUpdated({ searchForm: { name: '' } }));
    expect(read(selectSearchMode)).toBe(false);
    backend.verify();
  });

  it('shows a guest what everybody may see, and who then has an account also what is theirs', () => {
    const { backend, dispatch, read, request } = setUp({ isPreviewMode: true });
    dispatch(DoctorPageActions.doctorSearchPageEntered(), search('DOCTOR'));
    request('POST', 'providers/doctors/public/search').flush(answer([doctor('a')]));
    expect(read(selectMyDoctorsRequestState)).toMatchObject({ data: [], loading: false });

    const idTokenClaims = { sub: '1' };
    const id_token = `head.${btoa(JSON.stringify(idTokenClaims))}.signature`;
    dispatch(
      SharedAuthActions.auth0ClientStateUpdated({ auth0ClientState: { idTokenClaims, user: null } } as never),
    );
    // Still a guest, whose requests carry no token.
    backend.verify();
    dispatch(SharedAuthActions.auth0LoginSucceeded({ response: { id_token, access_token: 'token' } }));
    request('POST', 'providers/doctors/search').flush(answer([doctor('a', { favorite: true })]));
    expect(read(selectDoctors)[0]?.favorite).toBe(true);
    backend.verify();
  });
});

describe('the user’s own doctors', () => {
  /** The family practice is connected and has a place of its own; a bookmarked doctor stands beside it. */
  function setUpOwn() {
    const basicInsurance = { insurerId: '8', modelId: '2', gkProviderId: 'see' };
    const app = setUp({ cachedUserData: { language: 'de', basicInsurance } });
    app.dispatch(DoctorPageActions.doctorSearchPageEntered());
    app
      .request('GET', 'doctors')
      .flush({ data: [practice('see', through('see', CONNECTED)), doctor('a', { favorite: true })] });
    return { ...app, mine: () => app.ids((state) => selectMyDoctorsRequestState(state).data) };
  }

  it('have the family practice among those who can be sent documents', () => {
    const { ids, mine } = setUpOwn();
    expect(mine()).toEqual(['a']);
    expect(ids(selectConnectedDoctors)).toEqual(['see']);
  });

  it('follow the bookmarks, but keep who is connected', () => {
    const { dispatch, mine, request } = setUpOwn();
    const [a, alone] = [doctor('a'), doctor('alone', through('alone', CONNECTED))];
    dispatch(DoctorPageActions.loadDoctorSuccess({ doctor: alone }));
    dispatch(DoctorPageActions.addFavoriteDoctor({ doctor: alone }));
    request('POST', 'doctors/alone/favorites').flush(null);
    expect(mine()).toEqual(['a', 'alone']);

    dispatch(
      DoctorPageActions.removeFavoriteDoctor({ doctor: a }),
      DoctorPageActions.removeFavoriteDoctor({ doctor: alone }),
    );
    request('DELETE', 'doctors/a/favorites').flush(null);
    request('DELETE', 'doctors/alone/favorites').flush(null);
    expect(mine()).toEqual(['alone']);
  });

  it('keep a new bookmark when an older answer was on its way, and lose one that was taken away elsewhere', () => {
    const { dispatch, read, request } = setUpOwn();
    const isBookmarked = () => read(selectEntities)['b']?.favorite;
    const b = doctor('b', { favorite: false });
    dispatch(DoctorPageActions.loadDoctorSuccess({ doctor: b }));
    const colleagues = () => request('GET', 'providers/public/see/doctors');
    const older = colleagues();
    dispatch(DoctorPageActions.addFavoriteDoctor({ doctor: b }));
    expect(older.cancelled).toBe(false);
    request('POST', 'doctors/b/favorites').flush(null);
    expect(older.cancelled).toBe(true);
    colleagues().flush([{ ...b, favorite: true }]);
    expect(isBookmarked()).toBe(true);

    dispatch(DoctorPageActions.doctorDetailPageEntered({ doctorId: 'b' }));
    colleagues().flush([b]);
    expect(isBookmarked()).toBe(false);
  });

  it('get the practice when it connects for all its doctors, and lose it with the connection', () => {
    const { dispatch, mine, read, request } = setUpOwn();
    const bern = doctor('b', { ...through('bern'), organization: { id: 'bern' } });
    dispatch(DoctorPageActions.loadDoctorSuccess({ doctor: bern }));
    dispatch(DoctorConnectActions.connectWithDoctorSuccess({ doctor: bern, connection: PROCESSING }));
    request('GET', 'doctors/bern').flush(practice('bern', through('bern')));
    expect(mine()).toEqual(['a', 'bern']);

    dispatch(DoctorConnectActions.connectWithDoctorFinished({ doctor: bern, connection: CONNECTED }));
    const statusOf = (id: string) => read(selectEntities)[id]?.extensions?.doctorConnect?.connection?.status;
    expect([statusOf('b'), statusOf('bern')]).toEqual(['CONNECTED', 'CONNECTED']);

    dispatch(DoctorConnectActions.disconnectFromDoctorSucceeded({ doctorId: 'b', connectId: 'bern' }));
    expect([statusOf('b'), statusOf('bern')]).toEqual(['DISCONNECTED', 'DISCONNECTED']);
    expect(mine()).toEqual(['a']);
  });

  it('bear a connection with a practice that could not be read', () => {
    const { dispatch, mine } = setUpOwn();
    const unknown = doctor('x', through('nowhere'));
    dispatch(DoctorConnectActions.connectWithDoctorFinished({ doctor: unknown, connection: CONNECTED }));
    dispatch(DoctorConnectActions.disconnectFromDoctorSucceeded({ doctorId: 'x', connectId: 'nowhere' }));
    expect(mine()).toEqual(['a']);
  });
});

it('shows who is known at once, and what a practice has answered meanwhile', () => {
  const { dispatch, read, request } = setUp();
  const status = () => read(selectEntities)['p']?.extensions?.doctorConnect?.connection?.status;
  const entered = DoctorPageActions.doctorDetailPageEntered({ doctorId: 'p' });
  dispatch(entered);
  expect(read(selectDoctorRequestState)).toMatchObject({ data: undefined, loading: true });
  request('GET', 'doctors/p').flush(practice('p', through('p', PROCESSING)));

  dispatch(entered);
  expect(status()).toBe('PROCESSING');
  request('GET', 'doctors/p').error(new ProgressEvent('error'));
  expect(read(selectDoctorRequestState)).toMatchObject({ data: { id: 'p' }, success: true });

  dispatch(DoctorPageActions.doctorDetailPageResumed({ doctorId: 'p' }));
  request('GET', 'doctors/p').flush(practice('p', through('p', CONNECTED)));
  expect(status()).toBe('CONNECTED');

  dispatch(entered);
  const older = request('GET', 'doctors/p');
  dispatch(DoctorConnectActions.disconnectFromDoctorSucceeded({ doctorId: 'p', connectId: 'p' }));
  expect([status(), older.cancelled]).toEqual(['DISCONNECTED', true]);
});

it('never shows a doctor as loaded who could not be read', () => {
  const { dispatch, read, request } = setUp();
  dispatch(DoctorPageActions.doctorDetailPageEntered({ doctorId: 'a' }));
  request('GET', 'doctors/a').flush('', { status: 404, statusText: 'Unknown' });
  expect(read(selectDoctorRequestState)).toMatchObject({ data: undefined, success: false, error: GONE });

  dispatch(DoctorPageActions.loadDoctorRetried({ doctorId: 'a' }));
  request('GET', 'doctors/a').flush(doctor('a'));
  request('GET', 'providers/public/see/doctors').flush([doctor('a'), doctor('b')]);

  dispatch(DoctorPageActions.doctorDetailPageEntered({ doctorId: 'b' }));
  expect(read(selectDoctorRequestState)).toMatchObject({ data: { id: 'b' }, success: true });
});
