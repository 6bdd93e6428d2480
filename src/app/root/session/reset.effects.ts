import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { SnowPlowService } from '@vylo/analytics/public/snow-plow.service';
import { logger } from '@vylo/core/logger/logger';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { appCacheLoaded, goAsRoot, resetApp } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { decodeJwt } from '@vylo/identity/public/auth-utils';
import type { BiometricSettings } from '@vylo/identity/public/biometric-settings';
import { LoginFasterActions } from '@vylo/identity/public/login-faster.store';
import {
  SharedAuthActions,
  identityOf,
  isSameIdentity,
  selectRememberMe,
} from '@vylo/identity/public/shared-auth.store';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import { defer } from 'rxjs';
import { concatMap, filter, first, map, switchMap, tap } from 'rxjs/operators';
import { appInitializerFactory } from '../start/app-initializer';
import { End, storedBeyond, storedUntil } from './lifetimes';

const NEVER_ASKED: BiometricSettings = { enabled: false, doNotAskAgain: false };

/** Makes the phone forget the user. A logout keeps what the next login is easier with. */
@Injectable()
export class ResetEffects {
  private readonly actions$ = inject(Actions);
  private readonly analytics = inject(SnowPlowService);
  private readonly notify = inject(NotifyService);
  private readonly storage = inject(StorageService);
  private readonly store = inject(Store);
  private readonly startAgain = appInitializerFactory();
  private readonly texts = injectTexts();
  private readonly formerUser = this.store.selectSignal(selectRememberMe);

  readonly resetApp$ = createEffect(() =>
    this.actions$.pipe(
      ofType(resetApp),
      concatMap(({ isFullReset, forwardTo }) =>
        defer(() => this.forget(isFullReset)).pipe(
          map(() => {
            void this.startAgain();
            return forwardTo;
          }),
        ),
      ),
      filter((forwardTo) => forwardTo !== undefined),
      map(({ path, query }) => goAsRoot({ path, options: { queryParams: query } })),
    ),
  );

  /** Only the new start knows: a device without any room removes nothing, and the next person would be in the account. */
  readonly notifyLogout$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(resetApp),
        filter(({ isFullReset }) => !isFullReset),
        map(() => Boolean(this.formerUser().email)),
        switchMap((isExpiry) =>
          this.actions$.pipe(
            ofType(appCacheLoaded),
            first(),
            tap(({ auth0ClientState }) => {
              const { logoutFailed, logoutSuccess } = this.texts().auth.messages;
              if (auth0ClientState.idTokenClaims) void this.notify.notifyError(logoutFailed);
              // After a long pause it would cover what is said because of the end, such as to call 144.
              else if (!isExpiry || !this.notify.isTelling()) void this.notify.notifySuccess(logoutSuccess);
            }),
          ),
        ),
      ),
    { dispatch: false },
  );

  /**
   * Somebody logs in to slices that have just started over. After a lost session there was no logout, and the phone
   * still holds what was the former user's.
   */
  readonly forgetFormerUser$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SharedAuthActions.auth0LoginSucceeded),
      concatLatestFrom(() => [this.store.select(selectProfile), this.store.select(selectRememberMe)]),
      filter(([, profile]) => profile === undefined),
      concatMap(async ([{ response }, , formerUser]) => {
        this.analytics.optOutTracking();
        // Where nobody is remembered it may be the same user, who may have declined biometrics.
        const isSomebodyElse =
          Boolean(formerUser.email) && !isSameIdentity(formerUser, identityOf(decodeJwt(response.id_token)));
        const biometrics = isSomebodyElse ? NEVER_ASKED : await this.biometricsOfNextUser();
        await Promise.allSettled([
          // The other secrets are the tokens of whoever has just logged in.
          ...storedUntil(End.OTHER_USER).map((key) => this.storage.removeSecure(key)),
          this.storage.clearPlainExcept(
            storedBeyond(End.OTHER_USER).filter((key) => !isSomebodyElse || key !== StorageKey.REMEMBER_ME),
          ),
          this.storage.setJSON(StorageKey.BIOMETRIC_LOGIN, biometrics),
        ]);
        return LoginFasterActions.biometricsFromCacheLoaded({ biometrics });
      }),
    ),
  );

  private async forget(isFullReset: boolean): Promise<void> {
    const biometrics = await this.biometricsOfNextUser();
    // Who was away for long is still known, and goes on writing after the login, though the phone may end the app before.
    const isExpiry = !isFullReset && Boolean(this.formerUser().email);
    const drafts = isExpiry ? await this.storage.getSecureJSON(StorageKey.MESSAGE_DRAFTS) : null;
    await this.storage
      .clear(storedBeyond(isFullReset ? End.FULL_RESET : End.LOGOUT))
      .catch((error: unknown) => logger.error('Failed to reset storage', error));
    this.analytics.optOutTracking();
    await Promise.allSettled([
      ...(drafts ? [this.storage.setSecureJSON(StorageKey.MESSAGE_DRAFTS, drafts)] : []),
      this.storage.set(StorageKey.PREVIEW_MODE, isFullReset),
      ...(isFullReset ? [] : [this.storage.setJSON(StorageKey.BIOMETRIC_LOGIN, biometrics)]),
    ]);
  }

  /** Whoever unlocks the phone must not get into the account of the next user. */
  private async biometricsOfNextUser(): Promise<BiometricSettings> {
    const biometrics = await this.storage
      .getJSON(StorageKey.BIOMETRIC_LOGIN)
      // A damaged value must not stop a logout half-way.
      .catch((error: unknown) => logger.error('Choice of biometrics cannot be read', error));
    const { doNotAskAgain = false } = (biometrics ?? {}) as Partial<BiometricSettings>;
    return { enabled: false, doNotAskAgain };
  }
}
