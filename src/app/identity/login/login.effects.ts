import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { ModalService } from '@vylo/core/modals/modal.service';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { injectIsShown } from '@vylo/core/navigation/is-shown';
import { RoutingStateService } from '@vylo/core/navigation/routing-state.service';
import { addToRedirectList, resetApp } from '@vylo/core/store/core.actions';
import { AFTER_LOGIN, RedirectKey } from '@vylo/core/store/redirects';
import { injectTexts } from '@vylo/core/texts/texts';
import { AccountLinkingActions } from '@vylo/identity/public/account-linking.store';
import { LegacyGuestActions } from '@vylo/identity/public/legacy-guest.store';
import { LoginPageActions } from '@vylo/identity/public/login-page.actions';
import { SharedAuthService } from '@vylo/identity/public/shared-auth.service';
import { SharedAuthActions, selectIsSessionLost } from '@vylo/identity/public/shared-auth.store';
import { of } from 'rxjs';
import { catchError, exhaustMap, filter, map, tap } from 'rxjs/operators';

/** What the ways in and out set going. */
@Injectable()
export class LoginEffects {
  private readonly actions$ = inject(Actions);
  private readonly auth = inject(SharedAuthService);
  private readonly isShown = injectIsShown();
  private readonly modals = inject(ModalService);
  private readonly notify = inject(NotifyService);
  private readonly store = inject(Store);
  private readonly texts = injectTexts();
  private readonly visited = inject(RoutingStateService);

  readonly addAfterLoginRedirect$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        LoginPageActions.loginClicked,
        LegacyGuestActions.migrateGuestUserClicked,
        AccountLinkingActions.loginWithMainAccountClicked,
      ),
      map(() => {
        const route = this.visited.getMissedPage();
        const missed = route ? [{ key: RedirectKey.MISSED_PAGE, route }] : [];
        return addToRedirectList({ routes: [...AFTER_LOGIN, ...missed], start: true });
      }),
    ),
  );

  readonly redirectToLogin$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LoginPageActions.loginClicked),
      map(({ mode }) => SharedAuthActions.startUserAuthentication({ mode })),
    ),
  );

  readonly signupFromLoginScreen$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LoginPageActions.signupClickedFromLoginScreen),
      map(() => LoginPageActions.loginClicked({ mode: 'signup' })),
    ),
  );

  /** By the user's wish, or because nobody used the app for a while. */
  readonly clearAuth0SessionOnLogout$ = createEffect(() =>
    this.actions$.pipe(
      ofType(LoginPageActions.logoutClicked, SharedAuthActions.userSessionExpired),
      exhaustMap(({ type }) =>
        this.auth.logout().pipe(
          catchError((error: unknown) => {
            logger.error('auth0 logout failed', error);
            return of(undefined);
          }),
          // Who comes back from a call for help finds the emergency numbers. The way from there leads to the login.
          filter(() => type === LoginPageActions.logoutClicked.type || !this.isShown('/sos')),
          map(() => resetApp({ isFullReset: false, forwardTo: { path: ['auth/login'] } })),
        ),
      ),
    ),
  );

  /** Whoever closes the login page knows why nothing happened. */
  readonly notifyLoginFailed$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(SharedAuthActions.auth0LoginFailed, SharedAuthActions.userAuthenticationFailed),
        concatLatestFrom(() => this.store.select(selectIsSessionLost)),
        map(([action, isSessionLost]) => {
          if (action.type === SharedAuthActions.auth0LoginFailed.type) return action.problem;
          return isSessionLost ? 'failed' : 'profileNotLoaded';
        }),
        filter((problem) => problem !== undefined),
        tap((problem) => this.notify.notifyError(this.texts().auth.loginProblem[problem])),
      ),
    { dispatch: false },
  );

  readonly displayHelp$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(LoginPageActions.needHelpClicked),
        exhaustMap(() =>
          this.modals.openForResult({
            id: 'modal_login_help',
            component: { load: () => import('./login-help.component').then((m) => m.LoginHelpComponent) },
            cssClass: 'bottom-sheet',
          }),
        ),
      ),
    { dispatch: false },
  );
}
