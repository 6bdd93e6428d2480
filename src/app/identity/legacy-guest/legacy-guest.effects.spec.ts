import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, ofType } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { environment } from '@vylo/core/settings/environment';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { resetApp } from '@vylo/core/store/core.actions';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { LegacyGuestActions, selectHasLegacyGuest } from '@vylo/identity/public/legacy-guest.store';
import { LegalActions, legalFeature } from '@vylo/identity/public/legal.store';
import type { GuestSession } from '@vylo/identity/public/session.types';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';
import { NEVER } from 'rxjs';
import { setUpApp } from '../../../testing/app';
import { LegacyGuestModule } from './legacy-guest.module';

const address = `${environment.auth0.tenantUrl}/oauth/token`;
const guestSession: GuestSession = {
  userId: '1',
  isGuest: true,
  guestUsername: 'guest',
  guestPassword: 'pw',
};

function setUp(known: GuestSession | undefined) {
  const openVyloPlusModal = vi.fn(() => NEVER);
  const { store } = setUpApp(
    [
      importProvidersFrom(LegacyGuestModule, StoreModule.forFeature(legalFeature)),
      { provide: VyloPlusModalService, useValue: { openVyloPlusModal } },
    ],
    { guestSession: known, isPreviewMode: true },
  );
  const reset = vi.fn();
  TestBed.inject(Actions).pipe(ofType(resetApp)).subscribe(reset);
  return { store, reset, openVyloPlusModal, identity: TestBed.inject(HttpTestingController) };
}

describe('a guest of earlier versions', () => {
  it.each`
    what                       | status | answer                            | offers | resets
    ${'is known'}              | ${200} | ${{ access_token: 'x' }}          | ${1}   | ${0}
    ${'is refused'}            | ${403} | ${{ error: 'invalid_grant' }}     | ${0}   | ${1}
    ${'asks too often'}        | ${429} | ${{ error: 'too_many_requests' }} | ${0}   | ${0}
    ${'meets a broken server'} | ${500} | ${null}                           | ${0}   | ${0}
  `('who $what gets $offers offer and $resets reset', ({ status, answer, offers, resets }) => {
    const { store, identity, openVyloPlusModal, reset } = setUp(guestSession);
    store.dispatch(LayoutActions.homePageEntered());
    store.dispatch(LayoutActions.homePageEntered());
    const request = identity.expectOne(address);
    expect(request.request.body).toMatchObject({ username: 'guest', password: 'pw' });
    request.flush(answer, { status, statusText: 'x' });
    expect(openVyloPlusModal).toHaveBeenCalledTimes(offers);
    expect(reset).toHaveBeenCalledTimes(resets);
  });

  it('takes what is known along into the new account, and is a guest no longer', async () => {
    const { store } = setUp(guestSession);
    await TestBed.inject(StorageService).setSecureJSON(StorageKey.USER_SESSION, guestSession);
    const userProfile = { language: 'de', gender: 'f', height: null, basicInsurance: null } as const;
    store.dispatch(ProfileActions.profileFromCacheLoaded({ userProfile }));
    const started = vi.fn();
    TestBed.inject(Actions).pipe(ofType(SharedAuthActions.startUserAuthentication)).subscribe(started);
    store.dispatch(LegacyGuestActions.migrateGuestUserClicked({ mode: 'login' }));
    expect(started.mock.lastCall?.[0].options).toEqual({
      overrideParams: { guestUsername: 'guest', guestPassword: 'pw', gender: 'f' },
    });

    const terms = { version: '2026-01-01', content: {}, privacyPolicyContent: {}, assets: null };
    store.dispatch(LegalActions.loadTermsOfUseSuccess({ terms }));
    store.dispatch(LegacyGuestActions.migrateGuestUserClicked({ mode: 'signup' }));
    expect(started.mock.lastCall?.[0].options).toMatchObject({ termsAcceptVersion: '2026-01-01' });

    const response = { id_token: `head.${btoa('{}')}.signature`, access_token: 'token' };
    store.dispatch(SharedAuthActions.auth0LoginSucceeded({ response }));
    expect(store.selectSignal(selectHasLegacyGuest)()).toBe(false);
    expect(await TestBed.inject(StorageService).getSecureJSON(StorageKey.USER_SESSION)).toBeNull();
  });

  it('is nobody else: without one, home asks nothing', () => {
    const { store, identity } = setUp(undefined);
    store.dispatch(LayoutActions.homePageEntered());
    identity.expectNone(address);
  });
});
