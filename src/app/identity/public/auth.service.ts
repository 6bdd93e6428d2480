import { Injectable, inject } from '@angular/core';
import type {
  Auth0Client,
  GetTokenSilentlyVerboseResponse,
  PopupLoginOptions,
  RedirectLoginOptions,
} from '@auth0/auth0-spa-js';
import { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { LazyFilesService } from '@vylo/core/modals/lazy-files.service';
import { environment } from '@vylo/core/settings/environment';
import { SECURE_STORAGE } from '@vylo/core/storage/secure-storage';
import { type Observable, defer, from, fromEvent, of, throwError } from 'rxjs';
import { catchError, finalize, retry, switchMap, takeUntil, timeout } from 'rxjs/operators';
import { toUserSession } from './auth-utils';
import { IdentityError } from './identity-error';
import { SecureAuthCache } from './secure-auth-cache';
import type { Auth0ClientState } from './session.types';
import { SharedAuthActions } from './shared-auth.store';

const { tenantUrl, clientId, audience } = environment.auth0;

/** Seconds. */
const AUTHORIZE_TIMEOUT = 300;
/** Whoever signs up may write slowly, and has to wait for an SMS. After an hour the identity service gives up, too. */
const WINDOW_TIMEOUT = 3600;

/**
 * Code and refresh token are good for one exchange: who gives up its answer can only log in again. The identity client
 * would after ten seconds.
 */
const TOKEN_TIMEOUT = 30;
/** The client then asks once more, since the first request may have got lost: whoever waits gets that answer, too. */
const TIME_FOR_NEXT = 5;

/** Where the identity client keeps a login that has begun: in the session storage, and nowhere else. */
const TRANSACTION_KEY = `a0.spajs.txs.${clientId}`;

const NOBODY: Auth0ClientState = { idTokenClaims: null, user: null };

/** The identity client: who is logged in, and the tokens that prove it. */
@Injectable({ providedIn: 'root' })
export class AuthService {
  private readonly files = inject(LazyFilesService);
  private readonly storage = inject(SECURE_STORAGE);
  private readonly store = inject(Store);

  private secureAuthCache: SecureAuthCache | undefined;
  /** Loaded when somebody logs in, or is logged in at the start. */
  private auth0Client: Promise<Auth0Client> | undefined;
  /** Until then the storage may still hold tokens of the session before. */
  private logoutDone: Promise<unknown> = Promise.resolve();
  private state = NOBODY;

  /** Gives the session that the device keeps. It asks nobody: the app starts without a connection, too. */
  async init(): Promise<Auth0ClientState> {
    this.forget();
    const keys = await this.storage.keys();
    if (keys.some((key) => key.includes(clientId))) this.state = await this.getClientState();
    return this.state;
  }

  /** Whether the session that this page knows is still the one on this device. */
  async isCurrent(): Promise<boolean> {
    return (await this.secureAuthCache?.isStillStored()) ?? true;
  }

  /** Nobody who wants to log in waits for the client's files. */
  async prepare(): Promise<void> {
    try {
      await this.client;
    } catch (error) {
      logger.warn('The identity client is not here yet', error);
    }
  }

  /** Hands the address of the login page to `openUrl`. */
  loginWithRedirect(
    options: RedirectLoginOptions & { openUrl: (url: string) => Promise<void> },
  ): Observable<void> {
    return this.ask((client) =>
      client.loginWithRedirect({
        ...options,
        openUrl: async (url) => {
          await this.keepTransaction();
          await options.openUrl(url);
        },
      }),
    );
  }

  /** The window closes with the login, also when the user gives up or leaves the page that waits. */
  loginWithPopup(options: PopupLoginOptions): Observable<void> {
    const opened = { popup: openLoginWindow(), timeoutInSeconds: WINDOW_TIMEOUT };
    return this.ask((client) => client.loginWithPopup(options, opened)).pipe(
      switchMap(() => this.refreshSilently()),
      takeUntil(fromEvent(window, 'pagehide')),
      finalize(() => opened.popup?.close()),
    );
  }

  getAccessTokenSilently(): Observable<GetTokenSilentlyVerboseResponse> {
    return this.ask((client) => client.getTokenSilently({ detailedResponse: true })).pipe(
      // The identity client waits five seconds for tokens that another request, or another tab, is renewing.
      retry({
        delay: (error: IdentityError) => (error.error === 'timeout' ? of(true) : throwError(() => error)),
      }),
      timeout((TOKEN_TIMEOUT + TIME_FOR_NEXT) * 1000),
      switchMap(async (response) => {
        await this.refreshSilently();
        if (!response)
          throw new IdentityError({ message: 'The session has ended', error: 'missing_refresh_token' });
        return response;
      }),
    );
  }

  /** What the tokens tell of the user has changed, such as the address to log in with. */
  renewTokens(): Observable<void> {
    return this.ask((client) => client.getTokenSilently({ cacheMode: 'off' })).pipe(
      switchMap(() => this.refreshSilently()),
    );
  }

  /** Anybody can send a link into the app. Only the login that began here knows its `state`. */
  async isOwnLogin(state: string | null): Promise<boolean> {
    const kept =
      sessionStorage.getItem(TRANSACTION_KEY) ?? (await this.secureAuthCache?.get<string>(TRANSACTION_KEY));
    return state !== null && (JSON.parse(kept ?? '{}') as { state?: string }).state === state;
  }

  /** Completes a login with the address by which the login page led back into the app. */
  handleRedirectCallback(url: string): Observable<void> {
    return this.ask(async (client) => {
      await this.restoreTransaction();
      await client.handleRedirectCallback(url);
    }).pipe(switchMap(() => this.refreshSilently()));
  }

  /** On this device only. Whatever still arrives for the session comes too late. */
  logout(): Observable<void> {
    const client = this.auth0Client;
    this.forget();
    const logout = Promise.resolve(client).then((ended) => ended?.logout({ openUrl: false }));
    this.logoutDone = logout.catch(() => undefined);
    return from(logout);
  }

  /** In this page only: whatever still arrives for a session or a login that is over comes too late. */
  forget(): void {
    this.secureAuthCache?.close();
    this.secureAuthCache = new SecureAuthCache(this.storage);
    this.auth0Client = undefined;
    this.state = NOBODY;
  }

  private async getClientState(): Promise<Auth0ClientState> {
    const client = await this.client;
    const claims = await client.getIdTokenClaims();
    const user = await client.getUser();
    // Copies: the store freezes what it gets, and the client goes on writing.
    return { idTokenClaims: claims ? toUserSession(claims) : null, user: user ? { ...user } : null };
  }

  private async refreshSilently(): Promise<void> {
    const client = this.auth0Client;
    if (!client) return;
    const auth0ClientState = await this.getClientState();
    const isCurrent = client === this.auth0Client;
    if (!isCurrent || JSON.stringify(auth0ClientState) === JSON.stringify(this.state)) return;
    this.state = auth0ClientState;
    this.store.dispatch(SharedAuthActions.auth0ClientStateUpdated({ auth0ClientState }));
  }

  private ask<T>(question: (client: Auth0Client) => Promise<T>): Observable<T> {
    const { client } = this;
    return defer(async () => question(await client)).pipe(
      catchError((error: unknown) => throwError(() => new IdentityError(error))),
    );
  }

  private get client(): Promise<Auth0Client> {
    const cache = this.secureAuthCache;
    if (!cache) throw new Error('Cannot use AuthService before it is initialized');
    return (this.auth0Client ??= this.startClient(cache));
  }

  private async startClient(cache: SecureAuthCache): Promise<Auth0Client> {
    try {
      await this.logoutDone;
      const { Auth0Client } = await this.files.loadAll(() => import('@auth0/auth0-spa-js'));
      return new Auth0Client({
        domain: tenantUrl,
        clientId,
        cache,
        useRefreshTokens: true,
        useFormData: false,
        authorizeTimeoutInSeconds: AUTHORIZE_TIMEOUT,
        httpTimeoutInSeconds: TOKEN_TIMEOUT,
        authorizationParams: { audience, scope: 'offline_access email' },
      });
    } catch (error) {
      // The next tap tries again.
      if (cache === this.secureAuthCache) this.auth0Client = undefined;
      throw error;
    }
  }

  /** The phone may end the app while the user is in the browser. */
  private async keepTransaction(): Promise<void> {
    await this.secureAuthCache?.set(TRANSACTION_KEY, sessionStorage.getItem(TRANSACTION_KEY));
  }

  private async restoreTransaction(): Promise<void> {
    const kept = await this.secureAuthCache?.get<string>(TRANSACTION_KEY);
    if (kept && !sessionStorage.getItem(TRANSACTION_KEY)) sessionStorage.setItem(TRANSACTION_KEY, kept);
    await this.secureAuthCache?.remove(TRANSACTION_KEY);
  }
}

/** Empty until the client knows the address: Safari opens a window only while a tap is being handled. */
function openLoginWindow(): Window | null {
  const [width, height] = [400, 600];
  const left = screenX + (innerWidth - width) / 2;
  const top = screenY + (innerHeight - height) / 2;
  return open('', '_blank', `width=${width},height=${height},left=${left},top=${top}`);
}
