import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import {
  allStoresReady,
  appCacheLoaded,
  appReady,
  appResumedBeforeUnlock,
} from '@vylo/core/store/core.actions';
import { toResumeAction } from '@vylo/identity/public/auth-utils';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { ProfileActions } from '@vylo/onboarding/public/profile.actions';
import { selectLanguage } from '@vylo/onboarding/public/profile.selectors';
import { distinctUntilChanged, filter, map, switchMap } from 'rxjs/operators';

@Injectable()
export class AuthEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);

  readonly setUserSession$ = createEffect(() =>
    this.actions$.pipe(
      ofType(appCacheLoaded),
      map(({ auth0ClientState }) => SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState })),
    ),
  );

  readonly verifySessionsWithBiometricsEnabled$ = createEffect(() =>
    this.actions$.pipe(ofType(allStoresReady, appResumedBeforeUnlock), map(toResumeAction)),
  );

  readonly languageChangeDetected$ = createEffect(() =>
    this.actions$.pipe(
      ofType(appReady),
      switchMap(() => this.store.select(selectLanguage)),
      filter((language) => language !== undefined),
      distinctUntilChanged(),
      map(() => ProfileActions.languageChangeDetected()),
    ),
  );
}
