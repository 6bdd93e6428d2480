import type { HttpErrorResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { logger } from '@vylo/core/logger/logger';
import { injectTexts } from '@vylo/core/texts/texts';
import { toMfaError } from '@vylo/identity/public/mfa-error';
import { injectPasswordCheck } from '@vylo/identity/public/password-check';
import { ProfileActions } from './public/profile.actions';
import { ProfileService } from './public/profile.service';
import { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import { VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';
import { type Observable, of, throwError } from 'rxjs';
import { catchError, concatMap, exhaustMap, first, map, switchMap } from 'rxjs/operators';
import { mapAccountErrorMessage } from './account/account-error';

/** Another e-mail address for the account. */
@Injectable()
export class ChangeEmailEffects {
  private readonly actions$ = inject(Actions);
  private readonly modals = inject(VyloPlusModalService);
  private readonly askForPassword = injectPasswordCheck();
  private readonly profile = inject(ProfileService);
  private readonly texts = injectTexts();

  readonly openModalUpdateEmail$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ProfileActions.openUpdateEmailModal),
        exhaustMap(() =>
          this.modals.openVyloPlusModal({
            vyloPlusActions: [VyloPlusActionType.CHANGE_EMAIL],
            canDismiss: true,
          }),
        ),
      ),
    { dispatch: false },
  );

  readonly changeEmail$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ProfileActions.updateEmail),
      concatMap(({ email, password }) =>
        this.checkPassword(password).pipe(
          switchMap(() => this.profile.updateProfileData({ email })),
          // A refused session ends without an answer, but the form waits for one.
          first(),
          map(() => ProfileActions.updateEmailSucceeded({ email })),
          catchError((error: HttpErrorResponse) => {
            logger.info(ProfileActions.updateEmailFailed.type, error);
            return of(
              ProfileActions.updateEmailFailed({ error: mapAccountErrorMessage(error, this.texts()) }),
            );
          }),
        ),
      ),
    ),
  );

  /** A right password is refused, too, where a code must follow. Here it is enough. */
  private checkPassword(password: string | undefined): Observable<unknown> {
    if (!password) return of(undefined);
    return this.askForPassword(password).pipe(
      catchError((error: unknown) =>
        toMfaError(error).error === 'mfa_required' ? of(undefined) : throwError(() => error),
      ),
    );
  }
}
