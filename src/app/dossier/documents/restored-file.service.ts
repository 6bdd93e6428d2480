import { Injectable, inject } from '@angular/core';
import { concatLatestFrom } from '@ngrx/operators';
import { Store, createSelector } from '@ngrx/store';
import { NativeAppService } from '@vylo/core/device/native-app.service';
import { logger } from '@vylo/core/logger/logger';
import { selectIsAwake, selectUrl } from '@vylo/core/store/core.store';
import { isVerificationTimeoutExpired } from '@vylo/identity/public/auth-utils';
import {
  identityOf,
  isSameIdentity,
  selectRememberMe,
  selectUserSession,
} from '@vylo/identity/public/shared-auth.store';
import { type Observable, combineLatest, defer, of } from 'rxjs';
import { catchError, filter, map, switchMap, take } from 'rxjs/operators';
import type { CapturedFile } from './captured-file';
import { DocumentCaptureService, type RestoredChoice } from './document-capture.service';

/** Whoever was there when the app ended. */
const selectOwner = createSelector(selectUserSession, selectRememberMe, (session, remembered) =>
  session ? identityOf(session) : remembered,
);

/** After the lock screen, and after all that follows a login. */
const selectUserOnTab = createSelector(
  selectUserSession,
  selectIsAwake,
  selectUrl,
  (session, isAwake, url: string | undefined) =>
    session && isAwake && url?.startsWith('/page/') ? identityOf(session) : undefined,
);

/** A picture or file that the user had chosen when Android ended the app behind the camera. */
@Injectable({ providedIn: 'root' })
export class RestoredFileService {
  private readonly app = inject(NativeAppService);
  private readonly files = inject(DocumentCaptureService);
  private readonly store = inject(Store);

  /** For its owner alone, and not for ever. For anybody else it is gone. */
  readonly file$: Observable<CapturedFile> = this.app.resultRestored$.pipe(
    filter(({ success }) => success),
    map(({ data }) => ({ choice: data as RestoredChoice, since: Date.now() })),
    concatLatestFrom(() => this.store.select(selectOwner)),
    switchMap(([{ choice, since }, owner]) =>
      this.take(choice).pipe(
        filter((file) => file !== null),
        filter(() => Boolean(owner.email)),
        switchMap((file) => combineLatest([of(file), this.store.select(selectUserOnTab)])),
        filter(([, user]) => user !== undefined),
        take(1),
        filter(([, user = {}]) => isSameIdentity(user, owner) && !isVerificationTimeoutExpired(since)),
        map(([file]) => file),
      ),
    ),
  );

  private take(choice: RestoredChoice): Observable<CapturedFile | null> {
    return defer(() => this.files.takeRestored(choice)).pipe(
      catchError((error: unknown) => {
        logger.error('What was chosen before the app ended cannot be read', error);
        return of(null);
      }),
    );
  }
}
