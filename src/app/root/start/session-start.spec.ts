import { HTTP_INTERCEPTORS } from '@angular/common/http';
import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { Actions } from '@ngrx/effects';
import { AirshipService } from '@vylo/analytics/public/airship.service';
import { ApiInterceptor } from '@vylo/identity/public/api.interceptor';
import { logger } from '@vylo/core/logger/logger';
import { LoadingOverlayService } from '@vylo/core/modals/loading-overlay.service';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { environment } from '@vylo/core/settings/environment';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { addToRedirectList, appReady, appResumed, goAsRoot } from '@vylo/core/store/core.actions';
import { selectRedirectList } from '@vylo/core/store/core.store';
import { AFTER_LOGIN, RedirectKey } from '@vylo/core/store/redirects';
import { LoginErrorCode } from '@vylo/identity/public/login-errors';
import { SharedAuthService } from '@vylo/identity/public/shared-auth.service';
import { SharedAuthActions, selectIsEmailVerified } from '@vylo/identity/public/shared-auth.store';
import { NEVER, of, throwError } from 'rxjs';
import { setUpApp } from '../../../testing/app';
import { ProfileModule } from '@vylo/profile/profile.module';
import { LoginWindowService } from '@vylo/identity/session/login-window.service';
import { SharedAuthModule } from '@vylo/identity/session/shared-auth.module';

const profiles = `${environment.apiUrl}profile/profiles`;
const claims = { email: 'anna@vylo.example', email_verified: false };
const tokens = { id_token: `head.${btoa(JSON.stringify(claims))}.signature`, access_token: 'token' };
const session = { idTokenClaims: claims, user: null };

describe('session', () => {
  const identity = {
    authenticate: vi.fn(() => of(tokens)),
    logout: vi.fn(() => of(undefined)),
    getAccessTokenSilently: () => of(tokens),
    isEmailConfirmed: vi.fn(() => of(true)),
  };
  const overlay = { hideSilently: vi.fn(() => Promise.resolve()) };
  const push = {
    identify: vi.fn(() => Promise.resolve()),
    getAttributesFromProfile: () => ({}),
    setProfileAttributes: () => Promise.resolve(),
    reset: vi.fn(() => Promise.resolve()),
  };

  function setUp(known?: Parameters<typeof setUpApp>[1]) {
    const { store } = setUpApp(
      [
        importProvidersFrom(SharedAuthModule, ProfileModule),
        { provide: AirshipService, useValue: push },
        { provide: HTTP_INTERCEPTORS, useClass: ApiInterceptor, multi: true },
        { provide: LoadingOverlayService, useValue: overlay },
        { provide: LoginWindowService, useValue: { untilGivenUp: (login$: unknown) => login$ } },
        { provide: NotifyService, useValue: { notifyError: () => undefined } },
        { provide: SharedAuthService, useValue: identity },
      ],
      known,
    );
    const seen: string[] = [];
    TestBed.inject(Actions).subscribe((action) => {
      seen.push(
        action.type === goAsRoot.type ? `go to ${(action as ReturnType<typeof goAsRoot>).path}` : action.type,
      );
    });
    return { store, seen, backend: TestBed.inject(HttpTestingController) };
  }

  beforeEach(() => {
    vi.useFakeTimers();
    vi.spyOn(logger, 'error').mockReturnValue();
  });
  afterEach(() => vi.useRealTimers());

  const authenticated = SharedAuthActions.userAuthenticated.type;
  const failed = SharedAuthActions.userAuthenticationFailed.type;

  it('begins with the profile, and does not wait for services that only measure', async () => {
    push.identify.mockReturnValue(new Promise(() => undefined));
    const { store, seen, backend } = setUp();
    store.dispatch(SharedAuthActions.startUserAuthentication({ mode: 'login' }));
    backend.expectOne(profiles).flush({ userId: '1', language: 'fr', basicInsurance: null });
    await vi.advanceTimersByTimeAsync(4900);
    expect(seen).not.toContain(authenticated);
    await vi.advanceTimersByTimeAsync(200);
    expect(seen).toContain(authenticated);
    expect(overlay.hideSilently).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(500);
    expect(overlay.hideSilently).toHaveBeenCalledOnce();
  });

  it('that the backend refuses at once ends the login', async () => {
    const { store, seen, backend } = setUp();
    store.dispatch(SharedAuthActions.startUserAuthentication({ mode: 'login' }));
    backend.expectOne(profiles).flush('', { status: 401, statusText: 'Unauthorized' });
    await vi.advanceTimersByTimeAsync(500);
    expect(seen).toContain(failed);
    expect(seen).not.toContain('go to /auth/login');
    // Else a reload would open the account.
    expect(identity.logout).toHaveBeenCalledOnce();
    expect(overlay.hideSilently).toHaveBeenCalledOnce();
  });

  it('makes no guest of somebody whose profile does not load', async () => {
    const { store, seen, backend } = setUp();
    store.dispatch(SharedAuthActions.startUserAuthentication({ mode: 'login' }));
    backend.expectOne(profiles).flush('', { status: 500, statusText: 'Internal Server Error' });
    await vi.advanceTimersByTimeAsync(500);
    expect(seen).toContain(failed);
    expect(identity.logout).not.toHaveBeenCalled();
    expect(await TestBed.inject(StorageService).get(StorageKey.PREVIEW_MODE)).toBe(false);
  });

  it('leaves no trace when somebody thinks better of logging in', async () => {
    identity.authenticate.mockReturnValueOnce(
      throwError(() => new Error(LoginErrorCode.NO_DEEPLINK_AFTER_CLOSE_ERROR)),
    );
    const { store } = setUp();
    const link = { key: RedirectKey.DEEP_LINK, route: { path: ['/dossier'] } };
    store.dispatch(addToRedirectList({ routes: [...AFTER_LOGIN, link] }));
    store.dispatch(SharedAuthActions.startUserAuthentication({ mode: 'login' }));
    await vi.advanceTimersByTimeAsync(0);
    expect(overlay.hideSilently).toHaveBeenCalledOnce();
    expect(logger.error).not.toHaveBeenCalled();
    expect(store.selectSignal(selectRedirectList)()).toEqual([link]);
  });

  it.each`
    who                      | url             | isPreviewMode | isAuthenticating | leads
    ${'a user'}              | ${'/page/home'} | ${false}      | ${false}         | ${true}
    ${'a user'}              | ${'/sos'}       | ${false}      | ${false}         | ${false}
    ${'somebody logging in'} | ${'/page/home'} | ${false}      | ${true}          | ${false}
    ${'a guest'}             | ${'/page/home'} | ${true}       | ${false}         | ${false}
  `(
    'lost by $who at $url leads to the login page: $leads',
    ({ url, isPreviewMode, isAuthenticating, leads }) => {
      const { store, seen } = setUp({ isPreviewMode });
      vi.spyOn(TestBed.inject(Router), 'url', 'get').mockReturnValue(url);
      if (isAuthenticating) {
        identity.authenticate.mockReturnValueOnce(NEVER);
        store.dispatch(SharedAuthActions.startUserAuthentication({ mode: 'login' }));
      }
      store.dispatch(SharedAuthActions.unknownOrInvalidAccessTokenDetected());
      expect(seen.includes('go to /auth/login')).toBe(leads);
    },
  );

  it('is remembered by name, however often its loss is reported', async () => {
    const { store } = setUp();
    store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState: session }));
    store.dispatch(SharedAuthActions.unknownOrInvalidAccessTokenDetected());
    store.dispatch(SharedAuthActions.unknownOrInvalidRefreshTokenDetected());
    await vi.advanceTimersByTimeAsync(0);
    vi.useRealTimers();
    expect(await TestBed.inject(StorageService).getJSON(StorageKey.REMEMBER_ME)).toEqual({
      email: 'anna@vylo.example',
    });
  });

  it('learns of a confirmed e-mail address, and asks no more than needed', async () => {
    const { store } = setUp();
    store.dispatch(SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState: session }));
    identity.isEmailConfirmed.mockReturnValueOnce(of(false));
    store.dispatch(appReady());
    store.dispatch(appResumed());
    expect(identity.isEmailConfirmed).toHaveBeenCalledOnce();
    expect(store.selectSignal(selectIsEmailVerified)()).toBe(false);

    await vi.advanceTimersByTimeAsync(2000);
    store.dispatch(appResumed());
    expect(store.selectSignal(selectIsEmailVerified)()).toBe(true);
    await vi.advanceTimersByTimeAsync(2000);
    store.dispatch(appResumed());
    expect(identity.isEmailConfirmed).toHaveBeenCalledTimes(2);
  });
});
