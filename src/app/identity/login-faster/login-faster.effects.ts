import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { goHomeOrToPendingRedirects } from '@vylo/core/store/core.actions';
import type { BiometricSettings } from '@vylo/identity/public/biometric-settings';
import { LoginFasterActions } from '@vylo/identity/public/login-faster.store';
import { type Observable, of } from 'rxjs';
import { catchError, map, switchMap, tap } from 'rxjs/operators';
import { BiometricService } from '../lock-screen/biometric.service';

/** Whoever changes how the app is unlocked proves first to be its user. */
@Injectable()
export class LoginFasterEffects {
  private readonly actions$ = inject(Actions);
  private readonly biometrics = inject(BiometricService);
  private readonly storage = inject(StorageService);

  readonly setupBiometrics$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LoginFasterActions.setupBiometricsClicked),
      switchMap(() =>
        this.enable(LoginFasterActions.setupBiometricsSucceeded, LoginFasterActions.setupBiometricsFailed),
      ),
    ),
  );

  readonly enableBiometrics$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LoginFasterActions.enableBiometricsClicked),
      switchMap(() =>
        this.enable(LoginFasterActions.enableBiometricsSucceeded, LoginFasterActions.enableBiometricsFailed),
      ),
    ),
  );

  readonly redirect$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LoginFasterActions.setupBiometricsSucceeded, LoginFasterActions.skipClicked),
      map(() => goHomeOrToPendingRedirects()),
    ),
  );

  readonly storeDoNotAskAgain$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(LoginFasterActions.skipClicked),
        tap(({ doNotAskAgain }) => this.store({ enabled: false, doNotAskAgain })),
      ),
    { dispatch: false },
  );

  readonly deleteBiometric$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LoginFasterActions.disableBiometricsClicked),
      switchMap(() =>
        this.biometrics.verifyIdentity().pipe(
          tap(() => this.store({ enabled: false, doNotAskAgain: false })),
          map(() => LoginFasterActions.disableBiometricsSucceeded()),
          mapErrorToFailure(LoginFasterActions.disableBiometricsFailed),
        ),
      ),
    ),
  );

  private enable(succeeded: () => Action, failed: () => Action): Observable<Action> {
    return this.biometrics.verifyIdentity().pipe(
      tap(() => this.store({ enabled: true, doNotAskAgain: false })),
      map(succeeded),
      catchError(() => of(failed())),
    );
  }

  /** For the next start; the running app knows already. */
  private store(settings: BiometricSettings): void {
    this.storage
      .setJSON(StorageKey.BIOMETRIC_LOGIN, settings)
      .catch((error: unknown) => logger.error('Storing the choice of biometrics failed', error));
  }
}
