import { inject } from '@angular/core';
import { type CanActivateChildFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectIsSessionLost } from '@vylo/identity/public/shared-auth.store';

/** Pages that show nothing of anybody. */
const OPEN_PAGES = /^\/(sos|app-tour|auth\/(login|account-linking))(\?|$)/;

/** The app still knows whose session has ended, until somebody logs in: the browser's way back must not show it. */
export const lostSessionGuard: CanActivateChildFn = (_route, { url }) =>
  !inject(Store).selectSignal(selectIsSessionLost)() ||
  OPEN_PAGES.test(url) ||
  inject(Router).parseUrl('/auth/login');
