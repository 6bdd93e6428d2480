import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { routerNavigatedAction } from '@ngrx/router-store';
import { tap } from 'rxjs/operators';
import { DataLibraryService } from './data-library.service';
import { TrackingService } from './tracking.service';

/** One page view for every completed navigation. */
@Injectable()
export class RouterTrackingEffects {
  private readonly actions$ = inject(Actions);
  private readonly tracking = inject(TrackingService);
  private readonly dataLibrary = inject(DataLibraryService);

  readonly routerNavigated$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(routerNavigatedAction),
        tap(({ payload }) => {
          const page = this.tracking.triggerPageViewEvent(payload);
          if (!page) return;
          this.dataLibrary.trackCustomEvent({
            trigger: 'display',
            label: toWords(page.pageId ?? ''),
            component: 'screen',
            component_event: 'screen_view',
          });
        }),
      ),
    { dispatch: false },
  );
}

/** "ext-service-supportHome" becomes "ext service support home". */
const toWords = (name: string): string =>
  name
    .replace(/([a-z])([A-Z])/g, '$1 $2')
    .replace(/[^a-zA-Z\d]+/g, ' ')
    .toLowerCase();
