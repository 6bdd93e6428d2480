import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { startTracingSpan } from '@vylo/core/logger/tracing-spans';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { goHomeOrToPendingRedirects, resetApp } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { isSessionLost } from '@vylo/identity/public/identity-error';
import { LockScreenActions, selectLocked, selectUnlockAction } from '@vylo/identity/public/lock-screen.store';
import { LoginPageActions } from '@vylo/identity/public/login-page.actions';
import { SharedAuthService } from '@vylo/identity/public/shared-auth.service';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { EMPTY, defer, of } from 'rxjs';
import {
  catchError,
  exhaustMap,
  filter,
  finalize,
  first,
  ignoreElements,
  map,
  mergeMap,
  switchMap,
  takeUntil,
  throwIfEmpty,
} from 'rxjs/operators';
import { BiometricService } from './biometric.service';
import { LockScreenService } from './lock-screen.service';

/**
 * Lock, check, unlock. Every way out of the lock screen ends in `appUnlocked`:
 * it starts what had to wait, and without it the app would stay blank.
 */
@Injectable()
export class LockScreenEffects {
  private readonly actions$ = inject(Actions);
  private readonly auth = inject(SharedAuthService);
  private readonly biometrics = inject(BiometricService);
  private readonly notify = inject(NotifyService);
  private readonly texts = injectTexts();
  private readonly lockScreenService = inject(LockScreenService);
  private readonly router = inject(Router);
  private readonly store = inject(Store);

  readonly showLockScreen$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LockScreenActions.appLocked),
      exhaustMap(() =>
        this.lockScreenService.showLockScreen().pipe(
          // The lock screen closes without an answer when it never came up.
          throwIfEmpty(),
          ignoreElements(),
          catchError((error: unknown) => {
            logger.error('Error showing lock screen', error);
            return of(LockScreenActions.sessionVerificationCancelled());
          }),
        ),
      ),
    ),
  );

  readonly unlockWithBiometrics$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LockScreenActions.lockScreenEntered, LockScreenActions.retryBiometricsLoginClicked),
      switchMap(() =>
        this.biometrics.verifyIdentity().pipe(
          map(() => LockScreenActions.unlockWithBiometricsSucceeded()),
          catchError(() => of(LockScreenActions.unlockWithBiometricsFailed())),
        ),
      ),
    ),
  );

  /** Without an answer, offline for example, the session stays and the user may try again. */
  readonly refreshAccessToken$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LockScreenActions.unlockWithBiometricsSucceeded),
      switchMap(() => {
        const span = startTracingSpan({
          name: 'lock-screen-token-refresh',
          op: 'auth.fetch-access-token',
          forceTransaction: true,
        });
        return this.auth.getAccessTokenSilently().pipe(
          first(),
          map(() => LockScreenActions.sessionVerificationSucceeded()),
          catchError((error: unknown) => {
            if (isSessionLost(error)) return of(SharedAuthActions.userSessionExpired());
            void this.notify.notifyError(this.texts().auth.loginFaster.offline);
            return of(LockScreenActions.unlockWithBiometricsFailed());
          }),
          // Who has logged out meanwhile must not be thrown out of the next login.
          takeUntil(this.actions$.pipe(ofType(resetApp))),
          finalize(() => span.end()),
        );
      }),
    ),
  );

  /** A start that met the lock screen has led nowhere yet, unless a page was loaded again and is still on its way. */
  readonly forwardWithActiveSession$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LockScreenActions.sessionVerificationSucceeded),
      filter(() => (this.router.currentNavigation()?.extractedUrl.toString() ?? this.router.url) === '/'),
      map(() => goHomeOrToPendingRedirects()),
    ),
  );

  readonly unlockApp$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        LockScreenActions.sessionVerificationSucceeded,
        LockScreenActions.sessionVerificationCancelled,
        SharedAuthActions.userSessionExpired,
      ),
      concatLatestFrom(() => this.store.select(selectLocked)),
      filter(([, isLocked]) => isLocked),
      exhaustMap(() =>
        defer(() => this.lockScreenService.hideLockScreen()).pipe(
          catchError((error: unknown) => {
            logger.error('dismiss failed', error);
            return of(undefined);
          }),
          map(() => LockScreenActions.appUnlocked()),
        ),
      ),
    ),
  );

  readonly resumeAppActivity$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LockScreenActions.appUnlocked),
      concatLatestFrom(() => this.store.select(selectUnlockAction)),
      mergeMap(([, unlockAction]) => {
        if (unlockAction) return of(unlockAction);
        logger.error('Unlock action is missing');
        return EMPTY;
      }),
    ),
  );

  readonly forwardToLoginPage$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LockScreenActions.sessionVerificationCancelled),
      map(() => LoginPageActions.logoutClicked()),
    ),
  );
}
