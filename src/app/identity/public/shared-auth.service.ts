import { HttpClient, type HttpErrorResponse, HttpStatusCode } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import type { AuthorizationParams } from '@auth0/auth0-spa-js';
import { Store, createSelector } from '@ngrx/store';
import { PLATFORM } from '@vylo/core/device/platform';
import { environment } from '@vylo/core/settings/environment';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import { type Observable, of, throwError } from 'rxjs';
import { catchError, first, map, switchMap } from 'rxjs/operators';
import { isTrue } from './auth-utils';
import { AuthService } from './auth.service';
import { Auth0LoginService } from './auth0-login.service';
import type { LoginMode, LoginOptions, RememberMe, TokenResponse } from './session.types';
import { selectIsPreviewMode, selectRememberMe } from './shared-auth.store';

const { tenantUrl, nativeRedirectUri } = environment.auth0;

const selectVisitor = createSelector(
  selectProfile,
  selectRememberMe,
  selectIsPreviewMode,
  (profile, rememberMe, isPreviewMode) => ({ profile, rememberMe, isPreviewMode }),
);
type Visitor = ReturnType<typeof selectVisitor>;

/** What the app asks of the identity service, and of the backend about the login. */
@Injectable({ providedIn: 'root' })
export class SharedAuthService {
  private readonly auth = inject(AuthService);
  private readonly auth0LoginService = inject(Auth0LoginService);
  private readonly http = inject(HttpClient);
  private readonly isPhone = inject(PLATFORM) !== 'web';
  private readonly store = inject(Store);

  authenticate(mode: LoginMode, options: LoginOptions = {}): Observable<TokenResponse> {
    return this.getAuthParams(mode, options).pipe(
      switchMap((parameters) => this.auth0LoginService.login(parameters)),
    );
  }

  getAccessTokenSilently(): Observable<TokenResponse> {
    return this.auth.getAccessTokenSilently();
  }

  renewTokens(): Observable<void> {
    return this.auth.renewTokens();
  }

  /** On this device; the login page asks for the password anyway. */
  logout(): Observable<void> {
    return this.auth.logout();
  }

  isEmailConfirmed(): Observable<boolean> {
    return this.http.get<{ email_verified?: unknown }>(`${tenantUrl}/userinfo`).pipe(
      map(({ email_verified }) => isTrue(email_verified)),
      catchError((error: HttpErrorResponse) =>
        error.status === HttpStatusCode.TooManyRequests ? of(false) : throwError(() => error),
      ),
    );
  }

  sendEmailConfirmation(): Observable<unknown> {
    return this.http.post(`${environment.apiUrl}profile/resend-verification-mail`, null);
  }

  /** Sends a code to a number that is to become the second factor. */
  enrollOtpSms(mfaToken: string, phoneNumber: string): Observable<{ oob_code: string }> {
    return this.http.post<{ oob_code: string }>(
      `${tenantUrl}/mfa/associate`,
      { authenticator_types: ['oob'], oob_channels: ['sms'], phone_number: phoneNumber },
      { headers: { authorization: `Bearer ${mfaToken}` } },
    );
  }

  private getAuthParams(mode: LoginMode, options: LoginOptions): Observable<AuthorizationParams> {
    return this.store.select(selectVisitor).pipe(
      first(),
      map((visitor) => ({
        screen_hint: mode,
        ...this.getBaseParams(visitor, options),
        ...(mode === 'login' && getRememberMeParams(visitor.rememberMe)),
        ...options.overrideParams,
      })),
    );
  }

  private getBaseParams({ profile, isPreviewMode }: Visitor, { termsAcceptVersion }: LoginOptions) {
    return {
      ui_locales: profile?.language,
      // Whoever holds the phone has to know the password.
      max_age: 0,
      redirect_uri: this.isPhone ? nativeRedirectUri : `${location.origin}/auth/login`,
      insurerId: isPreviewMode ? (profile?.basicInsurance?.insurerId ?? undefined) : undefined,
      termsAcceptVersion,
      vyloApiUrlOverride: environment.auth0PostLoginApiUrl,
    };
  }
}

const getRememberMeParams = ({ email, connection }: RememberMe) => ({ login_hint: email, connection });
