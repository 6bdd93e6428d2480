import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { PLATFORM } from '@vylo/core/device/platform';
import { selectAppReady, selectAppState } from '@vylo/core/store/core.store';
import { selectIsLoggedIn, selectIsPreviewUser } from '@vylo/identity/public/shared-auth.store';
import { selectHasInsurer } from '@vylo/profile/public/profile.selectors';

/** Only who is new here is welcomed. */
export const helloPageGuard: CanActivateFn = () => {
  const router = inject(Router);
  const store = inject(Store);
  // While a phone starts, the check of the session leads on by itself.
  const isLedOn = inject(PLATFORM) !== 'web' && !store.selectSignal(selectAppReady)();
  const isLoggedIn = store.selectSignal(selectIsLoggedIn);
  const hasInsurer = store.selectSignal(selectHasInsurer);
  const isPreview = store.selectSignal(selectIsPreviewUser);

  // A start that failed says so here: it knows nothing of anybody yet.
  if (!store.selectSignal(selectAppState)().translations) return true;
  if (isLoggedIn()) return isLedOn ? false : router.createUrlTree(['/page/home']);
  if (!isPreview()) return router.createUrlTree(['/auth/login']);
  return hasInsurer() ? router.createUrlTree(['/page/home']) : true;
};
