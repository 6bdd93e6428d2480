import type { HttpErrorResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { resetApp } from '@vylo/core/store/core.actions';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { LegacyGuestActions, selectGuestSession } from '@vylo/identity/public/legacy-guest.store';
import { selectTermsOfUseVersion } from '@vylo/identity/public/legal.store';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import { VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';
import { EMPTY, of } from 'rxjs';
import { catchError, exhaustMap, filter, map, switchMap, tap, throttleTime } from 'rxjs/operators';
import { LegacyGuestService } from './legacy-guest.service';

/** Milliseconds. The home page may be entered several times in a row. */
const PAUSE_BETWEEN_CHECKS = 2000;

@Injectable()
export class LegacyGuestEffects {
  private readonly actions$ = inject(Actions);
  private readonly legacyGuestService = inject(LegacyGuestService);
  private readonly storage = inject(StorageService);
  private readonly store = inject(Store);
  private readonly upgradeFlow = inject(VyloPlusModalService);

  readonly createGuestUser$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LegacyGuestActions.createGuestUserClicked),
      switchMap(() =>
        this.legacyGuestService.createGuestUser().pipe(
          map((guestSession) => LegacyGuestActions.guestUserCreated({ guestSession })),
          catchError((error: unknown) => {
            logger.error('Creating a guest failed', error);
            return EMPTY;
          }),
        ),
      ),
    ),
  );

  /** Only a clear no counts: without an answer the guest keeps account and data. */
  readonly checkMigrationConditions$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LayoutActions.homePageEntered, SharedAuthActions.auth0LoginFailed),
      concatLatestFrom(() => this.store.select(selectGuestSession)),
      map(([, guestSession]) => guestSession),
      filter((guestSession) => guestSession !== undefined),
      throttleTime(PAUSE_BETWEEN_CHECKS),
      switchMap(({ guestUsername, guestPassword }) =>
        this.legacyGuestService.verifyCredentialsAreValid(guestUsername, guestPassword).pipe(
          map(() => LegacyGuestActions.credentialVerificationSucceeded()),
          catchError(({ error: answer }: HttpErrorResponse) =>
            answer?.error === 'invalid_grant' ? of(LegacyGuestActions.credentialVerificationFailed()) : EMPTY,
          ),
        ),
      ),
    ),
  );

  readonly openGuestMigrationModal$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(LegacyGuestActions.credentialVerificationSucceeded),
        exhaustMap(() =>
          this.upgradeFlow.openVyloPlusModal({
            vyloPlusActions: [VyloPlusActionType.LEGACY_GUEST_REGISTRATION],
          }),
        ),
      ),
    { dispatch: false },
  );

  readonly resetApp$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LegacyGuestActions.credentialVerificationFailed),
      map(() => resetApp({ isFullReset: true, forwardTo: { path: ['/onboarding/hello'] } })),
    ),
  );

  /** The identity service moves what the guest has to the account that logs in. */
  readonly authenticateWithMigration$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LegacyGuestActions.migrateGuestUserClicked),
      concatLatestFrom(() => [
        this.store.select(selectGuestSession),
        this.store.select(selectProfile),
        this.store.select(selectTermsOfUseVersion),
      ]),
      map(([{ mode }, guestSession, profile, termsVersion]) =>
        SharedAuthActions.startUserAuthentication({
          mode,
          options: {
            termsAcceptVersion: mode === 'signup' ? termsVersion : undefined,
            overrideParams: {
              guestUsername: guestSession?.guestUsername,
              guestPassword: guestSession?.guestPassword,
              birthdate: profile?.birthdate || undefined,
              gender: profile?.gender || undefined,
              height: profile?.height || undefined,
              weight: profile?.weight || undefined,
            },
          },
        }),
      ),
    ),
  );

  readonly clearLegacyGuestAfterLogin$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SharedAuthActions.auth0LoginSucceeded),
      concatLatestFrom(() => this.store.select(selectGuestSession)),
      filter(([, guestSession]) => guestSession !== undefined),
      tap(() => {
        this.storage
          .removeSecure(StorageKey.USER_SESSION)
          .catch((error: unknown) => logger.error('Error removing legacy guest session', error));
      }),
      map(() => LegacyGuestActions.legacyGuestCleared()),
    ),
  );
}
