import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { type Selector, Store, createSelector } from '@ngrx/store';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { getInsuranceProductIdentifier } from '@vylo/profile/public/insurance-product-rules';
import { knownInsurance } from '@vylo/profile/public/insurer.guard';
import { selectBasicInsurance, selectIsVyloPartner } from '@vylo/profile/public/profile.selectors';
import { firstValueFrom } from 'rxjs';
import { map } from 'rxjs/operators';

/** Whether the user's insurance model is known, so that the assistant has something to say. */
export const selectHasInsuranceProduct = createSelector(selectBasicInsurance, (insurance) =>
  Boolean(getInsuranceProductIdentifier(insurance)),
);

const onceKnown =
  (isSo: Selector<object, boolean>, elsewhere: string): CanActivateFn =>
  () => {
    const store = inject(Store);
    const router = inject(Router);
    return knownInsurance().pipe(map(() => store.selectSignal(isSo)() || router.parseUrl(elsewhere)));
  };

export const partnerInsurerGuard = onceKnown(selectIsVyloPartner, '/assistant/not-supported');
export const insuranceProductGuard = onceKnown(selectHasInsuranceProduct, '/assistant/start');

/** Who has read the start page once may go past it, but not on the way back: that would lead on again. */
export const navigatorStartGuard: CanActivateFn = async () => {
  const router = inject(Router);
  const storage = inject(StorageService);
  const hasProduct = inject(Store).selectSignal(selectHasInsuranceProduct);
  if (router.url.startsWith('/assistant/')) return true;
  await firstValueFrom(knownInsurance());
  const isSkipped = await storage.get(StorageKey.DO_NOT_SHOW_START_OF_NAVIGATOR, false);
  return !(hasProduct() && isSkipped) || router.parseUrl('/assistant/services');
};
