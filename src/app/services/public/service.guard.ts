import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store, createSelector } from '@ngrx/store';
import { selectData } from '@vylo/home/public/layout.store';
import { selectHasInsurer, selectIsUserKnown } from '@vylo/profile/public/profile.selectors';
import { combineLatest, first, map, of, timeout } from 'rxjs';
import type { ServiceName } from './service-feature-registry';
import { ServiceRepoService } from './service-repo.service';

/** Milliseconds. */
export const LONGEST_WAIT = 4000;

/** Whether a "no" will stay one. Without an insurer there may never be a layout. */
const selectIsDecided = createSelector(
  selectIsUserKnown,
  selectHasInsurer,
  selectData,
  (isUserKnown, hasInsurer, layout) => isUserKnown && (!hasInsurer || layout !== null),
);

/**
 * For the pages of a service that is not there for everybody. After a login or a reload it takes a moment until
 * that is known.
 */
export const serviceGuard =
  (service: ServiceName, otherwise = '/page/home'): CanActivateFn =>
  () => {
    const elsewhere = inject(Router).parseUrl(otherwise);
    const isActive$ = inject(ServiceRepoService).isActive(service);
    return combineLatest([isActive$, inject(Store).select(selectIsDecided)]).pipe(
      first(([isActive, isDecided]) => isActive || isDecided),
      timeout({ first: LONGEST_WAIT, with: () => of([false]) }),
      map(([isActive]) => isActive || elsewhere),
    );
  };
