import { inject } from '@angular/core';
import { type CanActivateChildFn, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { Store } from '@ngrx/store';
import { ModalService } from '@vylo/core/modals/modal.service';
import { selectIsSessionLost } from '@vylo/identity/public/shared-auth.store';

/** Pages that show nothing of anybody. */
export const isOpenPage = (url: string): boolean =>
  /^\/(sos|app-tour|auth\/(login|account-linking))(\?|$)/.test(url);

/** The app still knows whose session has ended, until somebody logs in: the browser's way back must not show it. */
export const lostSessionGuard: CanActivateChildFn = (_route, { url }) => {
  if (!inject(Store).selectSignal(selectIsSessionLost)() || isOpenPage(url)) return true;
  // What waited behind the emergency numbers would come up above the login page.
  inject(ModalService).closeForSessionEnd();
  // Else the former user's pages would stay below the login page, and a swipe would show them.
  inject(NavController).setDirection('root');
  return inject(Router).parseUrl('/auth/login');
};
