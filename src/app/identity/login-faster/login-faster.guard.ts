import { inject } from '@angular/core';
import type { CanActivateFn } from '@angular/router';
import { Store, createSelector } from '@ngrx/store';
import { goHomeOrToPendingRedirects } from '@vylo/core/store/core.actions';
import {
  selectBiometricsDoNotAskAgain,
  selectIsBiometricsEnabled,
} from '@vylo/identity/public/login-faster.store';
import { selectIsLoggedIn } from '@vylo/identity/public/shared-auth.store';
import { combineLatest } from 'rxjs';
import { first, map, tap } from 'rxjs/operators';
import { BiometricService } from '../lock-screen/biometric.service';

const selectMayOffer = createSelector(
  selectIsLoggedIn,
  selectIsBiometricsEnabled,
  selectBiometricsDoNotAskAgain,
  (isLoggedIn, isEnabled, isDeclined) => isLoggedIn && !isEnabled && !isDeclined,
);

/** Offers to log in faster to whom it helps; everybody else goes on to what comes next. */
export const loginFasterGuard: CanActivateFn = () => {
  const store = inject(Store);
  return combineLatest([inject(BiometricService).isAvailable(), store.select(selectMayOffer)]).pipe(
    first(),
    map(([{ isAvailable }, mayOffer]) => isAvailable && mayOffer),
    tap((isOffered) => {
      if (!isOffered) store.dispatch(goHomeOrToPendingRedirects());
    }),
  );
};
