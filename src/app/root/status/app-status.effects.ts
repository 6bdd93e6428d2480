import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import { CmsLocale } from '@vylo/core/content/cms';
import type { RemoteAppVersion } from '@vylo/core/content/content.types';
import { ContentfulService } from '@vylo/core/content/contentful.service';
import { NativeAppService } from '@vylo/core/device/native-app.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { logger } from '@vylo/core/logger/logger';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { isVersionLower, shouldShowUpdateModal } from '@vylo/core/settings/app-utils';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import * as CoreActions from '@vylo/core/store/core.actions';
import { selectLanguage } from '@vylo/profile/public/profile.selectors';
import { EMPTY, defer } from 'rxjs';
import { catchError, filter, map, switchMap } from 'rxjs/operators';

/** Asks whether this version of the app may still be used, at every start and return. */
@Injectable()
export class AppStatusEffects {
  private readonly actions$ = inject(Actions);
  private readonly app = inject(NativeAppService);
  private readonly content = inject(ContentfulService);
  private readonly storage = inject(StorageService);
  private readonly isNative = inject(PLATFORM) !== 'web';
  private readonly language = inject(Store).selectSignal(selectLanguage);

  readonly loadRemoteAppVersion$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CoreActions.allStoresReady, CoreActions.appResumedBeforeUnlock),
      switchMap(() =>
        this.content.getAppVersion(CmsLocale[this.language() ?? 'de']).pipe(
          map((remoteAppVersion) => CoreActions.loadRemoteAppVersionSuccess({ remoteAppVersion })),
          mapErrorToFailure(CoreActions.loadRemoteAppVersionFailed, 'info'),
        ),
      ),
    ),
  );

  readonly loadRemoteAppVersionSuccess$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CoreActions.loadRemoteAppVersionSuccess),
      filter(() => this.isNative),
      switchMap(({ remoteAppVersion }) =>
        defer(() => this.consequenceOf(remoteAppVersion)).pipe(
          catchError((error: unknown) => {
            logger.error('loadRemoteAppVersionSuccess', error);
            return EMPTY;
          }),
        ),
      ),
      filter((action) => action !== undefined),
    ),
  );

  /** A needed update comes before a disabled app, and that before an update to choose. */
  private async consequenceOf(status: RemoteAppVersion): Promise<Action | undefined> {
    const { minVersion, minVersionMessage, disabledMessage, infoVersion, infoVersionMessage } = status;
    const installed = await this.app.installedVersion();
    if (isVersionLower(installed, minVersion)) return CoreActions.openForceUpdateModal({ minVersionMessage });
    if (status.disabled) return CoreActions.openAppDisabledModal({ disabledMessage });
    const closedAt = Number(await this.storage.get(StorageKey.APP_DATE_CLOSED_UPDATE_MODAL, 0));
    const isOfferDue = isVersionLower(installed, infoVersion) && shouldShowUpdateModal(closedAt);
    return isOfferDue ? CoreActions.openUpdateModal({ infoVersionMessage }) : undefined;
  }
}
