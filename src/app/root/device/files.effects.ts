import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { AppFilesService } from '@vylo/core/device/app-files.service';
import { closeShownFiles } from '@vylo/core/device/browser-files';
import { MediaService } from '@vylo/core/device/media.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { logger } from '@vylo/core/logger/logger';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import * as CoreActions from '@vylo/core/store/core.actions';
import { isVerificationTimeoutExpired } from '@vylo/identity/public/auth-utils';
import { SharedAuthActions, selectAccountId } from '@vylo/identity/public/shared-auth.store';
import { EMPTY, defer } from 'rxjs';
import { catchError, concatMap, filter, first, map, pairwise, switchMap, tap } from 'rxjs/operators';

/** Opened documents do not stay on the phone, and least of all when their owner has left. */
@Injectable()
export class FilesEffects {
  private readonly actions$ = inject(Actions);
  private readonly files = inject(AppFilesService);
  private readonly isNative = inject(PLATFORM) !== 'web';
  private readonly media = inject(MediaService);
  private readonly store = inject(Store);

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

  /** On a shared computer the next person would find them in other tabs and in the browser's history. */
  readonly closeShownFiles$ = createEffect(
    () =>
      this.store.select(selectAccountId).pipe(
        pairwise(),
        filter(([former]) => former !== undefined),
        tap(closeShownFiles),
      ),
    { dispatch: false },
  );

  /** A file from another app that waits for a login is nobody's: whoever comes much later did not share it. */
  readonly forgetSharedFile$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CoreActions.handleDeepLink),
      map(({ parameters, cameAt }) => ({ path: parameters['shareFileUrl'], cameAt })),
      filter(({ path }) => path !== undefined),
      switchMap(({ path = '', cameAt }) =>
        this.actions$.pipe(
          ofType(SharedAuthActions.auth0LoginSucceeded, SharedAuthActions.auth0LoginFailed),
          // Who fails tries again.
          first((action) => !('problem' in action && action.problem)),
          filter(
            ({ type }) =>
              type === SharedAuthActions.auth0LoginFailed.type || isVerificationTimeoutExpired(cameAt),
          ),
          // It may have been saved long ago.
          tap(() => void this.files.deleteShared(path).catch(() => undefined)),
          map(() => CoreActions.sharedFileForgotten()),
        ),
      ),
    ),
  );
}
