import { inject } from '@angular/core';
import type { CanActivateFn } from '@angular/router';
import { Store } from '@ngrx/store';
import { goHomeOrToPendingRedirects } from '@vylo/core/store/core.actions';
import { selectHasInsurer } from '@vylo/profile/public/profile.selectors';

/** Whoever has an insurer goes on to what comes next. */
export const selectInsuranceFallbackGuard: CanActivateFn = () => {
  const store = inject(Store);
  const hasInsurer = store.selectSignal(selectHasInsurer)();
  if (hasInsurer) store.dispatch(goHomeOrToPendingRedirects());
  return !hasInsurer;
};
