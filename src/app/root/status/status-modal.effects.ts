import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { MIN_WEBVIEW_MAJOR_VERSION } from '@vylo/core/content/feature-toggle';
import { ContentfulService } from '@vylo/core/content/contentful.service';
import { DeviceInfoService } from '@vylo/core/device/device-info.service';
import { openOutside } from '@vylo/core/device/open-outside';
import { PLATFORM } from '@vylo/core/device/platform';
import { logger } from '@vylo/core/logger/logger';
import { type AppModalOptions, type LazyComponent, ModalPriority } from '@vylo/core/modals/app-modal-options';
import { ModalService } from '@vylo/core/modals/modal.service';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import * as CoreActions from '@vylo/core/store/core.actions';
import { EMPTY, type Observable, defer, merge } from 'rxjs';
import {
  catchError,
  concatMap,
  endWith,
  exhaustMap,
  filter,
  map,
  repeat,
  startWith,
  switchMap,
  takeUntil,
  tap,
} from 'rxjs/operators';

const WEB_VIEW_STORE_PAGE = 'https://play.google.com/store/apps/details?id=com.google.android.webview';

/** Milliseconds between an answer and the next question, while the app is switched off. */
const RECHECK_AFTER = 3000;

/** The role by which the screen of a disabled app closes; links inside its text use others. */
const ENABLED_AGAIN = 'enabled';

/** Shows what the maker has to say about this version of the app. Each message opens once at a time. */
@Injectable()
export class StatusModalEffects {
  private readonly actions$ = inject(Actions);
  private readonly content = inject(ContentfulService);
  private readonly device = inject(DeviceInfoService);
  private readonly modals = inject(ModalService);
  private readonly storage = inject(StorageService);
  private readonly isAndroid = inject(PLATFORM) === 'android';

  readonly openForceUpdateModal$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.openForceUpdateModal),
        exhaustMap(({ minVersionMessage }) =>
          this.open(() => import('./app-force-update.component').then((m) => m.AppForceUpdateComponent), {
            id: 'modal_force_update',
            componentProps: { minVersionMessage },
            priority: ModalPriority.BLOCKER,
            blockOthers: true,
            outlivesSession: true,
            cssClass: 'popup',
            keyboardClose: false,
            canDismiss: false,
          }),
        ),
      ),
    { dispatch: false },
  );

  readonly openAppDisabledModal$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CoreActions.openAppDisabledModal),
      exhaustMap(({ disabledMessage }) => {
        const closed$ = this.open(
          () => import('./app-disabled.component').then((m) => m.AppDisabledComponent),
          {
            id: 'modal_app_disabled',
            componentProps: { disabledMessage },
            priority: ModalPriority.BLOCKER,
            blockOthers: true,
            outlivesSession: true,
            canDismiss: (_data: unknown, role?: string) => Promise.resolve(role === ENABLED_AGAIN),
          },
        );
        return this.enabledAgain().pipe(
          map(() => CoreActions.closeAppDisabledModal()),
          takeUntil(closed$.pipe(endWith(undefined))),
        );
      }),
    ),
  );

  readonly closeAppDisabledModal$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.closeAppDisabledModal),
        tap(() => this.close('modal_app_disabled', ENABLED_AGAIN)),
      ),
    { dispatch: false },
  );

  readonly openUpdateModal$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.openUpdateModal),
        exhaustMap(({ infoVersionMessage }) =>
          this.open(() => import('./app-update.component').then((m) => m.AppUpdateComponent), {
            id: 'modal_update',
            componentProps: { infoVersionMessage },
            priority: ModalPriority.HIGH,
            cssClass: 'popup',
          }),
        ),
      ),
    { dispatch: false },
  );

  readonly closeUpdateModal$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.closeUpdateModal),
        tap(() => this.close('modal_update')),
        concatMap(() =>
          this.storage.set(StorageKey.APP_DATE_CLOSED_UPDATE_MODAL, Math.floor(Date.now() / 1000)),
        ),
      ),
    { dispatch: false },
  );

  readonly checkForOutdatedWebView$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CoreActions.allStoresReady),
      filter(() => this.isAndroid),
      switchMap(() => this.device.read()),
      filter(({ webViewVersion }) => parseInt(webViewVersion) < MIN_WEBVIEW_MAJOR_VERSION),
      map(() => CoreActions.openUpdateWebViewModal()),
    ),
  );

  readonly openUpdateWebViewModal$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.openUpdateWebViewModal),
        exhaustMap(() =>
          this.open<{ confirm?: boolean }>(
            () => import('./browser-update.component').then((m) => m.BrowserUpdateComponent),
            { id: 'modal_webview_update', priority: ModalPriority.HIGH, cssClass: 'popup' },
          ),
        ),
        filter((answer) => answer?.confirm === true),
        tap(() => openOutside(WEB_VIEW_STORE_PAGE)),
      ),
    { dispatch: false },
  );

  /**
   * Emits while the maker has the app switched on again: the first time the modal may still be on its way.
   * Asks only before the user's eyes; a failure is an answer.
   */
  private enabledAgain(): Observable<unknown> {
    const ask$ = defer(() => this.content.getAppVersion()).pipe(
      catchError(() => EMPTY),
      repeat({ delay: RECHECK_AFTER }),
    );
    const asked$ = this.actions$.pipe(
      ofType(CoreActions.appPaused, CoreActions.appResumedBeforeUnlock),
      map(({ type }) => type !== CoreActions.appPaused.type),
      startWith(true),
      switchMap((isInForeground) => (isInForeground ? ask$ : EMPTY)),
    );
    const told$ = this.actions$.pipe(
      ofType(CoreActions.loadRemoteAppVersionSuccess),
      map(({ remoteAppVersion }) => remoteAppVersion),
    );
    return merge(asked$, told$).pipe(filter(({ disabled }) => !disabled));
  }

  /** The answer of a modal that no tap beside it closes. */
  private open<Answer>(
    load: LazyComponent['load'],
    options: Omit<AppModalOptions, 'component'>,
  ): Observable<Answer | undefined> {
    return this.modals
      .openForResult<Answer>({ backdropDismiss: false, ...options, component: { load } })
      .pipe(map(({ data }) => data));
  }

  private close(id: string, role?: string): void {
    this.modals
      .dismiss(id, undefined, role)
      .catch((error: unknown) => logger.error(`dismiss ${id} failed`, error));
  }
}
