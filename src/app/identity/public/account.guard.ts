import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectIsLoggedIn, selectIsPreviewUser } from './shared-auth.store';

/** The browser's way back leads to the pages of an account even when it is logged out or deleted. */
export const accountGuard: CanActivateFn = () =>
  inject(Store).selectSignal(selectIsLoggedIn)() || inject(Router).parseUrl('/auth/profile/overview');

/** Who goes back after a login has no use for its page. */
export const loginPageGuard: CanActivateFn = () =>
  !inject(Store).selectSignal(selectIsLoggedIn)() || inject(Router).parseUrl('/page/home');

/** For pages that guests have, too. */
export const visitorGuard: CanActivateFn = () => {
  const store = inject(Store);
  const isVisitor = store.selectSignal(selectIsLoggedIn)() || store.selectSignal(selectIsPreviewUser)();
  return isVisitor || inject(Router).parseUrl('/auth/login');
};
