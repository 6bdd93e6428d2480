import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { Store } from '@ngrx/store';
import type { LoginMode } from '@vylo/identity/public/session.types';
import { RegisterActions } from '@vylo/onboarding/public/register.actions';
import { VyloPlusService } from '../upgrade/vylo-plus.service';
import { routeFromUrl } from './route-from-url';

/** For steps that lead to the identity service, and from there back to what the user wanted. */
export function injectStartAccount(): (mode: LoginMode) => void {
  const { serviceFeature } = inject(VyloPlusService).context;
  const router = inject(Router);
  const store = inject(Store);
  return (mode) => {
    const redirectUrl = routeFromUrl(router, serviceFeature);
    store.dispatch(
      mode === 'login'
        ? RegisterActions.loginFromRecoFlowStarted({ redirectUrl })
        : RegisterActions.registerFromRecoFlowStarted({ redirectUrl }),
    );
  };
}
