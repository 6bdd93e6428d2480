import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store, createSelector } from '@ngrx/store';
import { PLATFORM } from '@vylo/core/device/platform';
import { allStoresReady, appReady, appResumed, appResumedBeforeUnlock } from '@vylo/core/store/core.actions';
import { isVerificationTimeoutExpired, toResumeAction } from '@vylo/identity/public/auth-utils';
import {
  LockScreenActions,
  selectInactiveSince,
  selectLocked,
} from '@vylo/identity/public/lock-screen.store';
import { selectIsBiometricsEnabled } from '@vylo/identity/public/login-faster.store';
import { SharedAuthActions, selectIsLoggedIn } from '@vylo/identity/public/shared-auth.store';
import { filter, map } from 'rxjs/operators';

const selectSession = createSelector(
  selectIsLoggedIn,
  selectIsBiometricsEnabled,
  selectInactiveSince,
  (isLoggedIn, isBiometricsEnabled, inactiveSince) => ({ isLoggedIn, isBiometricsEnabled, inactiveSince }),
);

/** Who comes back after a while has to prove who it is: by finger or face, or by logging in again. */
@Injectable()
export class SessionCheckEffects {
  private readonly actions$ = inject(Actions);
  private readonly isPhone = inject(PLATFORM) !== 'web';
  private readonly store = inject(Store);

  readonly verifySessionsWithBiometricsEnabled$ = createEffect(() =>
    this.actions$.pipe(
      ofType(allStoresReady, appResumedBeforeUnlock),
      concatLatestFrom(() => [this.store.select(selectLocked), this.store.select(selectSession)]),
      filter(([, isLocked]) => !isLocked),
      map(([trigger, , { isLoggedIn, isBiometricsEnabled, inactiveSince }]) => {
        const unlockAction = toResumeAction(trigger);
        return isLoggedIn && isBiometricsEnabled && isVerificationTimeoutExpired(inactiveSince)
          ? LockScreenActions.appLocked({ unlockAction })
          : unlockAction;
      }),
    ),
  );

  readonly expireSessionsWithoutBiometricsEnabled$ = createEffect(() =>
    this.actions$.pipe(
      ofType(appReady, appResumed),
      concatLatestFrom(() => this.store.select(selectSession)),
      filter(
        ([, { isLoggedIn, isBiometricsEnabled, inactiveSince }]) =>
          this.isPhone && isLoggedIn && !isBiometricsEnabled && isVerificationTimeoutExpired(inactiveSince),
      ),
      map(() => SharedAuthActions.userSessionExpired()),
    ),
  );
}
