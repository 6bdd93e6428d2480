import { inject } from '@angular/core';
import { type CanActivateFn, RedirectCommand, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectClickAndCollectParams } from '../public/pharmacy.store';
import {
  type DeliveryOrderDraft,
  selectPrescriptionDeliveryOrder,
  selectPrescriptionPickUpOrder,
} from '../public/prescription.store';

const elsewhere = (...path: string[]) =>
  new RedirectCommand(inject(Router).createUrlTree(path), { replaceUrl: true });

/** For a step that needs what earlier ones have filled in, for the same prescription: otherwise from the beginning. */
export const deliveryGuard =
  (needed: keyof DeliveryOrderDraft): CanActivateFn =>
  ({ params }) => {
    const id = String(params['prescriptionId']);
    const order = inject(Store).selectSignal(selectPrescriptionDeliveryOrder)();
    return (
      (order?.prescriptionId === id && order[needed] !== undefined) ||
      elsewhere('/prescription/delivery/select-pharmacy', id)
    );
  };

/** The search is not kept for longer than the app runs. */
export const pickUpResultsGuard: CanActivateFn = ({ params }) =>
  inject(Store).selectSignal(selectClickAndCollectParams)() !== null ||
  elsewhere('/prescription/pickup/search-pharmacy', String(params['prescriptionId']));

/** A pharmacy by itself does not say what is to be picked up there. */
export const pickUpPharmacyGuard: CanActivateFn = () =>
  inject(Store).selectSignal(selectPrescriptionPickUpOrder)() !== null || elsewhere('/prescription/overview');

export const pickUpConfirmGuard: CanActivateFn = ({ params }) => {
  const id = String(params['prescriptionId']);
  const order = inject(Store).selectSignal(selectPrescriptionPickUpOrder)();
  return (
    (order?.prescriptionId === id && order.pharmacyId !== undefined) ||
    elsewhere('/prescription/pickup/search-pharmacy', id)
  );
};

/** Later on the dossier tells where the prescription is. */
export const pickUpSuccessGuard: CanActivateFn = () =>
  inject(Store).selectSignal(selectPrescriptionPickUpOrder)()?.pharmacyId !== undefined ||
  elsewhere('/page/dossier');
