import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { onboardingNotCompleted } from '@vylo/core/store/core.actions';
import { getInsuranceProductCode } from '@vylo/profile/public/insurance-product-rules';
import { selectBasicInsurance, selectIsUserKnown } from '@vylo/profile/public/profile.selectors';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';
import { type Observable, combineLatest } from 'rxjs';
import { first, map, tap } from 'rxjs/operators';

/** Of the partners, in which everybody may see any doctor. */
const FREE_CHOICE = ['TESSAN.1', 'DUROMEL.1', 'DUROMEL.2', 'DUROMEL.3'];

/** Who has just come in by a link may have to wait for it. */
function knownInsurance(): Observable<BasicInsurance | null | undefined> {
  const store = inject(Store);
  return combineLatest([store.select(selectBasicInsurance), store.select(selectIsUserKnown)]).pipe(
    first(([insurance, isUserKnown]) => Boolean(insurance?.insurerId) || isUserKnown),
    map(([insurance]) => insurance),
  );
}

export const doctorSearchGuard: CanActivateFn = () => {
  const store = inject(Store);
  return knownInsurance().pipe(
    map((insurance) => Boolean(insurance?.insurerId)),
    tap((hasInsurer) => {
      if (!hasInsurer) store.dispatch(onboardingNotCompleted());
    }),
  );
};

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
