import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { AppFilesService } from '@vylo/core/device/app-files.service';
import { MediaService } from '@vylo/core/device/media.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { logger } from '@vylo/core/logger/logger';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import * as CoreActions from '@vylo/core/store/core.actions';
import { EMPTY, defer } from 'rxjs';
import { catchError, concatMap, filter, map } from 'rxjs/operators';

/** Opened documents do not stay on the phone, and least of all when their owner has left. */
@Injectable()
export class FilesEffects {
  private readonly actions$ = inject(Actions);
  private readonly files = inject(AppFilesService);
  private readonly isNative = inject(PLATFORM) !== 'web';
  private readonly media = inject(MediaService);

  readonly clearCacheFolder$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CoreActions.allStoresReady, CoreActions.appResumedBeforeUnlock, CoreActions.resetApp),
      concatMap(() =>
        defer(() => Promise.all([this.files.removeFolder('Cache'), this.files.deleteForgottenShared()])).pipe(
          map(() => CoreActions.clearCachedDocumentsSuccess()),
          mapErrorToFailure(CoreActions.clearCachedDocumentsFailed),
        ),
      ),
    ),
  );

  readonly createVyloCacheDirectory$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CoreActions.clearCachedDocumentsSuccess, CoreActions.clearCachedDocumentsFailed),
      filter(() => this.isNative),
      concatMap(() =>
        defer(() => this.files.createFolder('Cache')).pipe(
          map(() => CoreActions.createVyloFilesDirectorySuccess()),
          mapErrorToFailure(CoreActions.createVyloFilesDirectoryFailed),
        ),
      ),
    ),
  );

  readonly clearDocumentsFolder$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.allStoresReady, CoreActions.resetApp),
        concatMap(() =>
          this.media.deleteContentOfDocumentDirectory().pipe(
            catchError((error: unknown) => {
              logger.error('Removing opened documents failed', error);
              return EMPTY;
            }),
          ),
        ),
      ),
    { dispatch: false },
  );
}
