import { HttpErrorResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import { logger } from '@vylo/core/logger/logger';
import { mapErrorToAction, mapErrorToFailure } from '@vylo/core/logger/map-error-to-failure';
import { NotifyService } from '@vylo/core/modals/notify.service';
import { ASK_AGAIN_AFTER } from '@vylo/core/request/ask-again';
import { isRefused } from '@vylo/core/request/failure';
import { go, notifyError, notifySuccess, resetApp } from '@vylo/core/store/core.actions';
import { injectTexts } from '@vylo/core/texts/texts';
import { SharedAuthService } from '@vylo/identity/public/shared-auth.service';
import { ProfileService } from '@vylo/profile/public/profile.service';
import { type MonoTypeOperatorFunction, type Observable, merge, of, timer } from 'rxjs';
import { catchError, filter, first, map, retry, switchMap, takeUntil, tap } from 'rxjs/operators';
import { LoginService } from '../public/login.service';
import { AuthenticatorService } from './authenticator.service';
import { type MfaError, NO_ANSWER, isProofExpired, toMfaError } from '../public/mfa-error';
import { injectPasswordCheck } from '../public/password-check';
import { UpdatePhoneActions, UpdatePhoneApiActions } from '../public/update-phone.actions';
import { selectUpdatePhoneState } from './update-phone.store';

/** What the identity service says of a number that does not exist. */
const INVALID_NUMBER: MfaError = {
  error: 'bad_gateway',
  error_description: 'The phone number is invalid.',
};

const ALREADY_ENROLLED = 'User is already enrolled.';

/** A line that was cut is often back soon. */
const RETRIES = 4;
/** Milliseconds, longer each time. */
const PAUSE = 2000;

/**
 * Password, code to the current number, new number, code to the new number. The identity service takes a new
 * number only while there is no second factor, so the old one goes first.
 */
@Injectable()
export class UpdatePhoneEffects {
  private readonly actions$ = inject(Actions);
  private readonly askForPassword = injectPasswordCheck();
  private readonly authenticators = inject(AuthenticatorService);
  private readonly loginService = inject(LoginService);
  private readonly notify = inject(NotifyService);
  private readonly profile = inject(ProfileService);
  private readonly sharedAuth = inject(SharedAuthService);
  private readonly store = inject(Store);
  private readonly state = this.store.selectSignal(selectUpdatePhoneState);
  private readonly texts = injectTexts();

  readonly loginForMfaAccess$ = createEffect(() =>
    this.actions$.pipe(
      ofType(UpdatePhoneActions.loginForMfaAccess),
      switchMap(({ password }) =>
        this.askForPassword(password).pipe(
          map(() => failedLogin('MFA error expected but response was OK')),
          catchError((error: unknown) => this.continueLogin(error)),
        ),
      ),
    ),
  );

  /** Without a number to prove, the new one comes next: an earlier change may have ended half-way. */
  readonly goToLoginOtpPage$ = createEffect(() =>
    this.actions$.pipe(
      ofType(UpdatePhoneApiActions.loginForMfaAccessSuccess),
      map(({ authenticatorId }) => goToStep(authenticatorId ? 'login-otp' : 'update')),
    ),
  );

  readonly loginForMfaAccessOtpChallenge$ = createEffect(() =>
    this.actions$.pipe(
      ofType(UpdatePhoneActions.loginForMfaAccessOtpChallenge),
      switchMap(() => {
        const { mfaToken = '', authenticatorId = '' } = this.state().login.data;
        return this.loginService.sendOtpCode(mfaToken, authenticatorId).pipe(
          this.proveAgain(),
          map(({ oob_code: oobCode }) =>
            UpdatePhoneApiActions.loginForMfaAccessOtpChallengeSuccess({ oobCode }),
          ),
          mapErrorToFailure(UpdatePhoneApiActions.loginForMfaAccessOtpChallengeFailed),
        );
      }),
    ),
  );

  readonly loginForMfaAccessOtpVerify$ = createEffect(() =>
    this.actions$.pipe(
      ofType(UpdatePhoneActions.loginForMfaAccessOtpVerify),
      switchMap(({ otpCode }) => {
        const { mfaToken = '', oobCode = '' } = this.state().login.data;
        return this.loginService.verifyOtpCode(otpCode, mfaToken, oobCode).pipe(
          this.proveAgain(),
          map(({ accessToken }) => UpdatePhoneApiActions.loginForMfaAccessOtpVerifySuccess({ accessToken })),
          mapErrorToAction((error) =>
            UpdatePhoneApiActions.loginForMfaAccessOtpVerifyFailed({ error: toMfaError(error) }),
          ),
        );
      }),
    ),
  );

  readonly goToUpdatePage$ = createEffect(() =>
    this.actions$.pipe(
      ofType(UpdatePhoneApiActions.loginForMfaAccessOtpVerifySuccess),
      map(() => goToStep('update')),
    ),
  );

  /** After a mistyped number it is gone already. */
  readonly updatePhoneDeleteExistingAuthenticator$ = createEffect(() =>
    this.actions$.pipe(
      ofType(UpdatePhoneActions.updatePhoneDeleteExistingAuthenticator),
      switchMap(() => {
        const { authenticatorId, accessToken = '' } = this.state().login.data;
        const deleted$ = authenticatorId
          ? this.authenticators.deleteAuthenticator(authenticatorId, accessToken)
          : of(undefined);
        return deleted$.pipe(
          this.proveAgain(),
          map(() => UpdatePhoneApiActions.updatePhoneDeleteExistingAuthenticatorSuccess()),
          mapErrorToAction((error) =>
            UpdatePhoneApiActions.updatePhoneDeleteExistingAuthenticatorFailed({ error: toMfaError(error) }),
          ),
        );
      }),
    ),
  );

  readonly notifyDeleteFailed$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(UpdatePhoneApiActions.updatePhoneDeleteExistingAuthenticatorFailed),
        tap(() => this.notify.notifyError(this.texts().common.error.actionFailed)),
      ),
    { dispatch: false },
  );

  readonly enrollNewPhone$ = createEffect(() =>
    this.actions$.pipe(
      ofType(UpdatePhoneApiActions.updatePhoneDeleteExistingAuthenticatorSuccess),
      map(() => UpdatePhoneActions.updatePhoneOtpEnroll()),
    ),
  );

  readonly updatePhoneOtpEnroll$ = createEffect(() =>
    this.actions$.pipe(
      ofType(UpdatePhoneActions.updatePhoneOtpEnroll, UpdatePhoneActions.newPhoneNumberUpdated),
      switchMap(() => {
        const { login, enroll, newPhoneNumber } = this.state();
        return this.sharedAuth.enrollOtpSms(login.data.mfaToken ?? '', newPhoneNumber ?? '').pipe(
          this.proveAgain(),
          map(({ oob_code: oobCode }) => UpdatePhoneApiActions.updatePhoneOtpEnrollSuccess({ oobCode })),
          catchError((error: unknown) => {
            // The code was right, only the answer got lost: no other one will come.
            if (enroll.data.oobCode && toMfaError(error).error_description === ALREADY_ENROLLED)
              return of(UpdatePhoneApiActions.updatePhoneOtpVerifySuccess());
            throw error;
          }),
          tap({ error: (error: unknown) => this.explain(error) }),
          mapErrorToFailure(UpdatePhoneApiActions.updatePhoneOtpEnrollFailed),
        );
      }),
    ),
  );

  readonly goToEnrollOtpPage$ = createEffect(() =>
    this.actions$.pipe(
      ofType(UpdatePhoneApiActions.updatePhoneOtpEnrollSuccess),
      map(() => goToStep('update-otp')),
    ),
  );

  readonly updatePhoneOtpVerify$ = createEffect(() =>
    this.actions$.pipe(
      ofType(UpdatePhoneActions.updatePhoneOtpVerify),
      switchMap(({ otpCode }) => {
        const { login, enroll } = this.state();
        return this.loginService
          .verifyOtpCode(otpCode, login.data.mfaToken ?? '', enroll.data.oobCode ?? '')
          .pipe(
            this.proveAgain(),
            map(() => UpdatePhoneApiActions.updatePhoneOtpVerifySuccess()),
            mapErrorToAction((error) =>
              UpdatePhoneApiActions.updatePhoneOtpVerifyFailed({ error: toMfaError(error) }),
            ),
          );
      }),
    ),
  );

  /** A code is good once. When only the answer to it got lost, it would be "wrong" at the next try. */
  readonly replaceLostCode$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        UpdatePhoneApiActions.loginForMfaAccessOtpVerifyFailed,
        UpdatePhoneApiActions.updatePhoneOtpVerifyFailed,
      ),
      filter(({ error }) => error.error === NO_ANSWER),
      switchMap(({ type }) => {
        const isNewNumber = type === UpdatePhoneApiActions.updatePhoneOtpVerifyFailed.type;
        const askForCode = isNewNumber
          ? UpdatePhoneActions.updatePhoneOtpEnroll()
          : UpdatePhoneActions.loginForMfaAccessOtpChallenge();
        const sent$ = this.actions$.pipe(
          ofType(
            UpdatePhoneApiActions.updatePhoneOtpEnrollSuccess,
            UpdatePhoneApiActions.loginForMfaAccessOtpChallengeSuccess,
          ),
          first(),
        );
        return merge(
          sent$.pipe(map(() => notifySuccess({ message: this.texts().auth.updatePhone.codeReplaced }))),
          // Unless the user was faster.
          timer(ASK_AGAIN_AFTER).pipe(
            map(() => askForCode),
            takeUntil(sent$),
          ),
        ).pipe(
          takeUntil(
            this.actions$.pipe(
              ofType(
                UpdatePhoneActions.updatePhoneLeft,
                UpdatePhoneApiActions.loginForMfaAccessOtpVerifySuccess,
                UpdatePhoneApiActions.updatePhoneOtpVerifySuccess,
                UpdatePhoneApiActions.updatePhoneOtpEnrollFailed,
                UpdatePhoneApiActions.loginForMfaAccessOtpChallengeFailed,
              ),
            ),
          ),
        );
      }),
    ),
  );

  readonly finish$ = createEffect(() =>
    this.actions$.pipe(
      ofType(UpdatePhoneApiActions.updatePhoneOtpVerifySuccess),
      switchMap(() => [UpdatePhoneActions.syncAuth0Phone(), go({ path: ['/auth/profile/settings'] })]),
    ),
  );

  /** Until the profile knows the new number, everybody who calls the user takes the old one. */
  readonly syncAuth0Phone$ = createEffect(() =>
    this.actions$.pipe(
      ofType(UpdatePhoneActions.syncAuth0Phone),
      switchMap(() =>
        this.profile.syncAuth0PhoneNumber().pipe(
          retry({ count: RETRIES, delay: (_, attempt) => timer(attempt * PAUSE) }),
          map(() => UpdatePhoneApiActions.syncAuth0PhoneSuccess()),
          mapErrorToFailure(UpdatePhoneApiActions.syncAuth0PhoneFailed),
          takeUntil(this.actions$.pipe(ofType(resetApp))),
        ),
      ),
    ),
  );

  readonly tellOutcome$ = createEffect(() =>
    this.actions$.pipe(
      ofType(UpdatePhoneApiActions.syncAuth0PhoneSuccess, UpdatePhoneApiActions.syncAuth0PhoneFailed),
      map(({ type }) => {
        const { phoneUpdated, phoneOnlyForLogin } = this.texts().auth.profile.messages;
        return type === UpdatePhoneApiActions.syncAuth0PhoneSuccess.type
          ? notifySuccess({ message: phoneUpdated })
          : notifyError({ message: phoneOnlyForLogin });
      }),
    ),
  );

  /** A right password is refused, too: with the token that the second factor needs. */
  private continueLogin(thrown: unknown): Observable<Action> {
    const { auth, common } = this.texts();
    if (!isRefused(thrown)) return of(failedLogin(common.error.actionFailed));
    const { error, mfa_token: mfaToken } = (thrown.error ?? {}) as { error?: string; mfa_token?: string };
    if (error === 'invalid_grant') return of(failedLogin(auth.error.wrongPassword));
    if (error !== 'mfa_required' || !mfaToken) return of(failedLogin(auth.validate2FA.enter.codeIncorrect));
    return this.authenticators.getActiveAuthenticators(mfaToken).pipe(
      map((authenticators) => authenticators.find((each) => each.authenticator_type === 'oob')?.id),
      map((authenticatorId) => UpdatePhoneApiActions.loginForMfaAccessSuccess({ mfaToken, authenticatorId })),
      mapErrorToAction(() => failedLogin(common.error.actionFailed)),
    );
  }

  /** Whoever took too long begins with the password once more: no other try can help. */
  private proveAgain<T>(): MonoTypeOperatorFunction<T> {
    return tap({
      error: (thrown: unknown) => {
        if (isProofExpired(thrown)) this.store.dispatch(goToStep('login'));
      },
    });
  }

  private explain(thrown: unknown): void {
    const { auth, common } = this.texts();
    const { error, error_description } = toMfaError(thrown);
    const isInvalid =
      error === INVALID_NUMBER.error && error_description === INVALID_NUMBER.error_description;
    if (!isInvalid && thrown instanceof HttpErrorResponse) {
      const message = `Unexpected auth0 /mfa/associate error ${error}: ${error_description}`;
      logger.error('Missing auth0 error handler', new Error(message));
    }
    void this.notify.notifyError(isInvalid ? auth.error.invalidPhoneNumber : common.error.actionFailed);
  }
}

const goToStep = (step: string): Action => go({ path: ['/auth/update-phone', step] });

const failedLogin = (error: string): Action => UpdatePhoneApiActions.loginForMfaAccessFailed({ error });
