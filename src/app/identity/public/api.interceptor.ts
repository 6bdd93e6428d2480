import {
  HttpErrorResponse,
  type HttpEvent,
  type HttpHandler,
  type HttpInterceptor,
  type HttpRequest,
  HttpResponse,
  HttpStatusCode,
} from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Store, createSelector } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { withoutNulls } from '@vylo/core/request/without-nulls';
import { BuildInfo } from '@vylo/core/settings/build-info';
import { environment } from '@vylo/core/settings/environment';
import type { Language } from '@vylo/core/texts/language';
import { isSessionLost } from './identity-error';
import { selectLocked } from './lock-screen.store';
import { isAddressWithoutToken } from './public-addresses';
import { SharedAuthService } from './shared-auth.service';
import { SharedAuthActions, selectAccountId, selectIsPreviewUser } from './shared-auth.store';
import { selectLanguage } from '@vylo/profile/public/profile.selectors';
import { EMPTY, type Observable, throwError } from 'rxjs';
import { catchError, filter, first, map, pairwise, switchMap, takeUntil } from 'rxjs/operators';

const ACCEPT_LANGUAGE: Partial<Record<string, string>> = {
  de: 'de-CH,de;q=0.9',
  fr: 'fr-CH,fr;q=0.9',
  it: 'it-CH,it;q=0.9',
  en: 'en-GB,en;q=0.9',
} satisfies Record<Language, string>;

/** Milliseconds. Whoever waits for a server that never answers gets an error in the end. */
const TIME_LIMIT = 30_000;
/** A document of 6 MB over a weak line. */
const UPLOAD_TIME_LIMIT = 180_000;

/** What may keep a request on the device. */
const selectGate = createSelector(selectIsPreviewUser, selectLocked, (isPreview, isLocked) => ({
  isPreview,
  isLocked,
}));

/**
 * Every request of the app passes here: it gets its headers and its token, or is refused.
 *
 * When the session is lost, before or during a request, the request completes without a value and without
 * an error, and the app goes to the login page. Who has to end something, such as an overlay, uses `first()`,
 * which fails without a value; a loading state is reset when its page is entered again.
 */
@Injectable()
export class ApiInterceptor implements HttpInterceptor {
  private readonly store = inject(Store);
  private readonly auth = inject(SharedAuthService);

  private languageHeaderValue: string | undefined;

  /**
   * Answers that come later would bring a person's data back into an app that has just forgotten them,
   * or show them to whoever has logged in since.
   */
  private readonly sessionEnded$ = this.store.select(selectAccountId).pipe(
    pairwise(),
    filter(([before]) => before !== undefined),
  );

  constructor() {
    this.store
      .select(selectLanguage)
      .pipe(filter(Boolean))
      .subscribe((language) => (this.languageHeaderValue = ACCEPT_LANGUAGE[language]));
  }

  intercept(asked: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    const request = asked.clone({ timeout: timeLimit(asked) });
    if (isBackend(request.url)) {
      const withHeaders = this.addVyloApiHeaders(request);
      const answer$ = isAddressWithoutToken(request.url.replace(environment.apiUrl, ''))
        ? next.handle(withHeaders)
        : this.addAccessTokenForUsers(withHeaders, next);
      return isNullMeant(request) ? answer$ : answer$.pipe(map(leaveOutNulls));
    }
    if (request.url.startsWith(`${environment.auth0.tenantUrl}/userinfo`)) {
      return this.addAccessToken(request, next);
    }
    return next.handle(request);
  }

  private addAccessTokenForUsers(
    request: HttpRequest<unknown>,
    next: HttpHandler,
  ): Observable<HttpEvent<unknown>> {
    return this.store.select(selectIsPreviewUser).pipe(
      first(),
      switchMap((isPreview) => (isPreview ? next.handle(request) : this.addAccessToken(request, next))),
    );
  }

  private addAccessToken(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    const refuse = (reason: string) => {
      throw new Error(`Blocked network request '${request.method} ${request.url}' because App is ${reason}`);
    };

    return this.store.select(selectGate).pipe(
      first(),
      switchMap(({ isPreview, isLocked }) => {
        if (isPreview) return refuse('in preview mode');
        if (isLocked) return refuse('locked');
        return this.auth.getAccessTokenSilently();
      }),
      switchMap(({ access_token }) => next.handle(this.addToken(request, access_token))),
      catchError((error: unknown) => this.handleError(error)),
      takeUntil(this.sessionEnded$),
    );
  }

  private handleError(error: unknown): Observable<never> {
    if (isSessionLost(error)) {
      logger.debug('Unknown or invalid refresh token', error);
      this.store.dispatch(SharedAuthActions.unknownOrInvalidRefreshTokenDetected());
      return EMPTY;
    }
    if (error instanceof HttpErrorResponse && error.status === HttpStatusCode.Unauthorized) {
      logger.debug('Unknown or invalid access token', error);
      this.store.dispatch(SharedAuthActions.unknownOrInvalidAccessTokenDetected());
      return EMPTY;
    }
    return throwError(() => error);
  }

  private addToken(request: HttpRequest<unknown>, token: string): HttpRequest<unknown> {
    return request.clone({ setHeaders: { Authorization: `Bearer ${token}` } });
  }

  private addVyloApiHeaders(request: HttpRequest<unknown>): HttpRequest<unknown> {
    return request.clone({
      setHeaders: {
        'x-api-key': environment.apiKey,
        'x-app-version': environment.production ? BuildInfo.appVersion : BuildInfo.gitCommitHash,
        ...(this.languageHeaderValue && { 'Accept-Language': this.languageHeaderValue }),
      },
    });
  }
}

/** In the profile it says that nobody has been asked yet. A file has no fields. */
const isNullMeant = ({ url, responseType }: HttpRequest<unknown>): boolean =>
  responseType !== 'json' || url.startsWith(`${environment.apiUrl}profile/`);

const leaveOutNulls = (event: HttpEvent<unknown>): HttpEvent<unknown> =>
  event instanceof HttpResponse ? event.clone({ body: withoutNulls(event.body) }) : event;

const timeLimit = ({ timeout, body }: HttpRequest<unknown>): number =>
  timeout ?? (body instanceof FormData ? UPLOAD_TIME_LIMIT : TIME_LIMIT);

/**
 * A backend on the developer's own machine counts, too, but only there: on a phone any app may answer on
 * "localhost", and the app's own files lie there as well.
 */
function isBackend(url: string): boolean {
  if (url.startsWith(environment.apiUrl)) return true;
  return !environment.production && /^https?:\/\/localhost[:/]/.test(url) && !url.startsWith(location.origin);
}
