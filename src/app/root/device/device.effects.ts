import { ErrorHandler, Injectable, Injector, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { routerNavigatedAction } from '@ngrx/router-store';
import { Store } from '@ngrx/store';
import { BackButtonService } from '@vylo/core/device/back-button.service';
import { ConnectionService } from '@vylo/core/device/connection.service';
import { KeyboardService } from '@vylo/core/device/keyboard.service';
import { NativeAppService } from '@vylo/core/device/native-app.service';
import { NativeBiometricsService } from '@vylo/core/device/native-biometrics.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { injectReturns } from '@vylo/core/device/resumed';
import { logger } from '@vylo/core/logger/logger';
import { LoadingOverlayService } from '@vylo/core/modals/loading-overlay.service';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import * as CoreActions from '@vylo/core/store/core.actions';
import { selectIsAwake } from '@vylo/core/store/core.store';
import { injectTexts } from '@vylo/core/texts/texts';
import { LockScreenActions } from '@vylo/identity/public/lock-screen.store';
import { SharedAuthActions, selectAccountId } from '@vylo/identity/public/shared-auth.store';
import { EMPTY, type MonoTypeOperatorFunction, type Observable, asapScheduler, defer, merge } from 'rxjs';
import {
  catchError,
  concatMap,
  delayWhen,
  filter,
  map,
  observeOn,
  pairwise,
  startWith,
  switchMap,
  take,
  takeUntil,
  tap,
} from 'rxjs/operators';

/** What the store and the device tell each other. */
@Injectable()
export class DeviceEffects {
  private readonly actions$ = inject(Actions);
  private readonly app = inject(NativeAppService);
  private readonly backButton = inject(BackButtonService);
  private readonly biometrics = inject(NativeBiometricsService);
  private readonly connection = inject(ConnectionService);
  private readonly errors = inject(ErrorHandler);
  private readonly injector = inject(Injector);
  private readonly isNative = inject(PLATFORM) !== 'web';
  private readonly keyboard = inject(KeyboardService);
  private readonly notify = inject(NotifyService);
  private readonly overlay = inject(LoadingOverlayService);
  private readonly texts = injectTexts();
  private readonly store = inject(Store);
  private readonly isAwake = this.store.selectSignal(selectIsAwake);
  private readonly isShown = injectIsShown();
  private readonly returns$ = injectReturns();
  /** The moment itself: what is said because of it, such as to call 144, comes right after it and stays. */
  private readonly sessionEnded$ = this.store.select(selectAccountId).pipe(
    pairwise(),
    filter(([before]) => before !== undefined),
  );

  readonly setConnectionStatus$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.allStoresReady),
        take(1),
        concatMap(() => this.attempt(() => this.connection.initConnectionListener())),
      ),
    { dispatch: false },
  );

  readonly updateContextInSentry$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.setConnectionStatusOnline, CoreActions.setConnectionStatusOffline),
        map(({ type }) => type === CoreActions.setConnectionStatusOnline.type),
        tap((isOnline) => {
          logger.setContext('AppState', { isOnline });
          logger.setReportingDisabled(!isOnline);
        }),
      ),
    { dispatch: false },
  );

  readonly registerBackButtonEvent$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.allStoresReady),
        take(1),
        tap(() => this.backButton.registerBackButtonEvent()),
      ),
    { dispatch: false },
  );

  readonly listenToKeyboard$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.allStoresReady),
        take(1),
        concatMap(() => this.attempt(() => this.keyboard.registerListeners())),
      ),
    { dispatch: false },
  );

  readonly showExitToast$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.showExitToast),
        concatMap(() => this.attempt(() => this.showExitToast())),
      ),
    { dispatch: false },
  );

  readonly exitApp$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.exitApp),
        concatMap(() => this.attempt(() => this.app.exit())),
      ),
    { dispatch: false },
  );

  readonly notifySuccess$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.notifySuccess),
        this.untilItCanBeRead(),
        tap(({ message, duration }) => this.notify.notifySuccess(message, duration)),
      ),
    { dispatch: false },
  );

  readonly notifyError$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.notifyError),
        this.untilItCanBeRead(),
        tap(({ message, duration }) => this.notify.notifyError(message, duration)),
      ),
    { dispatch: false },
  );

  readonly endMessages$ = createEffect(
    () =>
      merge(this.sessionEnded$, this.actions$.pipe(ofType(LockScreenActions.appLocked))).pipe(
        tap(() => this.notify.endAll()),
      ),
    { dispatch: false },
  );

  readonly closeKeyboard$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.closeKeyboard),
        concatMap(() => this.attempt(() => this.keyboard.hide())),
      ),
    { dispatch: false },
  );

  readonly openLoadingSpinnerOverlay = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.openLoadingSpinnerOverlay),
        concatMap(({ options }) => this.attempt(() => this.overlay.show(options))),
      ),
    { dispatch: false },
  );

  readonly closeLoadingSpinnerOverlay = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CoreActions.closeLoadingSpinnerOverlay),
        tap(() => this.overlay.hideSilently()),
      ),
    { dispatch: false },
  );

  readonly updateLockscreenStatus$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        CoreActions.allStoresReady,
        CoreActions.appResumedBeforeUnlock,
        SharedAuthActions.userAuthenticated,
      ),
      filter(() => this.isNative),
      switchMap(() => this.attempt(() => this.biometrics.hasScreenLock())),
      map((status) => CoreActions.updateLockscreenStatus({ status })),
    ),
  );

  /**
   * Nothing lies over the emergency numbers, and whoever holds a locked phone must not read which medicine somebody has
   * ordered. Who is in another app or tab would miss it. With the session goes what still waits.
   */
  private untilItCanBeRead<T>(): MonoTypeOperatorFunction<T> {
    return delayWhen(() =>
      merge(this.returns$, this.actions$.pipe(ofType(routerNavigatedAction, CoreActions.appReady))).pipe(
        // A session that has rested for too long ends right after the return.
        observeOn(asapScheduler),
        startWith(null),
        filter(() => this.isAwake() && (this.isNative || !document.hidden) && !this.isShown('/sos')),
        take(1),
        takeUntil(this.sessionEnded$),
      ),
    );
  }

  private async showExitToast(): Promise<void> {
    const { ToastController } = await import('@ionic/angular/toast-controller');
    const toast = await this.injector.get(ToastController).create({
      message: this.texts().common.messages.pressOnceMoreToExit,
      color: 'dark',
      duration: this.backButton.timePeriodToExit,
    });
    await toast.present();
  }

  /** What the device refuses is reported and ends there. */
  private attempt<T>(work: () => Promise<T>): Observable<T> {
    return defer(work).pipe(
      catchError((error: unknown) => {
        this.errors.handleError(error);
        return EMPTY;
      }),
    );
  }
}
