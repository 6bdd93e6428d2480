import type { HttpErrorResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { logger } from '@vylo/core/logger/logger';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { injectTexts } from '@vylo/core/texts/texts';
import { ProfileActions } from './public/profile.actions';
import { ProfileService } from './public/profile.service';
import { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import { VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';
import { of } from 'rxjs';
import { catchError, concatMap, exhaustMap, first, map, tap } from 'rxjs/operators';
import { mapAccountErrorMessage } from './account/account-error';

/** Another e-mail address for the account. */
@Injectable()
export class ChangeEmailEffects {
  private readonly actions$ = inject(Actions);
  private readonly modals = inject(VyloPlusModalService);
  private readonly notify = inject(NotifyService);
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
      concatMap(({ email }) =>
        this.profile.updateProfileData({ email }).pipe(
          // A refused session ends without an answer, but the form waits for one.
          first(),
          tap(() => this.notify.notifySuccess(this.texts().auth.changeEmail.emailWasSentToast)),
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
}
