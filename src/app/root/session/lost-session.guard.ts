import { inject } from '@angular/core';
import { type CanActivateChildFn, NavigationCancel, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { Store } from '@ngrx/store';
import { ModalService } from '@vylo/core/modals/modal.service';
import { selectIsSessionLost } from '@vylo/identity/public/shared-auth.store';
import { first } from 'rxjs/operators';

/** Pages that show nothing of anybody. */
export const isOpenPage = (url: string): boolean =>
  /^\/(sos|app-tour|auth\/(login|account-linking))(\?|$)/.test(url);

/** The app still knows whose session has ended, until somebody logs in: the browser's way back must not show it. */
export const lostSessionGuard: CanActivateChildFn = (_route, { url }) => {
  if (!inject(Store).selectSignal(selectIsSessionLost)() || isOpenPage(url)) return true;
  // What waited behind the emergency numbers would come up above the login page.
  inject(ModalService).closeForSessionEnd();
  const navigation = inject(NavController);
  const router = inject(Router);
  // Else the former user's pages would stay below the login page, and a swipe would show them.
  router.events
    .pipe(first((event) => event instanceof NavigationCancel))
    .subscribe(() => navigation.setDirection('root'));
  return router.parseUrl('/auth/login');
};
