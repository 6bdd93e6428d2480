import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { addToRedirectList } from '@vylo/core/store/core.actions';
import type { RedirectEntry } from '@vylo/core/store/redirects';
import { selectHasInsurer } from '@vylo/profile/public/profile.selectors';
import { selectIsLoggedIn, selectIsPreviewUser } from './shared-auth.store';

/**
 * The browser's way back leads to the pages of an account even when it is logged out or deleted. The link with which
 * somebody has opened the app for the first time goes on waiting for a login.
 */
export const accountGuard: CanActivateFn = () => {
  const router = inject(Router);
  const store = inject(Store);
  if (store.selectSignal(selectIsLoggedIn)()) return true;
  const waiting = router.currentNavigation()?.extras.info as RedirectEntry | undefined;
  if (!waiting) return router.parseUrl('/auth/profile/overview');
  store.dispatch(addToRedirectList({ routes: [waiting] }));
  // Who has chosen to look around first does so.
  return router.parseUrl(store.selectSignal(selectHasInsurer)() ? '/page/home' : '/onboarding/hello');
};

/** Who goes back after a login has no use for its page. */
export const loginPageGuard: CanActivateFn = () =>
  !inject(Store).selectSignal(selectIsLoggedIn)() || inject(Router).parseUrl('/page/home');

/** For pages that guests have, too. */
export const visitorGuard: CanActivateFn = () => {
  const store = inject(Store);
  const isVisitor = store.selectSignal(selectIsLoggedIn)() || store.selectSignal(selectIsPreviewUser)();
  return isVisitor || inject(Router).parseUrl('/auth/login');
};
