import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store, createSelector } from '@ngrx/store';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { getInsuranceProductIdentifier } from '@vylo/profile/public/insurance-product-rules';
import { selectBasicInsurance, selectIsVyloPartner } from '@vylo/profile/public/profile.selectors';

/** Whether the user's insurance model is known, so that the assistant has something to say. */
export const selectHasInsuranceProduct = createSelector(selectBasicInsurance, (insurance) =>
  Boolean(getInsuranceProductIdentifier(insurance)),
);

export const partnerInsurerGuard: CanActivateFn = () =>
  inject(Store).selectSignal(selectIsVyloPartner)() || inject(Router).parseUrl('/assistant/not-supported');

export const insuranceProductGuard: CanActivateFn = () =>
  inject(Store).selectSignal(selectHasInsuranceProduct)() || inject(Router).parseUrl('/assistant/start');

/** Who has read the start page once may go past it. */
export const navigatorStartGuard: CanActivateFn = async () => {
  const router = inject(Router);
  const hasProduct = inject(Store).selectSignal(selectHasInsuranceProduct)();
  const isSkipped = await inject(StorageService).get(StorageKey.DO_NOT_SHOW_START_OF_NAVIGATOR, false);
  return !(hasProduct && isSkipped) || router.parseUrl('/assistant/services');
};
