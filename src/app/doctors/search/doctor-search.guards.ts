import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { getInsuranceProductCode } from '@vylo/profile/public/insurance-product-rules';
import { knownInsurance } from '@vylo/profile/public/insurer.guard';
import { map } from 'rxjs/operators';

/** Of the partners, in which everybody may see any doctor. */
const FREE_CHOICE = ['TESSAN.1', 'DUROMEL.1', 'DUROMEL.2', 'DUROMEL.3'];

/** Who may see any doctor need not read whom to ask first. */
export const doctorSearchIntroGuard: CanActivateFn = () => {
  const router = inject(Router);
  return knownInsurance().pipe(
    map((insurance) => FREE_CHOICE.includes(getInsuranceProductCode(insurance) ?? '')),
    map((isFree) => !isFree || router.parseUrl('/doctor/search')),
  );
};

/** Leads to the family practice once it is known. */
export const gatekeeperRedirectGuard: CanActivateFn = () => {
  const router = inject(Router);
  return knownInsurance().pipe(
    map((insurance) => insurance?.gkProviderInfo && insurance.gkProviderId),
    map((practiceId) => !practiceId || router.createUrlTree(['/doctor/list', practiceId])),
  );
};
