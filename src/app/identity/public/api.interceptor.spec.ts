import { HTTP_INTERCEPTORS, HttpClient } from '@angular/common/http';
import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Actions } from '@ngrx/effects';
import type { Store } from '@ngrx/store';
import { BuildInfo } from '@vylo/core/settings/build-info';
import { environment } from '@vylo/core/settings/environment';
import { selectLocked } from './lock-screen.store';
import type { UserSession } from './session.types';
import { SharedAuthService } from './shared-auth.service';
import { SharedAuthActions } from './shared-auth.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { of, throwError } from 'rxjs';
import { setUpApp } from '../../../testing/app';
import { ApiInterceptor } from './api.interceptor';

const api = environment.apiUrl;
const userInfo = `${environment.auth0.tenantUrl}/userinfo`;
const commit = BuildInfo.gitCommitHash;

describe('request pipeline', () => {
  let store: Store;
  let backend: HttpTestingController;
  let getToken: ReturnType<typeof vi.fn>;
  let answers: string[];
  let dispatched: string[];

  function start({ isPreviewMode = false, isLoggedIn = true } = {}): void {
    getToken = vi.fn(() => of({ access_token: 'token' }));
    ({ store } = setUpApp(
      [
        { provide: HTTP_INTERCEPTORS, useClass: ApiInterceptor, multi: true },
        { provide: SharedAuthService, useValue: { getAccessTokenSilently: getToken } },
      ],
      { isPreviewMode },
    ));
    const claims = isLoggedIn ? { sub: 'anna', email: 'anna@example.ch' } : null;
    store.dispatch(
      SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState: { idTokenClaims: claims, user: null } }),
    );
    backend = TestBed.inject(HttpTestingController);
    answers = [];
    dispatched = [];
    TestBed.inject(Actions).subscribe(({ type }) => dispatched.push(type));
  }

  function request(url: string): void {
    TestBed.inject(HttpClient)
      .get(url)
      .subscribe({
        next: () => answers.push('value'),
        error: (error: Error) => answers.push(error.message),
        complete: () => answers.push('done'),
      });
  }

  /** API key, version and token of the request that went out. */
  function sent(url: string): (string | null)[] {
    request(url);
    const { headers } = backend.expectOne(url).request;
    return ['x-api-key', 'x-app-version', 'Authorization'].map((name) => headers.get(name));
  }

  afterEach(() => {
    selectLocked.clearResult();
    environment.production = false;
  });

  it.each([
    [`${api}profile/profiles`, [environment.apiKey, commit, 'Bearer token']],
    [`${api}content/cities`, [environment.apiKey, commit, null]],
    [`${api}content/cities-of-mine`, [environment.apiKey, commit, 'Bearer token']],
    [`${api}lexicon/medicaments/1336630/description?language=fr`, [environment.apiKey, commit, null]],
    [`${api}healthprovider/pharmacies/search?page=1`, [environment.apiKey, commit, 'Bearer token']],
    ['http://localhost:8080/profile', [environment.apiKey, commit, 'Bearer token']],
    [userInfo, [null, null, 'Bearer token']],
    [`${environment.auth0.tenantUrl}/oauth/token`, [null, null, null]],
    ['https://other.example/localhost/?to=http://localhost/', [null, null, null]],
    ['../../../assets/i18n/de_CH.json', [null, null, null]],
    [`${location.origin}/assets/countries/de.json`, [null, null, null]],
  ])('sends %s with what belongs to it', (url, headers) => {
    start();
    expect(sent(url)).toEqual(headers);
  });

  it('gives no token to whatever listens on the phone itself', () => {
    start();
    environment.production = true;
    expect(sent('http://localhost:8080/profile')).toEqual([null, null, null]);
    expect(sent(`${api}profile/profiles`)[1]).toBe(BuildInfo.appVersion);
  });

  it('asks for the language of the profile', () => {
    start();
    const language = (code: string) => {
      const userProfile = { language: code as 'fr', basicInsurance: null };
      store.dispatch(ProfileActions.profileFromCacheLoaded({ userProfile }));
      request(`${api}content/cities`);
      const [call] = backend.match(`${api}content/cities`).slice(-1);
      return call?.request.headers.get('Accept-Language');
    };
    expect(['fr', 'en', 'rm'].map(language)).toEqual(['fr-CH,fr;q=0.9', 'en-GB,en;q=0.9', null]);
  });

  it('lets a guest ask the backend without a token, and the identity service not at all', () => {
    start({ isPreviewMode: true, isLoggedIn: false });
    expect(sent(`${api}profile/profiles`)).toEqual([environment.apiKey, commit, null]);
    request(userInfo);
    expect(answers).toEqual([`Blocked network request 'GET ${userInfo}' because App is in preview mode`]);
  });

  it('keeps back what needs a token while the app is locked', () => {
    start();
    selectLocked.setResult(true);
    request(`${api}profile/profiles`);
    expect(answers).toEqual([`Blocked network request 'GET ${api}profile/profiles' because App is locked`]);
    expect(getToken).not.toHaveBeenCalled();
  });

  it('ends all requests of a lost session quietly, and reports the loss once', () => {
    start();
    const urls = ['profile/profiles', 'medicalstorage/documents', 'content/dossier-labels'].map(
      (path) => api + path,
    );
    urls.forEach(request);
    const calls = urls.map((url) => backend.expectOne(url));
    calls[1]?.flush('', { status: 401, statusText: 'Unauthorized' });
    expect(answers).toEqual(['done', 'done', 'done']);
    expect(calls.every(({ cancelled }) => cancelled)).toBe(true);
    expect(dispatched).toEqual([SharedAuthActions.unknownOrInvalidAccessTokenDetected.type]);
  });

  it('shows nobody an answer to whoever was logged in before', () => {
    start();
    request(`${api}profile/profiles`);
    const call = backend.expectOne(`${api}profile/profiles`);
    const renewed = { sub: 'anna', email: 'anna.new@example.ch' };
    const logIn = (idTokenClaims: UserSession) =>
      store.dispatch(
        SharedAuthActions.auth0ClientStateUpdated({ auth0ClientState: { idTokenClaims, user: null } }),
      );
    logIn(renewed);
    expect(call.cancelled).toBe(false);
    logIn({ sub: 'beat', email: 'beat@example.ch' });
    expect(call.cancelled).toBe(true);
    expect(answers).toEqual(['done']);
  });

  it.each([
    ['invalid_grant', 'done', [SharedAuthActions.unknownOrInvalidRefreshTokenDetected.type]],
    ['missing_refresh_token', 'done', [SharedAuthActions.unknownOrInvalidRefreshTokenDetected.type]],
    ['timeout', 'no token', []],
  ])('without a token because of "%s" the caller gets "%s"', (error, answer, actions) => {
    start();
    getToken.mockReturnValue(throwError(() => Object.assign(new Error('no token'), { error })));
    request(`${api}profile/profiles`);
    expect(answers).toEqual([answer]);
    expect(dispatched).toEqual(actions);
  });

  it.each([
    ['a question', {}, 30_000],
    ['a document', new FormData(), 180_000],
  ])('does not wait for ever for the answer to %s', (_what, body, limit) => {
    start();
    TestBed.inject(HttpClient).post(`${api}medicalstorage/documents`, body).subscribe();
    expect(backend.expectOne(`${api}medicalstorage/documents`).request.timeout).toBe(limit);
  });

  it('takes null for missing, but for the profile, where it says something', () => {
    start();
    const sentAnswer = { doctor: null, items: [{ id: 1, name: null }] };
    const received = (path: string) => {
      const read = vi.fn();
      TestBed.inject(HttpClient).get(`${api}${path}`).subscribe(read);
      backend.expectOne(`${api}${path}`).flush(sentAnswer);
      return read.mock.lastCall?.[0] as unknown;
    };
    expect(received('content/dossier')).toEqual({ items: [{ id: 1 }] });
    expect(received('profile/profiles')).toEqual(sentAnswer);
  });

  it('leaves every other failure to the caller', () => {
    start();
    request(`${api}profile/profiles`);
    backend.expectOne(`${api}profile/profiles`).flush('', { status: 500, statusText: 'Broken' });
    expect(answers).toEqual([expect.stringContaining('500 Broken')]);
  });
});
