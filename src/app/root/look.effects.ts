import { ErrorHandler, Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { routerNavigatedAction } from '@ngrx/router-store';
import { Store, createSelector } from '@ngrx/store';
import { AppIconService } from '@vylo/core/device/app-icon.service';
import { DeviceInfoService } from '@vylo/core/device/device-info.service';
import { NativeScreenService } from '@vylo/core/device/native-screen.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { logger } from '@vylo/core/logger/logger';
import { allStoresReady } from '@vylo/core/store/core.actions';
import { selectCobranding } from '@vylo/home/public/layout.store';
import { selectIsProfileLoaded } from '@vylo/profile/public/profile.selectors';
import { EMPTY, defer } from 'rxjs';
import { catchError, concatMap, filter, switchMap } from 'rxjs/operators';

/** Undefined while nobody is known: the icon stays, since the iPhone tells of each change. */
const selectIconOwner = createSelector(
  selectIsProfileLoaded,
  selectCobranding,
  (isProfileLoaded, cobranding) => cobranding ?? (isProfileLoaded ? null : undefined),
);

/** What the phone shows of the app outside its own screens. */
@Injectable()
export class LookEffects {
  private readonly actions$ = inject(Actions);
  private readonly device = inject(DeviceInfoService);
  private readonly errors = inject(ErrorHandler);
  private readonly icon = inject(AppIconService);
  private readonly platform = inject(PLATFORM);
  private readonly screen = inject(NativeScreenService);
  private readonly store = inject(Store);

  /** Waits for the stores: until then nobody has an insurer, and the icon would change twice at every start. */
  readonly updateAppIcon$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(allStoresReady),
        filter(() => this.platform === 'ios'),
        switchMap(() => this.store.select(selectIconOwner)),
        filter((cobranding) => cobranding !== undefined),
        concatMap((cobranding) =>
          defer(() => (cobranding ? this.changeIcon(`icon-${cobranding.id}`) : this.icon.change(null))).pipe(
            catchError((error: unknown) => {
              this.errors.handleError(error);
              return EMPTY;
            }),
          ),
        ),
      ),
    { dispatch: false },
  );

  readonly handleStatusBarStyle$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(routerNavigatedAction),
        filter(() => this.platform !== 'web'),
        concatMap(() => this.screen.setStatusBar()),
      ),
    { dispatch: false },
  );

  private async changeIcon(name: string): Promise<void> {
    if (!(await this.icon.isSupported())) {
      const { model, operatingSystem, osVersion } = await this.device.read();
      const text = `AppIcon change not supported: ${model} ${operatingSystem} ${osVersion}`;
      logger.error('AppIcon change not supported', new Error(text));
    }
    await this.icon.change(name);
  }
}
