import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { concatLatestFrom } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { appReady, appResumed } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { SharedAuthService } from '@vylo/identity/public/shared-auth.service';
import {
  SharedAuthActions,
  selectIsEmailVerified,
  selectIsLoggedIn,
} from '@vylo/identity/public/shared-auth.store';
import { EmailConfirmationActions } from '@vylo/onboarding/public/email-confirmation.actions';
import { ProfileActions } from '@vylo/profile/public/profile.actions';
import { EMPTY } from 'rxjs';
import { catchError, exhaustMap, filter, map, retry, switchMap, tap, throttleTime } from 'rxjs/operators';

/** Milliseconds. A login, a start and a return to the app come close together. */
const PAUSE_BETWEEN_CHECKS = 2000;
const RETRIES = 3;

/** The user confirms the e-mail address outside the app, by the link in a mail. */
@Injectable()
export class EmailConfirmationEffects {
  private readonly actions$ = inject(Actions);
  private readonly auth = inject(SharedAuthService);
  private readonly notify = inject(NotifyService);
  private readonly store = inject(Store);
  private readonly texts = injectTexts();

  readonly checkEmailConfirmation$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SharedAuthActions.userAuthenticated, appResumed, appReady),
      throttleTime(PAUSE_BETWEEN_CHECKS),
      concatLatestFrom(() => [this.store.select(selectIsLoggedIn), this.store.select(selectIsEmailVerified)]),
      filter(([, isLoggedIn, isVerified]) => isLoggedIn && !isVerified),
      switchMap(() =>
        this.auth.isEmailConfirmed().pipe(
          retry(RETRIES),
          catchError(() => EMPTY),
        ),
      ),
      filter(Boolean),
      map(() => SharedAuthActions.emailConfirmationSucceeded()),
    ),
  );

  /** The next login offers the address that the tokens tell, and the next start knows from them that it is confirmed. */
  readonly renewTokens$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ProfileActions.updateEmailSucceeded, SharedAuthActions.emailConfirmationSucceeded),
        switchMap(() =>
          this.auth.renewTokens().pipe(
            retry(RETRIES),
            catchError((error: unknown) => {
              logger.info('The tokens still tell what was before', error);
              return EMPTY;
            }),
          ),
        ),
      ),
    { dispatch: false },
  );

  readonly resendEmailConfirmation$ = createEffect(() =>
    this.actions$.pipe(
      ofType(EmailConfirmationActions.sendEmailConfirmationTriggered),
      exhaustMap(() =>
        this.auth.sendEmailConfirmation().pipe(
          tap(() => this.notify.notifySuccess(this.texts().auth.messages.sentEmailConfirmation)),
          map(() => SharedAuthActions.sendEmailConfirmationSucceeded()),
          catchError((error: unknown) => {
            logger.error('Sending the confirmation mail failed', error);
            return EMPTY;
          }),
        ),
      ),
    ),
  );
}
