import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { AirshipService } from '@vylo/analytics/public/airship.service';
import { InAppBrowserService } from '@vylo/core/device/in-app-browser.service';
import { mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { ModalService } from '@vylo/core/modals/modal.service';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import { environment } from '@vylo/core/settings/environment';
import {
  addToRedirectList,
  go,
  goHomeOrToPendingRedirects,
  inAppBrowserOpen,
} from '@vylo/core/store/core.actions';
import { RedirectKey } from '@vylo/core/store/redirects';
import { injectTexts } from '@vylo/core/texts/texts';
import { KycActions } from '@vylo/identity/public/kyc.actions';
import { selectIsLoggedIn, selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { selectKycStatus, selectLanguage, selectProfile } from '@vylo/profile/public/profile.selectors';
import { exhaustMap, filter, first, map, switchMap, tap } from 'rxjs/operators';
import type { MismatchAnswer } from './auth-data-mismatch.component';
import { KycService } from './kyc.service';

/** Leads to the provider's page, and on with what comes back from there. */
@Injectable()
export class KycEffects {
  private readonly actions$ = inject(Actions);
  private readonly airship = inject(AirshipService);
  private readonly browser = inject(InAppBrowserService);
  private readonly isShown = injectIsShown();
  private readonly kycService = inject(KycService);
  private readonly modals = inject(ModalService);
  private readonly notify = inject(NotifyService);
  private readonly store = inject(Store);
  private readonly texts = injectTexts();

  readonly startTransaction$ = createEffect(() =>
    this.actions$.pipe(
      ofType(KycActions.kycFromRecoFlowStarted),
      switchMap(() =>
        this.kycService.createTransaction().pipe(
          map((transaction) => KycActions.startTransactionSucceeded({ transaction })),
          mapErrorToFailure(KycActions.startTransactionFailed),
        ),
      ),
    ),
  );

  readonly notifyStartFailed$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(KycActions.startTransactionFailed),
        tap(() => this.notify.notifyError(this.texts().common.error.actionFailed)),
      ),
    { dispatch: false },
  );

  readonly $addToRedirectList = createEffect(() =>
    this.actions$.pipe(
      ofType(KycActions.kycFromRecoFlowStarted),
      map(({ redirectUrl }) =>
        addToRedirectList({
          routes: [{ key: RedirectKey.START_ACCESS_CHECK, route: redirectUrl }],
          start: true,
        }),
      ),
    ),
  );

  readonly openTransactionInNewWindow$ = createEffect(() =>
    this.actions$.pipe(
      ofType(KycActions.startTransactionSucceeded),
      // Who needs the emergency numbers meanwhile keeps them.
      filter(() => !this.isShown('/sos')),
      concatLatestFrom(() => this.store.select(selectLanguage)),
      map(([{ transaction }, language]) =>
        inAppBrowserOpen({
          url: `${environment.pixel.host}?tc=${transaction.transactionCode}&lang=${language ?? 'de'}`,
        }),
      ),
    ),
  );

  /** Not everybody comes back by the link on the provider's page. */
  readonly checkAfterReturn$ = createEffect(() =>
    this.actions$.pipe(
      ofType(KycActions.startTransactionSucceeded),
      switchMap(() => this.browser.browserFinishedSubject$.pipe(first())),
      map(() => KycActions.checkKycTransaction()),
    ),
  );

  readonly checkKycTransaction$ = createEffect(() =>
    this.actions$.pipe(
      ofType(KycActions.checkKycTransaction),
      concatLatestFrom(() => this.store.select(selectIsPreviewUser)),
      filter(([, isPreview]) => !isPreview),
      switchMap(() =>
        this.kycService.getTransaction().pipe(
          map((transaction) => KycActions.checkKycTransactionSucceeded({ transaction })),
          mapErrorToFailure(KycActions.checkKycTransactionFailed),
        ),
      ),
    ),
  );

  readonly openModalDataMismatch$ = createEffect(() =>
    this.actions$.pipe(
      ofType(KycActions.verificationFailed),
      concatLatestFrom(() => this.store.select(selectProfile)),
      exhaustMap(([{ transaction: kycTransaction }, userData]) =>
        this.modals.openForResult<MismatchAnswer>({
          id: 'modal_data_mismatch',
          component: {
            load: () => import('./auth-data-mismatch.component').then((m) => m.AuthDataMismatchComponent),
          },
          componentProps: { kycTransaction, userData },
          cssClass: 'popup',
          backdropDismiss: false,
        }),
      ),
      // The end of the session closes the modal, too, and leads elsewhere.
      concatLatestFrom(() => this.store.select(selectIsLoggedIn)),
      filter(([, isLoggedIn]) => isLoggedIn),
      map(([{ data }]) =>
        data?.checkProfile ? go({ path: ['/auth/profile/data'] }) : goHomeOrToPendingRedirects(),
      ),
    ),
  );

  readonly kycCompleted$ = createEffect(() =>
    this.actions$.pipe(
      ofType(KycActions.kycCompleted),
      map(() => goHomeOrToPendingRedirects()),
    ),
  );

  readonly syncKycStatusToTrackingAndAirship$ = createEffect(
    () =>
      this.store.select(selectKycStatus).pipe(
        concatLatestFrom(() => [this.store.select(selectIsLoggedIn), this.store.select(selectIsPreviewUser)]),
        filter(([, isLoggedIn, isPreview]) => isLoggedIn || isPreview),
        tap(([kycStatus]) => this.airship.setProfileAttributes({ kycStatus })),
      ),
    { dispatch: false },
  );
}
