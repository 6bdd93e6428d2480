import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectEmail } from '@vylo/identity/public/account-linking.store';

/** Without a refused login, after a reload for example, the page has nothing to say. */
export const accountLinkingGuard: CanActivateFn = () =>
  inject(Store).selectSignal(selectEmail)() ? true : inject(Router).createUrlTree(['/auth/login']);
