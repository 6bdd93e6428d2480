import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { SnowPlowService } from '@vylo/analytics/public/snow-plow.service';
import { logger } from '@vylo/core/logger/logger';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { goAsRoot, resetApp } from '@vylo/core/store/core.actions';
import type { BiometricSettings } from '@vylo/identity/public/biometric-settings';
import { LoginFasterActions } from '@vylo/identity/public/login-faster.store';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import { defer } from 'rxjs';
import { concatMap, filter, map } from 'rxjs/operators';
import { appInitializerFactory } from './app-initializer';

/** What a login leaves alone, whoever it is. */
const NOT_PERSONAL: readonly StorageKey[] = [
  StorageKey.APP_ALREADY_OPENED,
  StorageKey.APP_DATE_CLOSED_UPDATE_MODAL,
  StorageKey.BIOMETRIC_LOGIN,
  StorageKey.DEBUG_MENU_ENABLED,
  StorageKey.FEATURE_TOGGLE,
  StorageKey.LOGIN_IN_PROGRESS,
  StorageKey.PREVIEW_MODE,
  StorageKey.REMEMBER_ME,
];

/** Makes the phone forget the user. A logout keeps what the next login is easier with. */
@Injectable()
export class ResetEffects {
  private readonly actions$ = inject(Actions);
  private readonly analytics = inject(SnowPlowService);
  private readonly storage = inject(StorageService);
  private readonly store = inject(Store);
  private readonly startAgain = appInitializerFactory();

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

  /** Somebody else logs in after a lost session: there was no logout, but the slices have just started over. */
  readonly forgetFormerUser$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SharedAuthActions.auth0LoginSucceeded),
      concatLatestFrom(() => this.store.select(selectProfile)),
      filter(([, profile]) => profile === undefined),
      concatMap(async () => {
        const biometrics = await this.biometricsOfNextUser();
        await Promise.allSettled([
          this.storage.clearPlainExcept(NOT_PERSONAL),
          this.storage.setJSON(StorageKey.BIOMETRIC_LOGIN, biometrics),
        ]);
        return LoginFasterActions.biometricsFromCacheLoaded({ biometrics });
      }),
    ),
  );

  private async forget(isFullReset: boolean): Promise<void> {
    const biometrics = await this.biometricsOfNextUser();
    const rememberMe = await this.read(StorageKey.REMEMBER_ME);
    const featureToggle = await this.read(StorageKey.FEATURE_TOGGLE);

    await this.storage.clear().catch((error: unknown) => logger.error('Failed to reset storage', error));
    this.analytics.optOutTracking();

    const kept = [
      this.storage.set(StorageKey.APP_ALREADY_OPENED, true),
      this.storage.set(StorageKey.PREVIEW_MODE, isFullReset),
      this.storage.setJSON(StorageKey.FEATURE_TOGGLE, featureToggle),
    ];
    if (!isFullReset) {
      kept.push(
        this.storage.setJSON(StorageKey.REMEMBER_ME, rememberMe),
        this.storage.setJSON(StorageKey.BIOMETRIC_LOGIN, biometrics),
      );
    }
    await Promise.allSettled(kept);
  }

  /** Whoever unlocks the phone must not get into the account of the next user. */
  private async biometricsOfNextUser(): Promise<BiometricSettings> {
    const biometrics = (await this.read(StorageKey.BIOMETRIC_LOGIN)) as BiometricSettings | null;
    return { enabled: false, doNotAskAgain: biometrics?.doNotAskAgain ?? false };
  }

  /** A damaged value must not stop a logout half-way. */
  private async read(key: StorageKey): Promise<unknown> {
    try {
      return await this.storage.getJSON(key);
    } catch (error) {
      logger.error(`Stored value ${key} cannot be read`, error);
      return null;
    }
  }
}
