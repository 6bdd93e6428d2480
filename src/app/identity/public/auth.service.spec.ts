import { TestBed } from '@angular/core/testing';
import { Auth0Client, TimeoutError } from '@auth0/auth0-spa-js';
import { Actions, ofType } from '@ngrx/effects';
import { environment } from '@vylo/core/settings/environment';
import { SECURE_STORAGE, type SecureStorage } from '@vylo/core/storage/secure-storage';
import { firstValueFrom } from 'rxjs';
import { memoryStorage, setUpApp } from '../../../testing/app';
import { AuthService } from './auth.service';
import { SharedAuthActions } from './shared-auth.store';

const { audience, clientId, tenantUrl } = environment.auth0;
const KEY = `@@auth0spajs@@::${clientId}`;
const now = () => Math.floor(Date.now() / 1000);

const encode = (part: object) => btoa(JSON.stringify(part)).replace(/=+$/, '');
const idToken = (claims: object) => {
  const standard = { iss: `${tenantUrl}/`, aud: clientId, sub: 'auth0|1', iat: now(), exp: now() + 600 };
  return `${encode({ alg: 'RS256' })}.${encode({ ...standard, ...claims })}.signature`;
};

describe('identity client', () => {
  let phone: SecureStorage;
  let auth: AuthService;
  let reported: unknown[];
  /** Answers the next question for tokens. */
  let answer: (claims: object) => void;

  /** The phone remembers a session whose access token has run out. */
  beforeEach(async () => {
    phone = memoryStorage();
    const claims = { sub: 'auth0|1', email: 'anna@vylo.example', email_verified: 'false', __raw: 'token' };
    const session = { id_token: 'token', decodedToken: { claims, user: { name: 'Anna' } } };
    const tokens = { refresh_token: 'refresh-1', audience, scope: 'openid offline_access email' };
    await phone.set(`${KEY}::@@user@@`, JSON.stringify(session));
    await phone.set(`${KEY}::${audience}::${tokens.scope}`, JSON.stringify({ body: tokens, expiresAt: 0 }));
    await phone.set('user-data', '{}');
    vi.stubGlobal(
      'fetch',
      vi.fn(
        () =>
          new Promise((resolve) => {
            answer = (claims) => {
              const body = {
                access_token: 'access',
                refresh_token: 'refresh-2',
                expires_in: 600,
                id_token: idToken(claims),
              };
              resolve(new Response(JSON.stringify(body)));
            };
          }),
      ),
    );
    setUpApp([{ provide: SECURE_STORAGE, useValue: phone }]);
    reported = [];
    TestBed.inject(Actions)
      .pipe(ofType(SharedAuthActions.auth0ClientStateUpdated))
      .subscribe(({ auth0ClientState }) => reported.push(auth0ClientState.idTokenClaims?.email_verified));
    auth = TestBed.inject(AuthService);
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });

  it('gives the session of the last run, without the token', async () => {
    const { idTokenClaims } = await auth.init();
    expect(idTokenClaims).toEqual({ sub: 'auth0|1', email: 'anna@vylo.example', email_verified: false });
  });

  it('renews the tokens, and reports only what has changed about the user', async () => {
    await auth.init();
    const first = firstValueFrom(auth.getAccessTokenSilently());
    await vi.waitFor(() => expect(fetch).toHaveBeenCalled());
    answer({ email: 'anna@vylo.example', email_verified: 'true' });
    expect((await first).access_token).toBe('access');
    await firstValueFrom(auth.getAccessTokenSilently());
    expect(reported).toEqual([true]);
  });

  it('waits on where another request takes long to renew the tokens', async () => {
    vi.spyOn(Auth0Client.prototype, 'getTokenSilently').mockRejectedValueOnce(new TimeoutError());
    await auth.init();
    const tokens = firstValueFrom(auth.getAccessTokenSilently());
    await vi.waitFor(() => expect(fetch).toHaveBeenCalled());
    answer({ email: 'anna@vylo.example' });
    expect((await tokens).access_token).toBe('access');
  });

  it('asks once for what a refresh token gives once, also on a slow line', async () => {
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    await auth.init();
    const tokens = firstValueFrom(auth.getAccessTokenSilently());
    await vi.waitFor(() => expect(fetch).toHaveBeenCalled());
    await vi.advanceTimersByTimeAsync(20_000);
    answer({ email: 'anna@vylo.example' });
    expect((await tokens).access_token).toBe('access');
    expect(fetch).toHaveBeenCalledTimes(1);
  });

  it.each([
    ['has logged out', undefined],
    ['has logged in somebody else', 'auth0|2'],
  ])('writes nothing back when another tab %s meanwhile', async (_what, sub) => {
    await auth.init();
    const late = firstValueFrom(auth.getAccessTokenSilently());
    await vi.waitFor(() => expect(fetch).toHaveBeenCalled());
    await phone.clear();
    if (sub) await phone.set(`${KEY}::@@user@@`, JSON.stringify({ decodedToken: { claims: { sub } } }));
    const theirs = await phone.keys();
    answer({ email: 'anna@vylo.example' });
    await late;
    expect(await phone.keys()).toEqual(theirs);
    expect((await phone.get(`${KEY}::@@user@@`)) ?? '').not.toContain('auth0|1');
  });

  it('keeps nothing of tokens that arrive after the logout', async () => {
    await auth.init();
    const late = firstValueFrom(auth.getAccessTokenSilently());
    await vi.waitFor(() => expect(fetch).toHaveBeenCalled());
    await firstValueFrom(auth.logout());
    answer({ email: 'anna@vylo.example' });
    await late;
    expect(await phone.keys()).toEqual(['user-data']);
    expect(await auth.init()).toEqual({ idTokenClaims: null, user: null });
    expect(reported).toEqual([]);
  });
});
