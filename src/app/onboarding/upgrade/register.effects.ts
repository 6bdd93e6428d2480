import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { addToRedirectList } from '@vylo/core/store/core.actions';
import { AFTER_LOGIN, RedirectKey } from '@vylo/core/store/redirects';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { RegisterActions } from '@vylo/onboarding/public/register.actions';
import { VyloPlusActionType } from '@vylo/onboarding/public/upgrade-flow';
import { VyloPlusModalService } from '@vylo/onboarding/widgets/vylo-plus-modal.service';
import { map, switchMap } from 'rxjs/operators';

/** Leads guests to an account, and back to where they were. */
@Injectable()
export class RegisterEffects {
  private readonly actions$ = inject(Actions);
  private readonly modals = inject(VyloPlusModalService);

  readonly openRegisterActionModal$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(RegisterActions.registerEyeCatcherClicked),
        switchMap(() =>
          this.modals.openVyloPlusModal({ vyloPlusActions: [VyloPlusActionType.REGISTER], canDismiss: true }),
        ),
      ),
    { dispatch: false },
  );

  readonly addToAfterLoginRedirectList$ = createEffect(() =>
    this.actions$.pipe(
      ofType(RegisterActions.loginFromRecoFlowStarted, RegisterActions.registerFromRecoFlowStarted),
      map(({ redirectUrl }) =>
        addToRedirectList({
          routes: [...AFTER_LOGIN, { key: RedirectKey.START_ACCESS_CHECK, route: redirectUrl }],
          start: true,
        }),
      ),
    ),
  );

  readonly addAfterRegisterFromHelloRedirect$ = createEffect(() =>
    this.actions$.pipe(
      ofType(RegisterActions.registerFromHelloPageStarted),
      map(() => addToRedirectList({ routes: AFTER_LOGIN, start: true })),
    ),
  );

  readonly redirectToLogin$ = createEffect(() =>
    this.actions$.pipe(
      ofType(RegisterActions.loginFromRecoFlowStarted),
      map(() => SharedAuthActions.startUserAuthentication({ mode: 'login' })),
    ),
  );

  readonly redirectToRegister$ = createEffect(() =>
    this.actions$.pipe(
      ofType(RegisterActions.registerFromRecoFlowStarted, RegisterActions.registerFromHelloPageStarted),
      map(() => SharedAuthActions.startUserAuthentication({ mode: 'signup' })),
    ),
  );
}
