import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { EmailConfirmationActions } from '@vylo/onboarding/public/email-confirmation.actions';
import { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import { VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';
import { switchMap } from 'rxjs/operators';

@Injectable()
export class ConfirmEmailEffects {
  private readonly actions$ = inject(Actions);
  private readonly modals = inject(VyloPlusModalService);

  readonly openConfirmEmailAction$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(EmailConfirmationActions.eyeCatcherClicked),
        switchMap(() =>
          this.modals.openVyloPlusModal({
            vyloPlusActions: [VyloPlusActionType.CONFIRM_EMAIL],
            canDismiss: true,
          }),
        ),
      ),
    { dispatch: false },
  );
}
