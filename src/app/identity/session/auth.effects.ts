import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { allStoresReady, appCacheLoaded, appResumedBeforeUnlock } from '@vylo/core/store/core.actions';
import { toResumeAction } from '@vylo/identity/public/auth-utils';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { map } from 'rxjs/operators';

@Injectable()
export class AuthEffects {
  private readonly actions$ = inject(Actions);

  readonly setUserSession$ = createEffect(() =>
    this.actions$.pipe(
      ofType(appCacheLoaded),
      map(({ auth0ClientState }) => SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState })),
    ),
  );

  readonly verifySessionsWithBiometricsEnabled$ = createEffect(() =>
    this.actions$.pipe(ofType(allStoresReady, appResumedBeforeUnlock), map(toResumeAction)),
  );
}
