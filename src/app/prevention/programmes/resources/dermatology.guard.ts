import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectHasInsurer } from '@vylo/profile/public/profile.selectors';

/** The only service that has a page before it. All others, and people without an insurer, begin with the skin check. */
export const dermatologyGuard: CanActivateFn = ({ params }) => {
  const hasInsurer = inject(Store).selectSignal(selectHasInsurer);
  return (
    (params['service'] === 'dermatologie' && hasInsurer()) || inject(Router).parseUrl('/skin-check/start')
  );
};
