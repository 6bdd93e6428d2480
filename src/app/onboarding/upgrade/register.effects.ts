import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { addToRedirectList } from '@vylo/core/store/core.actions';
import { AFTER_LOGIN, RedirectKey } from '@vylo/core/store/redirects';
import { selectTermsOfUseVersion } from '@vylo/identity/public/legal.store';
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
  private readonly store = inject(Store);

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

  /** The terms were accepted right before. */
  readonly redirectToRegister$ = createEffect(() =>
    this.actions$.pipe(
      ofType(RegisterActions.registerFromRecoFlowStarted),
      concatLatestFrom(() => this.store.select(selectTermsOfUseVersion)),
      map(([, termsAcceptVersion]) =>
        SharedAuthActions.startUserAuthentication({ mode: 'signup', options: { termsAcceptVersion } }),
      ),
    ),
  );

  readonly redirectToRegisterFromHello$ = createEffect(() =>
    this.actions$.pipe(
      ofType(RegisterActions.registerFromHelloPageStarted),
      map(() => SharedAuthActions.startUserAuthentication({ mode: 'signup' })),
    ),
  );
}
