import { HttpErrorResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { type Action, Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { mapErrorToAction } from '@vylo/core/logger/map-error-to-failure';
import { go, notifyError } from '@vylo/core/store/core.actions';
import { selectTranslations } from '@vylo/core/store/core.store';
import { MedicalDocumentActions } from '@vylo/dossier/public/medical-document.actions';
import { EMPTY } from 'rxjs';
import { catchError, concatMap, map } from 'rxjs/operators';
import { PrescriptionActions } from '../public/prescription.actions';
import { selectPrescriptionPickUpOrder } from '../public/prescription.store';
import { ALREADY_REDEEMED, PrescriptionService } from './prescription.service';

@Injectable()
export class PrescriptionEffects {
  private readonly actions$ = inject(Actions);
  private readonly prescriptions = inject(PrescriptionService);
  private readonly store = inject(Store);

  // Ways from page to page

  readonly openPrescription$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.orderMedicationClicked, PrescriptionActions.prescriptionAlreadyRedeemed),
      map(({ prescriptionId }) => go({ path: ['/prescription/detail', prescriptionId] })),
    ),
  );

  readonly askForNewPrescription$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.orderNewPrescriptionClicked),
      map(() => go({ path: ['/telemedicine/main'] })),
    ),
  );

  readonly startDelivery$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.deliverPrescriptionClicked),
      map(({ prescriptionId }) => go({ path: ['/prescription/delivery/select-pharmacy', prescriptionId] })),
    ),
  );

  readonly startPickUp$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.pickupPrescriptionClicked),
      map(({ prescriptionId }) => go({ path: ['/prescription/pickup/search-pharmacy', prescriptionId] })),
    ),
  );

  readonly startVaccinationAppointmentBooking$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.startVaccinationAppointmentBooking),
      map(({ prescriptionId }) =>
        go({ path: ['/select-booking-flow/vaccination'], query: { prescriptionId } }),
      ),
    ),
  );

  readonly showPickUpPharmacies$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.searchPharmaciesClicked),
      concatLatestFrom(() => this.store.select(selectPrescriptionPickUpOrder)),
      concatMap(([, order]) =>
        order ? [go({ path: ['/prescription/pickup/search-pharmacy/results', order.prescriptionId] })] : [],
      ),
    ),
  );

  readonly confirmPickUp$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.pharmacyChooseClicked),
      concatLatestFrom(() => this.store.select(selectPrescriptionPickUpOrder)),
      concatMap(([, order]) =>
        order ? [go({ path: ['/prescription/pickup/confirm', order.prescriptionId] })] : [],
      ),
    ),
  );

  // Orders

  readonly saveToProfile$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.deliveryAddressUpdated, PrescriptionActions.deliveryQuestionnaireUpdated),
      concatMap(({ forProfile }) =>
        forProfile ? [MedicalDocumentActions.profilePropertiesUpdated({ userProfile: forProfile })] : [],
      ),
    ),
  );

  readonly sendDeliveryOrder$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.sendDeliveryOrder),
      concatMap(({ prescriptionDeliveryOrder: order }) =>
        this.prescriptions.sendPrescriptionDeliveryOrder(order).pipe(
          map(() => PrescriptionActions.sendDeliveryOrderSuccess({ prescriptionId: order.prescriptionId })),
          mapErrorToAction(toFailure(order, PrescriptionActions.sendDeliveryOrderFailure())),
        ),
      ),
    ),
  );

  readonly sendPickUpOrder$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.sendPickUpOrderClicked),
      concatMap(({ prescriptionPickUpOrder: order }) =>
        this.prescriptions.sendPrescriptionPickupOrder(order).pipe(
          map(() => PrescriptionActions.sendPickUpOrderSucceeded({ prescriptionId: order.prescriptionId })),
          mapErrorToAction(toFailure(order, PrescriptionActions.sendPickUpOrderFailed())),
        ),
      ),
    ),
  );

  readonly showDeliverySuccess$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.sendDeliveryOrderSuccess),
      map(({ prescriptionId }) => go({ path: ['/prescription/delivery/success', prescriptionId] })),
    ),
  );

  readonly showPickUpSuccess$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.sendPickUpOrderSucceeded),
      map(() => go({ path: ['/prescription/pickup/success'] })),
    ),
  );

  readonly sayThatOrderFailed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.sendDeliveryOrderFailure, PrescriptionActions.sendPickUpOrderFailed),
      concatLatestFrom(() => this.store.select(selectTranslations)),
      map(([, texts]) => notifyError({ message: texts.common.error.actionFailed })),
    ),
  );

  readonly sayThatAlreadyRedeemed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.prescriptionAlreadyRedeemed),
      concatLatestFrom(() => this.store.select(selectTranslations)),
      map(([, texts]) => notifyError({ message: texts.wallet.prescription.confirmation.alreadyRedeemed })),
    ),
  );

  /** Nobody waits for it. */
  readonly markPrescriptionAsRead$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(PrescriptionActions.prescriptionDetailEntered),
        concatMap(({ itemId }) =>
          this.prescriptions.markPrescriptionAsRead(itemId).pipe(
            catchError((error: unknown) => {
              logger.error('Marking a prescription as read failed', error);
              return EMPTY;
            }),
          ),
        ),
      ),
    { dispatch: false },
  );
}

const toFailure =
  <Failure extends Action>({ prescriptionId }: { prescriptionId: string }, failure: Failure) =>
  (error: unknown) =>
    isAlreadyRedeemed(error) ? PrescriptionActions.prescriptionAlreadyRedeemed({ prescriptionId }) : failure;

function isAlreadyRedeemed(error: unknown): boolean {
  const body: unknown = error instanceof HttpErrorResponse ? error.error : null;
  return typeof body === 'object' && body !== null && 'code' in body && body.code === ALREADY_REDEEMED;
}
