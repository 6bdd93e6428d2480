import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { goAsRoot } from '@vylo/core/store/core.actions';
import { AccountLinkingActions, accountLinkingFeature } from '@vylo/identity/public/account-linking.store';
import { SharedAuthActions } from '@vylo/identity/public/shared-auth.store';
import { map } from 'rxjs/operators';

@Injectable()
export class AccountLinkingEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);

  readonly redirectToAccountLinking$ = createEffect(() =>
    this.actions$.pipe(
      ofType(AccountLinkingActions.accountLinkingRequired),
      map(() => goAsRoot({ path: ['/auth/account-linking'] })),
    ),
  );

  readonly triggerLoginWithMainIdentity$ = createEffect(() =>
    this.actions$.pipe(
      ofType(AccountLinkingActions.loginWithMainAccountClicked),
      concatLatestFrom(() => this.store.select(accountLinkingFeature.selectAccountLinkingState)),
      map(([, { connection, email }]) =>
        SharedAuthActions.startUserAuthentication({
          mode: 'login',
          options: { overrideParams: { login_hint: email, connection } },
        }),
      ),
    ),
  );
}
