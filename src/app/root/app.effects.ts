import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store, createSelector } from '@ngrx/store';
import { InAppBrowserService } from '@vylo/core/device/in-app-browser.service';
import { PLATFORM } from '@vylo/core/device/platform';
import { leaveOverlays } from '@vylo/core/modals/modal.service';
import * as CoreActions from '@vylo/core/store/core.actions';
import {
  selectAppReady,
  selectIsAwake,
  selectRedirectList,
  selectRedirectNext,
  selectTranslations,
} from '@vylo/core/store/core.store';
import { RedirectKey } from '@vylo/core/store/redirects';
import { isVerificationTimeoutExpired } from '@vylo/identity/public/auth-utils';
import { selectInactiveSince } from '@vylo/identity/public/lock-screen.store';
import { selectIsBiometricsEnabled } from '@vylo/identity/public/login-faster.store';
import {
  selectIsLoggedIn,
  selectIsPreviewUser,
  selectUserSession,
} from '@vylo/identity/public/shared-auth.store';
import { selectHasInsurer, selectLanguage } from '@vylo/profile/public/profile.selectors';
import { from, of } from 'rxjs';
import { catchError, concatMap, filter, map, mergeMap, switchMap, take, tap } from 'rxjs/operators';

const selectAreStoresReady = createSelector(
  selectTranslations,
  selectLanguage,
  selectUserSession,
  (translations, language, session) => Boolean(translations && language) && session !== undefined,
);

const selectIsGuestOrWithoutInsurer = createSelector(
  selectIsPreviewUser,
  selectIsLoggedIn,
  selectHasInsurer,
  (isPreviewUser, isLoggedIn, hasInsurer) => isPreviewUser || (isLoggedIn && !hasInsurer),
);

const selectVisitor = createSelector(
  selectHasInsurer,
  selectIsLoggedIn,
  selectIsPreviewUser,
  selectIsBiometricsEnabled,
  selectInactiveSince,
  selectIsAwake,
  (hasInsurer, isLoggedIn, isPreviewUser, isBiometricsEnabled, inactiveSince, isAwake) => ({
    isKnown: hasInsurer && (isLoggedIn || isPreviewUser),
    isUnprotected: isLoggedIn && !isBiometricsEnabled,
    inactiveSince,
    isAwake,
  }),
);

/** When the app is ready to begin, and where flows go on that had to wait for it. */
@Injectable()
export class AppEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly browser = inject(InAppBrowserService);
  private readonly isPhone = inject(PLATFORM) !== 'web';

  readonly allStoresReadyTrigger$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CoreActions.launchHandled),
      switchMap(() => this.store.select(selectAreStoresReady)),
      filter(Boolean),
      take(1),
      map(() => CoreActions.allStoresReady()),
    ),
  );

  readonly goHomeOrToPendingRedirects$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CoreActions.goHomeOrToPendingRedirects),
      concatLatestFrom(() => this.store.select(selectRedirectNext)),
      map(([, next]) =>
        next
          ? CoreActions.goAsRoot({
              path: next.route.path,
              options: { queryParams: next.route.query, animated: true, info: next },
            })
          : CoreActions.goAsRoot({ path: ['/page/home'], options: { animated: true } }),
      ),
    ),
  );

  /**
   * A route from outside opens once the app is awake, so that no page loads behind the lock screen.
   * The route joins the list as soon as it is clear that a login or the onboarding comes first.
   */
  readonly forwardAfterOnboardingOrLogin$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CoreActions.forwardAfterOnboardingOrLogin),
      mergeMap(({ key, route, start }) =>
        this.store.select(selectVisitor).pipe(
          map((visitor) => ({
            isAwake: visitor.isAwake,
            mustWait: !visitor.isKnown || this.isAboutToLogOut(visitor),
          })),
          filter(({ isAwake, mustWait }) => isAwake || mustWait),
          take(1),
          tap(({ mustWait }) => !mustWait && void leaveOverlays()),
          map(({ mustWait }) =>
            mustWait
              ? CoreActions.addToRedirectList({ routes: [{ key, route }], start })
              : CoreActions.go(route),
          ),
        ),
      ),
    ),
  );

  /** A user with account and insurer gets to the waiting entries by the login. */
  readonly forwardAfterGuestAppStart$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CoreActions.appReady),
      concatLatestFrom(() => [
        this.store.select(selectIsGuestOrWithoutInsurer),
        this.store.select(selectRedirectList),
      ]),
      filter(([, isGuestOrWithoutInsurer, waiting]) => isGuestOrWithoutInsurer && waiting.length > 0),
      map(() => CoreActions.goHomeOrToPendingRedirects()),
    ),
  );

  readonly forwardToOnboarding$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CoreActions.onboardingNotCompleted),
      map(() => CoreActions.goAsRoot({ path: ['/onboarding/hello'] })),
    ),
  );

  /** Nothing of the app is open while it starts: the link that began it has to be known before the first page. */
  readonly handleDeepLink$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CoreActions.handleDeepLink),
      concatLatestFrom(() => this.store.select(selectAppReady)),
      concatMap(([{ url, parameters }, isReady]) =>
        (isReady ? from(this.browser.close()) : of(undefined)).pipe(
          catchError(() => of(undefined)),
          map(() =>
            CoreActions.forwardAfterOnboardingOrLogin({
              key: RedirectKey.DEEP_LINK,
              route: { path: [url], query: parameters },
            }),
          ),
        ),
      ),
    ),
  );

  /** The start and the return to a phone end a session without biometrics that rested for too long. */
  private isAboutToLogOut(visitor: { isUnprotected: boolean; isAwake: boolean; inactiveSince: number }) {
    return (
      this.isPhone &&
      visitor.isUnprotected &&
      !visitor.isAwake &&
      isVerificationTimeoutExpired(visitor.inactiveSince)
    );
  }
}
