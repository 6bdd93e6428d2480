import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { SnowPlowService } from '@vylo/analytics/public/snow-plow.service';
import { logger } from '@vylo/core/logger/logger';
import { allStoresReady } from '@vylo/core/store/core.actions';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { selectHasInsurer, selectProfile } from '@vylo/profile/public/profile.selectors';
import { merge } from 'rxjs';
import { filter, tap } from 'rxjs/operators';

/** Whom analytics and error reports speak of. */
@Injectable()
export class UserContextEffects {
  private readonly actions$ = inject(Actions);
  private readonly analytics = inject(SnowPlowService);
  private readonly store = inject(Store);

  readonly snowPlowOptInTracking$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(allStoresReady),
        concatLatestFrom(() => this.store.select(selectHasInsurer)),
        filter(([, hasInsurer]) => hasInsurer),
        tap(() => this.analytics.optInTracking()),
      ),
    { dispatch: false },
  );

  readonly registerSentrySession = createEffect(
    () =>
      merge(
        this.actions$.pipe(ofType(SharedAuthActions.userAuthenticated)),
        this.analytics.deviceNamed$,
      ).pipe(
        concatLatestFrom(() => this.store.select(selectProfile)),
        tap(([, profile]) => logger.setUser(profile, this.analytics.getDomainUserId())),
      ),
    { dispatch: false },
  );
}
