import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { appCacheLoaded } from '@vylo/core/store/core.actions';
import { LoginFasterActions } from '@vylo/identity/public/login-faster.store';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { mergeMap } from 'rxjs/operators';

/** Hands to each slice what the device remembers for it. Only then is it known who is here. */
@Injectable()
export class StartEffects {
  private readonly actions$ = inject(Actions);

  readonly fillSlices$ = createEffect(() =>
    this.actions$.pipe(
      ofType(appCacheLoaded),
      mergeMap(({ auth0ClientState, biometrics, cachedUserData }) => [
        SharedAuthActions.auth0ClientStateLoaded({ auth0ClientState }),
        ProfileActions.profileFromCacheLoaded({ userProfile: cachedUserData }),
        LoginFasterActions.biometricsFromCacheLoaded({ biometrics }),
      ]),
    ),
  );
}
