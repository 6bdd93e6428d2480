import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectIsLoggedIn, selectIsPreviewUser } from './shared-auth.store';

/** The browser's way back leads to the pages of an account even when it is logged out or deleted. */
export const accountGuard: CanActivateFn = () => {
  const store = inject(Store);
  if (store.selectSignal(selectIsLoggedIn)()) return true;
  const isPreview = store.selectSignal(selectIsPreviewUser)();
  return inject(Router).createUrlTree([isPreview ? '/auth/profile/overview' : '/auth/login']);
};
