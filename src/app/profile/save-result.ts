import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Store } from '@ngrx/store';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { selectProfileRequestState } from './public/profile.store';
import type { Observable } from 'rxjs';
import { filter, map, pairwise, tap } from 'rxjs/operators';

/** For pages that edit the profile: tells how each save ended, true when it is stored. */
export function injectSaveResult(): Observable<boolean> {
  const notify = inject(NotifyService);
  const texts = injectTexts();
  return inject(Store)
    .select(selectProfileRequestState)
    .pipe(
      pairwise(),
      filter(([before, now]) => before.loading && !now.loading),
      map(([, now]) => now.success),
      tap((isSaved) => {
        // Not every page says so, and the failure of the last try would stay.
        if (isSaved) notify.end(texts().common.error.actionFailed);
      }),
      takeUntilDestroyed(),
    );
}
