import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { PLATFORM } from '@vylo/core/device/platform';
import { StorageKey } from '@vylo/core/storage/storage-key';
import { StorageService } from '@vylo/core/storage/storage.service';
import { selectIsLoggedIn } from '@vylo/identity/public/shared-auth.store';
import { selectHasInsurer } from '@vylo/onboarding/public/profile.selectors';

/** Only who is new here is welcomed. */
export const helloPageGuard: CanActivateFn = async () => {
  const router = inject(Router);
  const isPhone = inject(PLATFORM) !== 'web';
  const isLoggedIn = inject(Store).selectSignal(selectIsLoggedIn);
  const hasInsurer = inject(Store).selectSignal(selectHasInsurer);
  const isPreview = await inject(StorageService).get(StorageKey.PREVIEW_MODE);

  // On a phone the unlocked session leads on by itself.
  if (isLoggedIn()) return isPhone ? false : router.createUrlTree(['/page/home']);
  if (!isPreview) return router.createUrlTree(['/auth/login']);
  return hasInsurer() ? router.createUrlTree(['/page/home']) : true;
};
