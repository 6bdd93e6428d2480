import { HttpTestingController, type TestRequest } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, EffectsModule, ofType } from '@ngrx/effects';
import { FlowEngineActions } from '@vylo/booking/public/flow-engine.actions';
import { GenericAppointmentActions } from '@vylo/booking/public/generic-appointment.actions';
import { GoscheduleAppointmentActions } from '@vylo/booking/public/goschedule-appointment.actions';
import { MedicosearchAppointmentActions } from '@vylo/booking/public/medicosearch-appointment.actions';
import { logger } from '@vylo/core/logger/logger';
import { environment } from '@vylo/core/settings/environment';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import {
  appReady,
  appResumed,
  notifyError,
  resetApp,
  setConnectionStatusOnline,
} from '@vylo/core/store/core.actions';
import { defaultLayout } from '@vylo/home/public/default-layout';
import type { LayoutConfig } from '@vylo/home/public/layout-config';
import { LayoutActions, selectLayoutState } from '@vylo/home/public/layout.store';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { InsurerSelectActions } from '@vylo/onboarding/public/insurer-select.actions';
import { PharmacyAppointmentActions } from '@vylo/pharmacy/public/pharmacy-appointment.actions';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { TelemedicineActions } from '@vylo/telemedicine/public/telemedicine.actions';
import { TEXTS, setUpApp } from '../../../testing/app';
import { AppointmentRemindersEffects } from './appointment-reminders.effects';
import { LayoutEffects } from './layout.effects';

const address = `${environment.apiUrl}content/layout`;
const card = (id: string, type = 'TEXT') => ({ id, hideable: true, frontside: { type }, backside: null });
const sent: LayoutConfig = { ...defaultLayout(), version: '1', spotlights: [card('a'), card('b/c')] };
const askedFor = { insurerId: '8', language: 'fr', accountId: null, trackingGroupId: 7 } as const;
const held: LayoutConfig = { ...sent, askedFor };
const newer: LayoutConfig = { ...sent, spotlights: [...sent.spotlights, card('c', 'HOLOGRAM')] };

describe('layout', () => {
  beforeEach(() => {
    vi.useFakeTimers();
    localStorage.clear();
  });
  afterEach(() => vi.useRealTimers());

  function setUp({ insurerId = '8' as string | null, isLoggedIn = false } = {}) {
    const { store } = setUpApp(
      [importProvidersFrom(EffectsModule.forFeature([LayoutEffects, AppointmentRemindersEffects]))],
      {
        cachedUserData: { language: 'fr', trackingGroupId: 7, basicInsurance: { insurerId } },
      },
    );
    if (isLoggedIn) {
      const auth0ClientState = { idTokenClaims: { email: 'a@b.ch' }, user: null };
      store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }));
    }
    const backend = TestBed.inject(HttpTestingController);
    const storage = TestBed.inject(StorageService);
    return {
      store,
      state: store.selectSignal(selectLayoutState),
      keep: (layout: LayoutConfig) => storage.setSecureJSON(StorageKey.LAYOUT, layout),
      kept: () => storage.getSecureJSON(StorageKey.LAYOUT),
      /** The one request that is out once the app has come to rest. */
      request: async (): Promise<TestRequest> => {
        await vi.advanceTimersByTimeAsync(20);
        return backend.expectOne(({ url }) => url.startsWith(address));
      },
    };
  }

  it.each([
    { who: 'guests', isLoggedIn: false, path: 'config' },
    { who: 'users', isLoggedIn: true, path: 'user-config' },
  ])('of $who is fetched once for a burst of reasons, and kept', async ({ isLoggedIn, path }) => {
    const { store, state, kept, request } = setUp({ isLoggedIn });
    store.dispatch(LayoutActions.homePageRefreshed());
    store.dispatch(ProfileActions.languageChangeDetected());
    const out = await request();
    expect(out.request.urlWithParams).toBe(
      `${address}/${path}?insurance=Tessan&locale=fr-CH&trackingGroupId=7`,
    );
    out.flush(newer);
    expect(state()).toMatchObject({ data: sent, loading: false, initialLoading: false });
    expect(await kept()).toMatchObject(sent);
  });

  it.each([
    { whose: 'the user', known: askedFor, data: held },
    { whose: 'somebody else', known: { ...askedFor, accountId: 'anna' }, data: null },
    { whose: 'another insurer', known: { ...askedFor, insurerId: '32' }, data: null },
  ])('of the last time, for $whose, is there before the server answers or not', async ({ known, data }) => {
    const { store, state, keep } = setUp();
    await keep({ ...newer, askedFor: known });
    store.dispatch(appReady());
    await vi.advanceTimersByTimeAsync(0);
    expect(state()).toMatchObject({ data, initialLoading: !data });
  });

  it('is fetched once for a login that leads home, and again for who comes back later', async () => {
    const { store, request } = setUp({ isLoggedIn: true });
    store.dispatch(SharedAuthActions.userAuthenticated());
    (await request()).flush(sent);
    store.dispatch(LayoutActions.homePageEntered());
    await vi.advanceTimersByTimeAsync(5000);
    TestBed.inject(HttpTestingController).verify();
    store.dispatch(LayoutActions.homePageEntered());
    await request();
  });

  it.each([
    FlowEngineActions.successPageEntered,
    FlowEngineActions.bookingUnanswered,
    GenericAppointmentActions.cancelAppointmentSucceeded,
    GenericAppointmentActions.cancelAppointmentFailed,
    GoscheduleAppointmentActions.deleteAppointmentSucceeded,
    MedicosearchAppointmentActions.deleteAppointmentSucceeded,
    PharmacyAppointmentActions.modifyAppointmentSucceeded,
    PharmacyAppointmentActions.modifyAppointmentFailed,
    TelemedicineActions.editAppointmentSuccess,
    TelemedicineActions.deleteAppointmentFailed,
  ])('with the old time of an appointment gives way to a new one: $type', async ({ type }) => {
    const { store, request } = setUp({ isLoggedIn: true });
    store.dispatch(LayoutActions.homePageEntered());
    const old = await request();
    store.dispatch({ type });
    await request();
    expect(old.cancelled).toBe(true);
  });

  it('shows what there is of one that has gaps', async () => {
    const { store, state, request } = setUp();
    store.dispatch(LayoutActions.homePageEntered());
    (await request()).flush({ ...sent, teaserCards: null, shortcutItems: null, featureCards: undefined });
    expect(state().data).toEqual({ ...held, teaserCards: [], shortcutItems: [], featureCards: [] });
  });

  it('that nobody can have after three attempts gives way to the one that is built in', async () => {
    const log = vi.spyOn(logger, 'info').mockReturnValue();
    const { store, state, keep, kept, request } = setUp();
    await keep(held);
    store.dispatch(LayoutActions.homePageEntered());
    for (const status of [500, 503, 404]) {
      (await request()).flush(null, { status, statusText: 'No' });
    }
    expect(state().data).toEqual(defaultLayout(TEXTS));
    expect(await kept()).toEqual(held);
    expect(log).toHaveBeenCalledOnce();
  });

  const offline = new ProgressEvent('offline');

  it.each([
    { what: 'stays without a connection', insurerId: '8', data: held },
    { what: 'does not when it was of another insurer', insurerId: '32', data: defaultLayout(TEXTS) },
  ])('that home has $what, and a refresh ends', async ({ insurerId, data }) => {
    vi.spyOn(logger, 'info').mockReturnValue();
    const { store, state, request } = setUp();
    store.dispatch(LayoutActions.homePageRefreshed());
    (await request()).flush(sent);
    const userProfile = { language: 'fr', trackingGroupId: 7, basicInsurance: { insurerId } } as const;
    store.dispatch(ProfileActions.profileFromCacheLoaded({ userProfile }));
    store.dispatch(LayoutActions.homePageRefreshed());
    for (let attempt = 0; attempt < 3; attempt++) (await request()).error(offline);
    expect(state()).toMatchObject({ data, loading: false });
    await vi.advanceTimersByTimeAsync(2000);
    (await request()).flush(newer);
    expect(state().data).toMatchObject({ ...sent, askedFor: { insurerId } });
  });

  it.each([
    { what: 'when the user comes back', action: appResumed() },
    { what: 'when the phone is online again', action: setConnectionStatusOnline() },
  ])('is loaded anew $what, unless it has just come or a session has ended', async ({ action }) => {
    const { store, request } = setUp({ isLoggedIn: true });
    const backend = TestBed.inject(HttpTestingController);
    store.dispatch(appReady());
    store.dispatch(LayoutActions.homePageEntered());
    (await request()).flush(sent);
    store.dispatch(action);
    await vi.advanceTimersByTimeAsync(4900);
    backend.expectNone(({ url }) => url.startsWith(address));
    await vi.advanceTimersByTimeAsync(100);
    store.dispatch(action);
    await vi.advanceTimersByTimeAsync(20);
    (await request()).flush(newer);
    await vi.advanceTimersByTimeAsync(5000);
    store.dispatch(action);
    store.dispatch(SharedAuthActions.userSessionExpired());
    await vi.advanceTimersByTimeAsync(100);
    backend.expectNone(({ url }) => url.startsWith(address));
  });

  it('does not let a refresh wait when there is nothing to fetch, and a running one goes on', async () => {
    const { store, state, request } = setUp();
    store.dispatch(LayoutActions.homePageEntered());
    const running = await request();
    const userProfile = { language: 'fr', basicInsurance: null } as const;
    store.dispatch(ProfileActions.profileFromCacheLoaded({ userProfile }));
    store.dispatch(LayoutActions.guidePageRefreshed());
    await vi.advanceTimersByTimeAsync(20);
    expect(state()).toMatchObject({ data: defaultLayout(TEXTS), loading: false });
    running.flush(sent);
    expect(state().data).toEqual(held);
  });

  it('is there, too, when the app opens on another tab and the device holds none', async () => {
    const { store, state, request } = setUp();
    store.dispatch(LayoutActions.guidePageEntered());
    (await request()).flush(sent);
    expect(state()).toMatchObject({ data: sent, initialLoading: false });
  });

  it('is the built-in one on every tab for who has no insurer', () => {
    const { store, state } = setUp({ insurerId: null });
    store.dispatch(LayoutActions.doctorPageEntered());
    expect(state()).toMatchObject({ data: { version: 'default' }, initialLoading: false });
  });

  it('of a user who has left is dropped', async () => {
    const { store, state, kept, request } = setUp();
    store.dispatch(LayoutActions.homePageEntered());
    const running = await request();
    store.dispatch(resetApp({ isFullReset: false }));
    expect(running.cancelled).toBe(true);
    expect(state().data).toBeNull();
    expect(await kept()).toBeNull();
  });

  it('comes back when the choice of an insurer could not be saved', () => {
    const { store, state } = setUp({ insurerId: null });
    store.dispatch(LayoutActions.homePageEntered());
    store.dispatch(InsurerSelectActions.insurerSelected({ insurerId: '8' }));
    expect(state().initialLoading).toBe(true);
    store.dispatch(InsurerSelectActions.insurerSelectedFailed());
    expect(state().initialLoading).toBe(false);
    const [card] = state().data?.spotlights ?? [];
    expect(card?.frontside.cardText).toBe(TEXTS.app.spotlights.dummySpotlight.title);
  });

  it('is fetched for who chooses the same insurer once more', async () => {
    const { store, state, request } = setUp();
    store.dispatch(LayoutActions.loadLayoutSucceeded({ layoutConfig: held }));
    store.dispatch(InsurerSelectActions.insurerSelected({ insurerId: '8' }));
    expect(state().initialLoading).toBe(true);
    (await request()).flush(held);
    expect(state().initialLoading).toBe(false);
  });

  it('stays without a card that was hidden, also at the next start and when the server does not hear', async () => {
    vi.spyOn(logger, 'error').mockReturnValue();
    const { store, state, kept, request } = setUp({ isLoggedIn: true });
    store.dispatch(LayoutActions.loadLayoutSucceeded({ layoutConfig: held }));
    const notified = vi.fn();
    TestBed.inject(Actions)
      .pipe(ofType(notifyError))
      .subscribe(({ message }) => notified(message));
    const tap = { spotlightType: 'TEXT', side: 'front', step: 1 } as const;
    store.dispatch(LayoutActions.spotlightCardHidden({ ...tap, id: 'b/c' }));
    const hiding = await request();
    expect(hiding.request.url).toBe(`${address}/user-config/spotlights/hidden/b%2Fc`);
    hiding.flush(null, { status: 500, statusText: 'No' });
    expect(notified).toHaveBeenCalledWith(TEXTS.common.error.actionFailed);
    expect(state().data?.spotlights).toEqual([card('a')]);
    expect(await kept()).toEqual({ ...held, spotlights: [card('a')] });
  });
});
