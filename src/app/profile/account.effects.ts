import { Injectable, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import type { Action } from '@ngrx/store';
import { SnowPlowService } from '@vylo/analytics/public/snow-plow.service';
import { logger } from '@vylo/core/logger/logger';
import { mapErrorToAction } from '@vylo/core/logger/map-error-to-failure';
import { goneIsDeleted } from '@vylo/core/request/ask-again';
import { failureOf } from '@vylo/core/request/failure';
import { notifyError, notifySuccess, resetApp } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { SharedAuthService } from '@vylo/identity/public/shared-auth.service';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { ProfileActions } from './public/profile.actions';
import { ProfileService } from './public/profile.service';
import { type Observable, of } from 'rxjs';
import { catchError, defaultIfEmpty, exhaustMap, filter, map, switchMap, tap } from 'rxjs/operators';
import { LoginService } from '@vylo/identity/public/login.service';
import { injectAsk } from './ask';

/** Another password for the account, or its end. */
@Injectable()
export class AccountEffects {
  private readonly actions$ = inject(Actions);
  private readonly analytics = inject(SnowPlowService);
  private readonly ask = injectAsk();
  private readonly auth = inject(SharedAuthService);
  private readonly login = inject(LoginService);
  private readonly profile = inject(ProfileService);
  private readonly texts = injectTexts();

  /** An earlier try got no answer. */
  private readonly mayBeDeleted = toSignal(
    this.actions$.pipe(
      ofType(ProfileActions.deleteUserFailed, SharedAuthActions.auth0LoginSucceeded),
      map((action) => 'reason' in action && action.reason === 'noAnswer'),
    ),
    { initialValue: false },
  );

  /** The address may be another one than the app knows, and nobody says so of a link that is sent to the old one. */
  readonly sendPasswordResetEmail$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.requestChangePassword, ProfileActions.changePasswordAuth0),
      switchMap(() =>
        this.profile.getLatestProfileData().pipe(
          switchMap(({ email = '' }) => this.login.changePassword(email)),
          map(() => ProfileActions.changePasswordSuccess()),
          mapErrorToAction(() =>
            ProfileActions.changePasswordFailed({ error: this.texts().common.error.actionFailed }),
          ),
        ),
      ),
    ),
  );

  readonly openModalConfirmDeleteUser$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.deleteAccountClicked),
      exhaustMap(() => {
        const { label: title, lead } = this.texts().auth.profile.deleteUser;
        const { delete: confirm, cancel } = this.texts().common.actions;
        return this.ask({ title, lead, confirm, cancel, danger: true });
      }),
      filter(Boolean),
      map(() => ProfileActions.deleteUser()),
    ),
  );

  readonly openModalConfirmResetApp$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.resetAppClicked),
      exhaustMap(() => {
        const { label, lead } = this.texts().auth.profile.resetApp;
        const { cancel } = this.texts().common.actions;
        return this.ask({ title: label, lead, confirm: label, cancel, danger: true });
      }),
      filter(Boolean),
      map(() => ProfileActions.deleteAnonymousUser()),
    ),
  );

  readonly deleteUser$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.deleteUser),
      switchMap(() => this.deleteAccount()),
    ),
  );

  /** A guest's data lies on the phone only. */
  readonly deleteAnonymousUser$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.deleteAnonymousUser),
      map(() => ProfileActions.deleteUserSuccess()),
    ),
  );

  /** Not before: with the account goes what was said until then. */
  readonly sayGoodbye$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.deleteUserSuccess),
      tap(() => this.analytics.optOutTracking()),
      map(() => notifySuccess({ message: this.texts().auth.profile.deleteUser.deletedMessage })),
    ),
  );

  readonly deleteUserFailed$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.deleteUserFailed, ProfileActions.deleteUserPresumed),
      map((action) => {
        const { deleteUserFailed, deleteUserUnanswered } = this.texts().auth.profile.error;
        const isRefused = 'reason' in action && action.reason === 'refused';
        return notifyError({ message: isRefused ? deleteUserFailed : deleteUserUnanswered });
      }),
    ),
  );

  readonly resetApp$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.deleteUserSuccess, ProfileActions.deleteUserPresumed),
      switchMap(() =>
        this.auth.logout().pipe(
          catchError((error: unknown) => {
            logger.error('auth0 logout failed', error);
            return of(undefined);
          }),
        ),
      ),
      map(() => resetApp({ isFullReset: true, forwardTo: { path: ['/onboarding/hello'] } })),
    ),
  );

  /** An account that is gone has no session any more: refused after a try without an answer, nothing may stay here. */
  private deleteAccount(): Observable<Action> {
    let mayBeDeleted = this.mayBeDeleted();
    return this.profile.deleteAccount().pipe(
      tap({ error: (error) => (mayBeDeleted ||= failureOf(error) === 'noAnswer') }),
      goneIsDeleted(),
      map(() => ProfileActions.deleteUserSuccess()),
      mapErrorToAction((error) => ProfileActions.deleteUserFailed({ reason: failureOf(error) })),
      // A lost session ends the request without an answer.
      defaultIfEmpty(null),
      map((outcome) => outcome ?? (mayBeDeleted ? ProfileActions.deleteUserPresumed() : null)),
      filter((outcome) => outcome !== null),
    );
  }
}
