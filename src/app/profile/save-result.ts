import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Store } from '@ngrx/store';
import { selectProfileRequestState } from './public/profile.store';
import type { Observable } from 'rxjs';
import { filter, map, pairwise } from 'rxjs/operators';

/** For pages that edit the profile: tells how each save ended, true when it is stored. */
export const injectSaveResult = (): Observable<boolean> =>
  inject(Store)
    .select(selectProfileRequestState)
    .pipe(
      pairwise(),
      filter(([before, now]) => before.loading && !now.loading),
      map(([, now]) => now.success),
      takeUntilDestroyed(),
    );
