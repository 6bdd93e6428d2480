import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { SnowPlowService } from '@vylo/analytics/public/snow-plow.service';
import { logger } from '@vylo/core/logger/logger';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { goAsRoot, resetApp } from '@vylo/core/store/core.actions';
import type { BiometricSettings } from '@vylo/identity/public/biometric-settings';
import { defer } from 'rxjs';
import { concatMap, filter, map } from 'rxjs/operators';
import { appInitializerFactory } from './app-initializer';

/** Makes the phone forget the user. A logout keeps what the next login is easier with. */
@Injectable()
export class ResetEffects {
  private readonly actions$ = inject(Actions);
  private readonly analytics = inject(SnowPlowService);
  private readonly storage = inject(StorageService);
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

  private async forget(isFullReset: boolean): Promise<void> {
    const biometrics = (await this.read(StorageKey.BIOMETRIC_LOGIN)) as BiometricSettings | null;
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
      const doNotAskAgain = biometrics?.doNotAskAgain ?? false;
      kept.push(
        this.storage.setJSON(StorageKey.REMEMBER_ME, rememberMe),
        this.storage.setJSON(StorageKey.BIOMETRIC_LOGIN, { enabled: false, doNotAskAgain }),
      );
    }
    await Promise.allSettled(kept);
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
