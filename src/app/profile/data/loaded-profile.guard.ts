import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { first, map } from 'rxjs/operators';
import { selectProfileRequestState } from '../public/profile.store';

/** A form that starts empty would ask for everything again: it waits, or leaves it to the page before to try again. */
export const loadedProfileGuard: CanActivateFn = () => {
  const elsewhere = inject(Router).parseUrl('/auth/profile/data');
  return inject(Store)
    .select(selectProfileRequestState)
    .pipe(
      first(({ data, error }) => Boolean(data?.userId || error)),
      map(({ data }) => Boolean(data?.userId) || elsewhere),
    );
};
