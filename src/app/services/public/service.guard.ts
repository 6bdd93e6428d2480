import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectData } from '@vylo/home/public/layout.store';
import { selectHasInsurer } from '@vylo/profile/public/profile.selectors';
import { filter, first, map, of, timeout } from 'rxjs';
import type { ServiceName } from './service-feature-registry';
import { ServiceRepoService } from './service-repo.service';

/** Milliseconds. */
const LONGEST_WAIT = 4000;

/**
 * For the pages of a service that is not there for everybody. After a first login it takes a moment until the
 * insurer's layout tells.
 */
export const serviceGuard =
  (service: ServiceName, otherwise = '/page/home'): CanActivateFn =>
  () => {
    const store = inject(Store);
    const hasInsurer = store.selectSignal(selectHasInsurer);
    const services = inject(ServiceRepoService);
    const elsewhere = inject(Router).parseUrl(otherwise);
    return store.select(selectData).pipe(
      filter((layout) => layout !== null || !hasInsurer()),
      timeout({ first: LONGEST_WAIT, with: () => of(null) }),
      first(),
      map(() => services.isActiveSync(service) || elsewhere),
    );
  };
