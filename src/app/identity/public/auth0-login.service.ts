import { Injectable, inject } from '@angular/core';
import type { AuthorizationParams } from '@auth0/auth0-spa-js';
import { Store } from '@ngrx/store';
import { InAppBrowserService } from '@vylo/core/device/in-app-browser.service';
import { NativeAppService } from '@vylo/core/device/native-app.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { logger } from '@vylo/core/logger/logger';
import { startTracingSpan } from '@vylo/core/logger/tracing-spans';
import { isLoginLink } from '@vylo/core/navigation/app-links';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { selectAppReady } from '@vylo/core/store/core.store';
import { type Observable, Subject, defer, from, merge, of } from 'rxjs';
import {
  catchError,
  concatMap,
  debounceTime,
  distinctUntilChanged,
  filter,
  finalize,
  first,
  ignoreElements,
  map,
  switchMap,
  timestamp,
} from 'rxjs/operators';
import { AuthService } from './auth.service';
import { LoginErrorCode, mapLoginError } from './login-errors';
import type { TokenResponse } from './session.types';
import { SharedAuthActions } from './shared-auth.store';

/** A phone may tell of the closed browser before it tells of the link that closed it. Milliseconds. */
const BROWSER_FINISH_TIMEOUT = 2000;

/** How long an iPhone may take to tell of the launch link a second time. Milliseconds. */
const ECHO = 1000;

/** Leads the user to the identity service's login page and back: a phone by link, a browser by a window. */
@Injectable({ providedIn: 'root' })
export class Auth0LoginService {
  private readonly app = inject(NativeAppService);
  private readonly auth = inject(AuthService);
  private readonly browser = inject(InAppBrowserService);
  private readonly isPhone = inject(PLATFORM) !== 'web';
  private readonly storage = inject(StorageService);
  private readonly store = inject(Store);

  /** Observed while a login waits for it. */
  private readonly loginLink$ = new Subject<string>();

  constructor() {
    this.registerEventListeners();
  }

  login(authorizationParams: AuthorizationParams): Observable<TokenResponse> {
    return this.isPhone
      ? this.triggerNativePlatformLogin(authorizationParams)
      : this.triggerWebPlatformLogin(authorizationParams);
  }

  private triggerWebPlatformLogin(authorizationParams: AuthorizationParams): Observable<TokenResponse> {
    return this.auth
      .loginWithPopup({ authorizationParams })
      .pipe(switchMap(() => this.auth.getAccessTokenSilently()));
  }

  private triggerNativePlatformLogin(authorizationParams: AuthorizationParams): Observable<TokenResponse> {
    return defer(() => {
      const span = startTracingSpan({ name: 'in-app-browser-login', op: 'function', onlyIfParent: true });
      return this.waitForLoginLink(authorizationParams).pipe(
        finalize(() => {
          span.end();
          void this.setLoginInProgress(false);
        }),
      );
    }).pipe(switchMap((url) => this.completeLogin(url)));
  }

  private waitForLoginLink(authorizationParams: AuthorizationParams): Observable<string> {
    const opening$ = from(this.setLoginInProgress(true)).pipe(
      switchMap(() =>
        this.auth.loginWithRedirect({ authorizationParams, openUrl: (url) => this.browser.openSheet(url) }),
      ),
      ignoreElements(),
    );
    return merge(this.loginLink$, this.afterBrowserCloseTimeout(), opening$).pipe(first());
  }

  private afterBrowserCloseTimeout(): Observable<never> {
    return this.browser.browserFinishedSubject$.pipe(
      debounceTime(BROWSER_FINISH_TIMEOUT),
      map(() => {
        throw new Error(LoginErrorCode.NO_DEEPLINK_AFTER_CLOSE_ERROR);
      }),
    );
  }

  private completeLogin(url: string): Observable<TokenResponse> {
    return this.auth.handleRedirectCallback(url).pipe(switchMap(() => this.auth.getAccessTokenSilently()));
  }

  private registerEventListeners(): void {
    // A phone may have ended the app while the login page was open: then the link starts it.
    const launchLink$ = from(this.checkForLoginInterruption()).pipe(
      filter(Boolean),
      switchMap(() => this.app.launchUrl()),
    );
    merge(launchLink$, this.app.urlOpened$)
      .pipe(
        filter((url): url is string => url !== undefined && isLoginLink(url)),
        timestamp(),
        distinctUntilChanged(
          (last, next) => last.value === next.value && next.timestamp - last.timestamp < ECHO,
        ),
        concatMap(({ value }) => this.handleAuthDeeplink(value)),
      )
      .subscribe();
  }

  private async handleAuthDeeplink(url: string): Promise<void> {
    const { searchParams } = new URL(url);
    const isAnswer = searchParams.has('code') || searchParams.has('error');
    if (isAnswer && !(await this.auth.isOwnLogin(searchParams.get('state')))) {
      logger.info('A link answers a login that did not begin here');
      return;
    }
    this.browser.close().catch((error: unknown) => logger.error('Error closing browser', error));
    if (isAnswer && this.loginLink$.observed) this.loginLink$.next(url);
    else if (isAnswer) this.resumeLoginAfterRestart(url);
    else if (url.includes('triggerSilentLogin')) this.logInSilently();
  }

  private resumeLoginAfterRestart(url: string): void {
    logger.info('Missing observer for deeplink. Recovering login flow');
    this.store
      .select(selectAppReady)
      .pipe(
        // The start would take the fresh session for one that has expired.
        first(Boolean),
        switchMap(() => this.completeLogin(url)),
        map((response) => SharedAuthActions.auth0LoginSucceeded({ response })),
        catchError((error: unknown) => {
          logger.error('Error during login flow recovery', error);
          return of(mapLoginError(error).action);
        }),
      )
      .subscribe((action) => this.store.dispatch(action));
  }

  private logInSilently(): void {
    this.auth
      .getAccessTokenSilently()
      .subscribe((response) => this.store.dispatch(SharedAuthActions.auth0LoginSucceeded({ response })));
  }

  private async checkForLoginInterruption(): Promise<boolean> {
    const wasInProgress = await this.storage.get(StorageKey.LOGIN_IN_PROGRESS).catch(() => false);
    if (wasInProgress !== true) return false;
    logger.info('The previous login process was interrupted');
    await this.setLoginInProgress(false);
    return true;
  }

  private async setLoginInProgress(isInProgress: boolean): Promise<void> {
    try {
      await this.storage.set(StorageKey.LOGIN_IN_PROGRESS, isInProgress);
    } catch (error) {
      logger.error('Error clearing LOGIN_IN_PROGRESS flag', error);
    }
  }
}
