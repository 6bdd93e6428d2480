import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { type Action, Store } from '@ngrx/store';
import { AirshipService } from '@vylo/analytics/public/airship.service';
import { SnowPlowService } from '@vylo/analytics/public/snow-plow.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { DOUBLE_TAP } from '@vylo/core/device/second-tap';
import { logger } from '@vylo/core/logger/logger';
import { SpanStatus, type TracingSpan, startTracingSpan } from '@vylo/core/logger/tracing-spans';
import { LoadingOverlayService } from '@vylo/core/modals/loading-overlay.service';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import {
  goAsRoot,
  goHomeOrToPendingRedirects,
  loadTranslation,
  loginGivenUp,
} from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { AuthService } from '@vylo/identity/public/auth.service';
import { LoginErrorCode, mapLoginError } from '@vylo/identity/public/login-errors';
import type { LoginMode, LoginOptions } from '@vylo/identity/public/session.types';
import { SharedAuthService } from '@vylo/identity/public/shared-auth.service';
import {
  SESSION_LOST,
  SharedAuthActions,
  selectIsAuthenticating,
  selectIsPreviewMode,
  selectIsSessionLost,
  selectRememberMe,
} from '@vylo/identity/public/shared-auth.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { selectLanguage } from '@vylo/profile/public/profile.selectors';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import { EMPTY, type Observable, concat, defer, merge, of } from 'rxjs';
import {
  catchError,
  concatMap,
  debounceTime,
  exhaustMap,
  filter,
  ignoreElements,
  map,
  switchMap,
  tap,
  throttleTime,
  timeout,
} from 'rxjs/operators';
import { UpdatePhoneApiActions } from '../public/update-phone.actions';
import { LoginWindowService } from './login-window.service';

/** Milliseconds. */
const OVERLAY_AFTERGLOW = 500;
const TRACKING_TIMEOUT = 5000;

/** From the wish to log in to the first page; and back to the login page when a session is lost. */
@Injectable()
export class AuthEffects {
  private readonly actions$ = inject(Actions);
  private readonly airship = inject(AirshipService);
  private readonly analytics = inject(SnowPlowService);
  private readonly auth = inject(SharedAuthService);
  private readonly identityClient = inject(AuthService);
  private readonly isPhone = inject(PLATFORM) !== 'web';
  private readonly isShown = injectIsShown();
  private readonly loginWindow = inject(LoginWindowService);
  private readonly notify = inject(NotifyService);
  private readonly overlay = inject(LoadingOverlayService);
  private readonly storage = inject(StorageService);
  private readonly store = inject(Store);
  private readonly texts = injectTexts();

  /** Of the login that is under way. */
  private authenticationSpan: TracingSpan | undefined;

  readonly triggerUserAuthentication$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SharedAuthActions.startUserAuthentication),
      throttleTime(DOUBLE_TAP),
      switchMap(({ mode, options }) => this.logIn(mode, options)),
    ),
  );

  readonly hideLoginOverlay$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(SharedAuthActions.userAuthenticated, SharedAuthActions.userAuthenticationFailed),
        debounceTime(OVERLAY_AFTERGLOW),
        concatMap(() => this.overlay.hideSilently()),
      ),
    { dispatch: false },
  );

  readonly userAuthenticated$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.loadUserProfileAfterAuthenticationSucceeded),
      switchMap(({ userProfile }) =>
        concat(this.initializeTracking(userProfile), of(SharedAuthActions.userAuthenticated())),
      ),
      tap(() => this.endAuthenticationSpan(SpanStatus.OK)),
    ),
  );

  readonly userAuthenticationFailed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.loadUserProfileAfterAuthenticationFailed),
      tap(() => this.endAuthenticationSpan(SpanStatus.UNKNOWN_ERROR)),
      map(() => SharedAuthActions.userAuthenticationFailed()),
    ),
  );

  /** Also for who has a session, but whose profile did not load: the next start gets it. */
  readonly disablePreviewMode$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(SharedAuthActions.auth0LoginSucceeded),
        concatMap(() => this.storage.set(StorageKey.PREVIEW_MODE, false)),
      ),
    { dispatch: false },
  );

  readonly loadTranslation$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SharedAuthActions.userAuthenticated),
      concatLatestFrom(() => this.store.select(selectLanguage)),
      map(([, lang]) => lang),
      filter((lang) => lang !== undefined),
      map((lang) => loadTranslation({ lang })),
    ),
  );

  readonly redirectAfterAuthentication$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SharedAuthActions.userAuthenticated),
      map(() => goHomeOrToPendingRedirects()),
    ),
  );

  readonly forgetRedirectsOfLogin$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SharedAuthActions.auth0LoginFailed),
      map(() => loginGivenUp()),
    ),
  );

  /** A guest has no session to lose, and a login that is under way reports for itself. */
  private readonly sessionLost$ = this.actions$.pipe(
    ofType(...SESSION_LOST),
    concatLatestFrom(() => [
      this.store.select(selectIsAuthenticating),
      this.store.select(selectIsPreviewMode),
    ]),
    filter(([, isAuthenticating, isPreviewMode]) => !isAuthenticating && !isPreviewMode),
  );

  /** Who needs the emergency numbers keeps them: they show nothing of anybody. */
  readonly redirectToLogin$ = createEffect(() =>
    this.sessionLost$.pipe(
      filter(() => !this.isShown('/sos')),
      map(() => goAsRoot({ path: ['/auth/login'], options: { animated: false } })),
    ),
  );

  /** The login is over, and the backend has refused what came of it. */
  private readonly newSessionLost$ = this.actions$.pipe(
    ofType(SharedAuthActions.userAuthenticationFailed),
    concatLatestFrom(() => this.store.select(selectIsSessionLost)),
    filter(([, isSessionLost]) => isSessionLost),
  );

  /** People leave a shared computer when it says that their session has ended. Loading the page again must not open it. */
  readonly forgetTokens$ = createEffect(
    () =>
      merge(this.sessionLost$, this.newSessionLost$).pipe(
        filter(() => !this.isPhone),
        exhaustMap(() =>
          this.auth.logout().pipe(
            catchError((error: unknown) => {
              logger.error('The tokens of a lost session cannot be removed', error);
              return this.storage.clearSecretsAtNextStart();
            }),
          ),
        ),
      ),
    { dispatch: false },
  );

  readonly storeRememberMe$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(SharedAuthActions.userSessionExpired, ...SESSION_LOST),
        concatLatestFrom(() => this.store.select(selectRememberMe)),
        concatMap(([, rememberMe]) => this.storage.setJSON(StorageKey.REMEMBER_ME, rememberMe)),
      ),
    { dispatch: false },
  );

  readonly notifyOtpFailed$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(
          UpdatePhoneApiActions.loginForMfaAccessOtpVerifyFailed,
          UpdatePhoneApiActions.updatePhoneOtpVerifyFailed,
        ),
        tap(({ error }) => {
          const { auth, common } = this.texts();
          const isWrongCode = error.error === 'invalid_grant';
          this.notify.notifyError(
            isWrongCode ? auth.validate2FA.enter.codeIncorrect : common.error.actionFailed,
          );
        }),
      ),
    { dispatch: false },
  );

  private logIn(mode: LoginMode, options?: LoginOptions): Observable<Action> {
    this.authenticationSpan = startTracingSpan({
      name: 'authentication',
      op: 'auth.authenticate',
      forceTransaction: true,
    });
    return this.loginWindow.untilGivenUp(this.auth.authenticate(mode, options)).pipe(
      map((response) => SharedAuthActions.auth0LoginSucceeded({ response })),
      catchError(async (error: unknown) => {
        // Tokens that are still on their way would let in whoever opens the app next.
        if ((error as Error).message === LoginErrorCode.GIVEN_UP_ERROR) this.identityClient.forget();
        await this.overlay.hideSilently();
        const { status, action } = mapLoginError(error);
        this.endAuthenticationSpan(status);
        return action;
      }),
    );
  }

  /** Whoever measures the app must not keep anybody from using it. */
  private initializeTracking(userProfile: UserProfile): Observable<never> {
    this.analytics.optInTracking();
    const { userId } = userProfile;
    return concat(
      defer(() => (userId ? this.airship.identify(userId) : EMPTY)),
      defer(() => this.airship.setProfileAttributes(this.airship.getAttributesFromProfile(userProfile))),
    ).pipe(
      timeout({ each: TRACKING_TIMEOUT }),
      ignoreElements(),
      catchError((error: unknown) => {
        logger.error('Error while initializing tracking', error);
        return EMPTY;
      }),
    );
  }

  private endAuthenticationSpan(status: SpanStatus): void {
    this.authenticationSpan?.setStatus(status).end();
    this.authenticationSpan = undefined;
  }
}
