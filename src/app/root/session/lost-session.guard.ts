import { inject } from '@angular/core';
import { type CanActivateChildFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectIsSessionLost } from '@vylo/identity/public/shared-auth.store';

/** Pages that show nothing of anybody. */
export const isOpenPage = (url: string): boolean =>
  /^\/(sos|app-tour|auth\/(login|account-linking))(\?|$)/.test(url);

/** The app still knows whose session has ended, until somebody logs in: the browser's way back must not show it. */
export const lostSessionGuard: CanActivateChildFn = (_route, { url }) =>
  !inject(Store).selectSignal(selectIsSessionLost)() ||
  isOpenPage(url) ||
  inject(Router).parseUrl('/auth/login');
