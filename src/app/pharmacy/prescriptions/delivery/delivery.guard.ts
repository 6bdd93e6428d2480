import { inject } from '@angular/core';
import { type CanActivateFn, RedirectCommand, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { type DeliveryOrderDraft, selectPrescriptionDeliveryOrder } from '../../public/prescription.store';

/** For a step that needs what earlier ones have filled in, for the same prescription: otherwise from the beginning. */
export const deliveryGuard =
  (needed: keyof DeliveryOrderDraft): CanActivateFn =>
  ({ params }) => {
    const id: unknown = params['prescriptionId'];
    const order = inject(Store).selectSignal(selectPrescriptionDeliveryOrder)();
    const firstStep = inject(Router).createUrlTree(['/prescription/delivery/select-pharmacy', id]);
    return (
      (order?.prescriptionId === id && order?.[needed] !== undefined) ||
      new RedirectCommand(firstStep, { replaceUrl: true })
    );
  };
