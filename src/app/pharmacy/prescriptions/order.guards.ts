import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectClickAndCollectParams } from '../public/pharmacy.store';
import {
  type DeliveryOrderDraft,
  selectOrderedPrescriptionId,
  selectPrescriptionDeliveryOrder,
  selectPrescriptionPickUpOrder,
} from '../public/prescription.store';

const elsewhere = (...path: string[]) => inject(Router).createUrlTree(path);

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

/** Nobody is told of an order that was not sent. Later on the prescription itself says where it is. */
export const deliverySuccessGuard: CanActivateFn = ({ params }) => {
  const id = String(params['prescriptionId']);
  return (
    inject(Store).selectSignal(selectOrderedPrescriptionId)() === id || elsewhere('/prescription/detail', id)
  );
};

/** The search is not kept for longer than the app runs. */
export const pickUpResultsGuard: CanActivateFn = ({ params }) =>
  inject(Store).selectSignal(selectClickAndCollectParams)() !== null ||
  elsewhere('/prescription/pickup/search-pharmacy', String(params['prescriptionId']));

/** A pharmacy by itself does not say what is to be picked up there. */
export const pickUpPharmacyGuard: CanActivateFn = ({ queryParamMap }) =>
  queryParamMap.has('prescription') || elsewhere('/prescription/overview');

export const pickUpConfirmGuard: CanActivateFn = ({ params }) => {
  const id = String(params['prescriptionId']);
  return (
    inject(Store).selectSignal(selectPrescriptionPickUpOrder)()?.prescriptionId === id ||
    elsewhere('/prescription/pickup/search-pharmacy', id)
  );
};

export const pickUpSuccessGuard: CanActivateFn = () => {
  const store = inject(Store);
  const order = store.selectSignal(selectPrescriptionPickUpOrder)();
  const isSent = order?.prescriptionId === store.selectSignal(selectOrderedPrescriptionId)();
  return isSent || elsewhere('/page/dossier');
};
