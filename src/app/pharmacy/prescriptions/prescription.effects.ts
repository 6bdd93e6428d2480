import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { mapErrorToAction } from '@vylo/core/logger/map-error-to-failure';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import { isRefused } from '@vylo/core/request/failure';
import { refusalCode } from '@vylo/core/request/refusal-code';
import { go, notifyError, notifySuccess } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { MedicalDocumentActions } from '@vylo/dossier/public/medical-document.actions';
import { injectNamedMessage } from '@vylo/dossier/widgets/entry-card';
import { EMPTY } from 'rxjs';
import { catchError, concatMap, filter, map } from 'rxjs/operators';
import { PrescriptionActions } from '../public/prescription.actions';
import { OrderRefusal, PrescriptionService } from './prescription.service';

@Injectable()
export class PrescriptionEffects {
  private readonly actions$ = inject(Actions);
  private readonly prescriptions = inject(PrescriptionService);
  private readonly texts = injectTexts();
  private readonly isShown = injectIsShown();
  private readonly named = injectNamedMessage();

  // Ways from page to page

  readonly openPrescription$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.orderMedicationClicked),
      map(({ prescriptionId }) => go({ path: ['/prescription/detail', prescriptionId] })),
    ),
  );

  readonly showRedeemedPrescription$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.prescriptionAlreadyRedeemed),
      filter(({ prescriptionId }) => this.isShown('/prescription', prescriptionId)),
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
      map(({ prescriptionId }) =>
        go({ path: ['/prescription/pickup/search-pharmacy/results', prescriptionId] }),
      ),
    ),
  );

  readonly confirmPickUp$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.pharmacyChooseClicked),
      map(({ prescriptionId }) => go({ path: ['/prescription/pickup/confirm', prescriptionId] })),
    ),
  );

  // Orders

  readonly saveToProfile$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.deliveryAddressUpdated, PrescriptionActions.deliveryQuestionnaireUpdated),
      map(({ forProfile }) => forProfile ?? {}),
      // Whoever changed nothing must not hear that saving has failed.
      filter((userProfile) => Object.keys(userProfile).length > 0),
      map((userProfile) => MedicalDocumentActions.profilePropertiesUpdated({ userProfile })),
    ),
  );

  readonly sendDeliveryOrder$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.sendDeliveryOrder),
      concatMap(({ prescriptionDeliveryOrder: order }) =>
        this.prescriptions.sendPrescriptionDeliveryOrder(order).pipe(
          map(() => PrescriptionActions.sendDeliveryOrderSuccess({ prescriptionId: order.prescriptionId })),
          mapErrorToAction(toFailure(order, PrescriptionActions.sendDeliveryOrderFailure)),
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
          mapErrorToAction(toFailure(order, PrescriptionActions.sendPickUpOrderFailed)),
        ),
      ),
    ),
  );

  readonly showDeliverySuccess$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.sendDeliveryOrderSuccess),
      map(({ prescriptionId }) =>
        this.showSuccess(prescriptionId, ['/prescription/delivery/success', prescriptionId]),
      ),
    ),
  );

  readonly showPickUpSuccess$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.sendPickUpOrderSucceeded),
      map(({ prescriptionId }) => this.showSuccess(prescriptionId, ['/prescription/pickup/success'])),
    ),
  );

  readonly sayThatOrderFailed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.sendDeliveryOrderFailure, PrescriptionActions.sendPickUpOrderFailed),
      map(({ code, prescriptionId }) => {
        const { common, wallet } = this.texts();
        const { confirmation, expiredDescription } = wallet.prescription;
        const tell = (message: string) => notifyError({ message: this.about(prescriptionId, message) });
        if (code === OrderRefusal.EXPIRED) return tell(expiredDescription);
        if (code === OrderRefusal.WRONG_PHARMACY) return tell(confirmation.wrongPharmacy);
        // The pharmacy may have it all the same.
        if (code === 'noAnswer') return tell(common.appointments.bookingUnanswered);
        return tell(common.error.actionFailed);
      }),
    ),
  );

  readonly sayThatAlreadyRedeemed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(PrescriptionActions.prescriptionAlreadyRedeemed),
      map(({ prescriptionId }) => {
        const { alreadyRedeemed } = this.texts().wallet.prescription.confirmation;
        return notifyError({ message: this.about(prescriptionId, alreadyRedeemed) });
      }),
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

  /** Who has gone elsewhere meanwhile is told, and stays there. */
  private showSuccess(prescriptionId: string, path: string[]): Action {
    const message = this.texts().wallet.prescription.confirmation.yourOrderIsTransmitted;
    return this.isShown('/prescription', prescriptionId)
      ? go({ path, anew: true })
      : notifySuccess({ message: this.about(prescriptionId, message) });
  }

  /** Who takes "already redeemed" for the next prescription does without its medicines. */
  private about(prescriptionId: string, message: string): string {
    return this.isShown('/prescription', prescriptionId)
      ? message
      : this.named({ id: prescriptionId }, message);
  }
}

const toFailure =
  (
    { prescriptionId }: { prescriptionId: string },
    toAction: (refusal: { prescriptionId: string; code: unknown }) => Action,
  ) =>
  (error: unknown): Action => {
    const code = refusalCode(error);
    return code === OrderRefusal.ALREADY_REDEEMED
      ? PrescriptionActions.prescriptionAlreadyRedeemed({ prescriptionId })
      : toAction({ prescriptionId, code: isRefused(error) ? code : 'noAnswer' });
  };
