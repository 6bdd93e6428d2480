import { HTTP_INTERCEPTORS } from '@angular/common/http';
import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { Actions } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { AirshipService } from '@vylo/analytics/public/airship.service';
import { ApiInterceptor } from '@vylo/identity/public/api.interceptor';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { environment } from '@vylo/core/settings/environment';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { appReady, go, resetApp } from '@vylo/core/store/core.actions';
import { SharedAuthService } from '@vylo/identity/public/shared-auth.service';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { InsuranceModelActions } from '@vylo/onboarding/public/insurance-model.actions';
import { HelloPageActions, InsurerSelectActions } from '@vylo/onboarding/public/insurer-select.actions';
import { ProfileActions, createUpdateProfileAction } from './public/profile.actions';
import { selectProfile } from './public/profile.selectors';
import type { UserProfile } from './public/user-profile';
import { ModalHelperService } from '@vylo/ui/modals/modal-helper.service';
import { of } from 'rxjs';
import { TEXTS, setUpApp } from '../../testing/app';
import { holdSecondTries } from '../../testing/second-tries';
import { ProfileModule } from './profile.module';

const known: UserProfile = {
  language: 'de',
  firstName: 'Anna',
  basicInsurance: { insurerId: '8', dataSharingConsent: null },
};
const address = (path: string) => `${environment.apiUrl}profile/${path}`;

const termsAccepted = createUpdateProfileAction('[Test] Terms Accepted', {
  mapToProfile: ({ termsDate }: { termsDate: string; dataSharingConsent: boolean | null }) => ({
    termsAcceptVersion: termsDate,
  }),
  updateSuccessAction: ProfileActions.updateProfileTermsVersionSucceeded,
});

function setUp(who: 'guest' | 'user' | 'nobody') {
  const notify = { notifyError: vi.fn(), notifySuccess: vi.fn() };
  const ask = vi.fn(() => of(true));
  const setProfileAttributes = vi.fn();
  const { store } = setUpApp(
    [
      importProvidersFrom(ProfileModule),
      { provide: NotifyService, useValue: notify },
      { provide: AirshipService, useValue: { getAttributesFromProfile: vi.fn(), setProfileAttributes } },
      { provide: ModalHelperService, useValue: { ask } },
      { provide: HTTP_INTERCEPTORS, useClass: ApiInterceptor, multi: true },
      {
        provide: SharedAuthService,
        useValue: { getAccessTokenSilently: () => of({ access_token: 'token' }) },
      },
    ],
    { isPreviewMode: who === 'guest', cachedUserData: known },
  );
  const idTokenClaims = who === 'user' ? { email: 'anna@vylo.example' } : null;
  store.dispatch(
    SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState: { idTokenClaims, user: null } }),
  );
  const seen: Action[] = [];
  TestBed.inject(Actions).subscribe((action) => seen.push(action));
  const backend = TestBed.inject(HttpTestingController);
  return {
    store,
    seen,
    notify,
    ask,
    setProfileAttributes,
    backend,
    profile: store.selectSignal(selectProfile),
    /** The one open request, as "METHOD path", with its body. */
    request: (what: string) => {
      const [method, path = ''] = what.split(' ');
      return backend.expectOne({ method, url: address(path) });
    },
  };
}

describe('profile at start and after a login', () => {
  it('comes from the backend for a user only', () => {
    const app = setUp('user');
    app.store.dispatch(appReady());
    app.request('GET profiles').flush({ ...known, firstName: 'Lea' });
    expect(app.profile()?.firstName).toBe('Lea');
  });

  it.each(['guest', 'nobody'] as const)('is not asked for by %s', (who) => {
    const app = setUp(who);
    app.store.dispatch(appReady());
    app.backend.verify();
  });

  it.each([
    ['the backend fails', 500, TEXTS.common.error.actionFailed],
    ['there is no connection', 0, TEXTS.auth.profile.noConnection],
  ])('is the known one when %s, and the user hears it', (_what, status, message) => {
    const app = setUp('user');
    app.store.dispatch(appReady());
    const request = app.request('GET profiles');
    if (status) request.flush('', { status, statusText: 'Broken' });
    else request.error(new ProgressEvent('error'));
    expect(app.profile()).toEqual(known);
    expect(app.notify.notifyError).toHaveBeenCalledExactlyOnceWith(message);
  });

  it('ends the login also when the backend refuses the fresh token', () => {
    const app = setUp('nobody');
    const response = { id_token: `.${btoa('{"email":"anna@vylo.example"}')}.`, access_token: 'token' };
    app.store.dispatch(SharedAuthActions.auth0LoginSucceeded({ response }));
    app.request('GET profiles').flush('', { status: 401, statusText: 'Unauthorized' });
    expect(app.seen).toContainEqual(ProfileActions.loadUserProfileAfterAuthenticationFailed());
  });
});

describe('the push service', () => {
  it.each([
    ['guest', 1],
    ['user', 1],
    ['nobody', 0],
  ] as const)('learns of each change for %s', (who, times) => {
    const app = setUp(who);
    app.setProfileAttributes.mockClear();
    app.store.dispatch(ProfileActions.updateEmailSucceeded({ email: 'new@vylo.example' }));
    expect(app.setProfileAttributes).toHaveBeenCalledTimes(times);
  });
});

describe('changes to the profile', () => {
  it('stay with a guest', () => {
    const app = setUp('guest');
    app.store.dispatch(ProfileActions.languageUpdated({ lang: 'fr' }));
    app.store.dispatch(termsAccepted({ termsDate: '2026-01-01', dataSharingConsent: null }));
    app.store.dispatch(InsurerSelectActions.insurerSelected({ insurerId: '32' }));
    app.backend.verify();
    expect(app.profile()).toMatchObject({
      language: 'fr',
      firstName: 'Anna',
      termsAcceptVersion: '2026-01-01',
      basicInsurance: { insurerId: '32', confirmed: expect.any(String) },
    });
  });

  it.each([
    ['/auth/profile/data/personal', true],
    ['/page/home', false],
  ])('go to the backend one after another, and lead on from %s: %s', (url, leadsOn) => {
    const app = setUp('user');
    vi.spyOn(TestBed.inject(Router), 'url', 'get').mockReturnValue(url);
    app.store.dispatch(ProfileActions.languageUpdated({ lang: 'fr' }));
    app.store.dispatch(ProfileActions.personalInformationUpdated({ userProfile: { firstName: 'Lea' } }));

    const first = app.request('PUT profiles');
    expect(first.request.body).toEqual({ language: 'fr' });
    first.flush({ ...known, language: 'fr' });
    expect(app.notify.notifySuccess).not.toHaveBeenCalled();

    app.request('PUT profiles').flush({ ...known, language: 'fr', firstName: 'Lea' });
    expect(app.profile()).toMatchObject({ language: 'fr', firstName: 'Lea' });
    expect(app.notify.notifySuccess).toHaveBeenCalledWith(TEXTS.auth.personalDetails.saveSuccessMessage);
    expect(app.seen.some(({ type }) => type === go.type)).toBe(leadsOn);
  });

  it('are dropped with the session: neither a late answer nor a waiting change outlives it', () => {
    const app = setUp('user');
    app.store.dispatch(ProfileActions.userProfileUpdated({ userProfile: { city: 'Bern' } }));
    app.store.dispatch(ProfileActions.userProfileUpdated({ userProfile: { city: 'Basel' } }));
    const running = app.request('PUT profiles');
    app.store.dispatch(SharedAuthActions.userSessionExpired());
    app.store.dispatch(resetApp({ isFullReset: false }));
    expect(running.cancelled).toBe(true);
    app.backend.verify();
    expect(app.profile()).toBeUndefined();
  });

  it('need an insurer when they come from the first page', () => {
    const app = setUp('user');
    app.store.dispatch(HelloPageActions.getStartedClicked({}));
    app.backend.verify();
  });
});

describe('insurance data', () => {
  it('are saved after the birth date', () => {
    const app = setUp('user');
    const changes = { basicInsurance: { cardId: '80756000321234567899' }, birthdate: '1980-01-01' };
    app.store.dispatch(ProfileActions.saveInsuranceDetailsAndBirthdateClicked(changes));
    app.request('PUT profiles').flush({ ...known, birthdate: '1980-01-01' });
    app.request('PATCH basic-insurance').flush({ insurerId: '8', ...changes.basicInsurance });
    expect(app.profile()).toMatchObject(changes);
  });

  it('go without a birth date when none is given', () => {
    const app = setUp('user');
    app.store.dispatch(
      ProfileActions.saveInsuranceDetailsAndBirthdateClicked({ basicInsurance: {}, birthdate: '' }),
    );
    app.request('PATCH basic-insurance').flush('', { status: 400, statusText: 'Refused' });
    expect(app.notify.notifyError).toHaveBeenCalledWith(TEXTS.common.error.actionFailed);
  });

  it('are deleted when the user means it', async () => {
    const app = setUp('user');
    app.ask.mockReturnValueOnce(of(false));
    app.store.dispatch(ProfileActions.deleteInsuranceModelClicked());
    await vi.waitFor(() => expect(app.ask).toHaveBeenCalledTimes(1));
    app.backend.verify();
    app.store.dispatch(ProfileActions.deleteInsuranceModelClicked());
    await vi.waitFor(() => expect(app.ask).toHaveBeenCalledTimes(2));
    app.request('DELETE basic-insurance').flush({ insurerId: '8', modelId: null });
    expect(app.profile()?.basicInsurance).toEqual({ insurerId: '8', modelId: null });
  });

  it('that the user has begun to load are remembered beside what else was tried', async () => {
    const app = setUp('user');
    const storage = TestBed.inject(StorageService);
    await storage.setJSON(StorageKey.EXPERIMENTS, { other: true });
    app.store.dispatch(ProfileActions.insuranceReminderFollowed());
    expect(app.seen.at(-1)).toEqual(InsuranceModelActions.startInsuranceLoadClicked());
    await vi.waitFor(async () =>
      expect(await storage.getJSON(StorageKey.EXPERIMENTS)).toEqual({
        other: true,
        hasStartedVavurUnreadIconExperiment: true,
      }),
    );
  });

  it('are not deleted for a guest', () => {
    const app = setUp('guest');
    app.store.dispatch(ProfileActions.insuranceModelDeleted());
    app.backend.verify();
  });
});

describe('consents', () => {
  it('to data sharing are saved after the terms, when the user was asked', () => {
    const app = setUp('user');
    for (const dataSharingConsent of [null, true]) {
      app.store.dispatch(termsAccepted({ termsDate: '2026-01-01', dataSharingConsent }));
      app.request('PUT profiles').flush(known);
    }
    app.request('PATCH basic-insurance').flush({ insurerId: '8', dataSharingConsent: true });
    expect(app.seen.at(-1)).toMatchObject({ dataSharingConsentChanged: true });
    expect(app.profile()?.basicInsurance?.dataSharingConsent).toBe(true);
  });

  it('show at once for the data exchange, and go back when they were not taken', () => {
    const app = setUp('user');
    app.store.dispatch(ProfileActions.updateDataManagement({ kuravo: false }));
    expect(app.profile()?.dataManagement).toEqual({ kuravo: false });
    app.request('PATCH datamanagement').flush('', { status: 500, statusText: 'Broken' });
    expect(app.notify.notifyError).not.toHaveBeenCalled();
    app.request('GET profiles').flush({ ...known, dataManagement: { kuravo: true } });
    expect(app.profile()?.dataManagement).toEqual({ kuravo: true });
    expect(app.notify.notifyError).toHaveBeenCalledWith(TEXTS.common.error.actionFailed);
  });

  it.each([
    {
      choice: ProfileActions.dataSharingConsentToggled({ dataSharingConsent: true }),
      saving: 'PATCH basic-insurance',
      taken: { basicInsurance: { insurerId: '8', dataSharingConsent: true } },
    },
    {
      choice: ProfileActions.emailSubscriptionToggled({ on: true }),
      saving: 'POST accept-emails',
      taken: { acceptEmails: true },
    },
    {
      choice: ProfileActions.updateDataManagement({ kuravo: true }),
      saving: 'PATCH datamanagement',
      taken: { dataManagement: { kuravo: true } },
    },
    {
      choice: ProfileActions.updatePersonalisation({
        personalisation: { familyCare: true },
        showToast: false,
      }),
      saving: 'PATCH personalisation',
      taken: { personalisation: { familyCare: true } },
    },
  ])('by $saving show as they were taken when no answer comes', ({ choice, saving, taken }) => {
    const askAgainNow = holdSecondTries();
    const app = setUp('user');
    app.store.dispatch(choice);
    app.request(saving).error(new ProgressEvent('error'));
    askAgainNow();
    app.request(saving).error(new ProgressEvent('error'));
    const outdated = app.request('GET profiles');
    // A newer choice counts: of what the older one is waiting for, nothing is left.
    app.store.dispatch(choice);
    expect(outdated.cancelled).toBe(true);
    app.request(saving).error(new ProgressEvent('error'));
    askAgainNow();
    app.request(saving).error(new ProgressEvent('error'));
    app.request('GET profiles').flush({ ...known, ...taken });
    app.backend.match(address('email-channel')).forEach((request) => request.flush({ channelId: 'c' }));
    expect(app.profile()).toMatchObject(taken);
    expect(app.notify.notifyError).not.toHaveBeenCalled();
    app.backend.verify();
  });

  it('to the data exchange stay when the user thinks better of it', async () => {
    const app = setUp('user');
    app.ask.mockReturnValueOnce(of(false));
    app.store.dispatch(ProfileActions.deactivateDataExchangeClicked());
    await vi.waitFor(() => expect(app.ask).toHaveBeenCalled());
    app.backend.verify();
    expect(app.profile()?.dataManagement).toEqual({ kuravo: true });
  });

  it('stay as stored when saving fails', () => {
    const app = setUp('user');
    app.store.dispatch(
      ProfileActions.updatePersonalisation({ personalisation: { familyCare: true }, showToast: false }),
    );
    app.request('PATCH personalisation').flush('', { status: 400, statusText: 'Refused' });
    expect(app.profile()?.personalisation).toBeUndefined();
    expect(app.notify.notifyError).toHaveBeenCalledWith(TEXTS.common.error.actionFailed);
  });
});
