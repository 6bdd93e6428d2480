import type { HttpEvent, HttpHandler, HttpInterceptor, HttpRequest } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Store, createSelector } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { BuildInfo } from '@vylo/core/settings/build-info';
import { environment } from '@vylo/core/settings/environment';
import type { Language } from '@vylo/core/texts/language';
import { selectLocked } from '@vylo/identity/public/lock-screen.store';
import { SharedAuthService } from '@vylo/identity/public/shared-auth.service';
import { SharedAuthActions, selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { selectLanguage } from '@vylo/onboarding/public/profile.selectors';
import { EMPTY, type Observable, throwError } from 'rxjs';
import { catchError, first, switchMap } from 'rxjs/operators';

const ACCEPT_LANGUAGE: Record<Language, string> = {
  de: 'de-CH,de;q=0.9',
  fr: 'fr-CH,fr;q=0.9',
  it: 'it-CH,it;q=0.9',
  en: 'en-GB,en;q=0.9',
};

/** What may keep a request on the device. */
const selectGate = createSelector(selectIsPreviewUser, selectLocked, (isPreview, isLocked) => ({
  isPreview,
  isLocked,
}));

/** Every request of the app passes here: it gets its headers and its token, or is refused. */
@Injectable()
export class ApiInterceptor implements HttpInterceptor {
  private readonly store = inject(Store);
  private readonly auth = inject(SharedAuthService);
  private readonly language = this.store.selectSignal(selectLanguage);

  readonly publicEndpoints = [
    '/profile/create-guest-profile',
    '/content/layout/config',
    '/lexicon/medicaments',
    '/lexicon/symptom',
    '/healthprovider/doctors/public',
    '/healthprovider/providers/public/search',
    '/content/cities',
  ];
  readonly INVALID_SESSION_ERRORS = ['invalid_grant', 'missing_refresh_token'];

  intercept(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    if (this.isBackend(request.url)) {
      const withHeaders = this.addVyloApiHeaders(request);
      const isPublic = this.publicEndpoints.some((path) => request.url.includes(path));
      return isPublic ? next.handle(withHeaders) : this.addAccessTokenForUsers(withHeaders, next);
    }
    if (request.url.startsWith(`${environment.auth0.tenantUrl}/userinfo`)) {
      return this.addAccessToken(request, next);
    }
    return next.handle(request);
  }

  private isBackend(url: string): boolean {
    return url.startsWith(environment.apiUrl);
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
    const refusal = (reason: string) =>
      throwError(
        () =>
          new Error(`Blocked network request '${request.method} ${request.url}' because App is ${reason}`),
      );

    return this.store.select(selectGate).pipe(
      first(),
      switchMap(({ isPreview, isLocked }) => {
        if (isPreview) return refusal('in preview mode');
        if (isLocked) return refusal('locked');
        return this.auth
          .getAccessTokenSilently()
          .pipe(switchMap(({ access_token }) => next.handle(this.addToken(request, access_token))));
      }),
      catchError((error: unknown) => this.handleError(error)),
    );
  }

  /** A lost session ends the caller's stream without a value; the login follows from the action. */
  private handleError(error: unknown): Observable<never> {
    const { error: code, status } = (error ?? {}) as { error?: unknown; status?: unknown };
    if (this.INVALID_SESSION_ERRORS.some((known) => known === code)) {
      logger.debug('Unknown or invalid refresh token', error);
      this.store.dispatch(SharedAuthActions.unknownOrInvalidRefreshTokenDetected());
      return EMPTY;
    }
    if (status === 401) {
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
    const language = this.language();
    return request.clone({
      setHeaders: {
        'x-api-key': environment.apiKey,
        'x-app-version': environment.production ? BuildInfo.appVersion : BuildInfo.gitCommitHash,
        ...(language ? { 'Accept-Language': ACCEPT_LANGUAGE[language] } : {}),
      },
    });
  }
}
