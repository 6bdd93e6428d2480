import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { Store } from '@ngrx/store';
import { selectData } from '@vylo/home/public/layout.store';
import { filter, first, map, of, timeout } from 'rxjs';
import type { ServiceName } from './service-feature-registry';
import { ServiceRepoService } from './service-repo.service';

/** Milliseconds. */
const LONGEST_WAIT = 4000;

/** For the pages of a service that is not there for everybody. After a first login it takes a moment until that is known. */
export const serviceGuard =
  (service: ServiceName, otherwise = '/page/home'): CanActivateFn =>
  () => {
    const services = inject(ServiceRepoService);
    const elsewhere = inject(Router).parseUrl(otherwise);
    return inject(Store)
      .select(selectData)
      .pipe(
        filter((layout) => layout !== null),
        timeout({ first: LONGEST_WAIT, with: () => of(null) }),
        first(),
        map(() => services.isActiveSync(service) || elsewhere),
      );
  };
