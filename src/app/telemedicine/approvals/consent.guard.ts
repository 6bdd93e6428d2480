import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectDataManagement, selectIsUserKnown } from '@vylo/profile/public/profile.selectors';
import { first, map } from 'rxjs';
import { AppointmentApprovalActions } from '../public/appointment-approval.actions';

/** Whoever has not let Kuravo know of them yet comes back here once they have. */
export const appointmentApprovalConsentGuard: CanActivateFn = (_route, { url }) => {
  const store = inject(Store);
  const start = inject(Router).parseUrl('/appointment-approval/start');
  const consents = store.selectSignal(selectDataManagement);
  return store.select(selectIsUserKnown).pipe(
    first(Boolean),
    map(() => {
      if (consents()?.kuravo) return true;
      store.dispatch(
        AppointmentApprovalActions.goToAppointmentApprovalStartPage({ redirectAfterConsentGiven: url }),
      );
      return start;
    }),
  );
};
