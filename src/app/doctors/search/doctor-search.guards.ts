import { inject } from '@angular/core';
import { type CanActivateFn, RedirectCommand, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { onboardingNotCompleted } from '@vylo/core/store/core.actions';
import { getInsuranceProductCode } from '@vylo/profile/public/insurance-product-rules';
import { selectBasicInsurance, selectHasInsurer } from '@vylo/profile/public/profile.selectors';
import { selectSearch } from '../public/doctor-item.store';

/** Of the partners, in which everybody may see any doctor. */
const FREE_CHOICE = ['TESSAN.1', 'DUROMEL.1', 'DUROMEL.2', 'DUROMEL.3'];

export const doctorSearchGuard: CanActivateFn = () => {
  const store = inject(Store);
  const hasInsurer = store.selectSignal(selectHasInsurer)();
  if (!hasInsurer) store.dispatch(onboardingNotCompleted());
  return hasInsurer;
};

/** Who may see any doctor need not read whom to ask first. */
export const doctorSearchIntroGuard: CanActivateFn = () => {
  const code = getInsuranceProductCode(inject(Store).selectSignal(selectBasicInsurance)());
  return !FREE_CHOICE.includes(code ?? '') || inject(Router).parseUrl('/doctor/search');
};

/** Leads to the family practice once it is known. */
export const gatekeeperRedirectGuard: CanActivateFn = () => {
  const { gkProviderId, gkProviderInfo } = inject(Store).selectSignal(selectBasicInsurance)() ?? {};
  return !(gkProviderId && gkProviderInfo) || inject(Router).createUrlTree(['/doctor/list', gkProviderId]);
};

/** Who opens the results by a link, or after a reload, has not searched yet. */
export const doctorResultsGuard: CanActivateFn = () => {
  const { loading, success, error } = inject(Store).selectSignal(selectSearch)();
  const searchPage = inject(Router).parseUrl('/doctor/search');
  return loading || success || Boolean(error) || new RedirectCommand(searchPage, { replaceUrl: true });
};
