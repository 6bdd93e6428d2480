import { createAction, props } from '@ngrx/store';
import type { MfaError } from './mfa-error';

/** The way to another phone number, which is also the second factor of the login. */
export const UpdatePhoneActions = {
  loginForMfaAccess: createAction('[Update Phone] Login For MFA Access', props<{ password: string }>()),
  loginForMfaAccessOtpChallenge: createAction('[Update Phone] Login For MFA Access OTP Challenge'),
  loginForMfaAccessOtpVerify: createAction(
    '[Update Phone] Login For MFA Access OTP Verify',
    props<{ otpCode: string }>(),
  ),
  updatePhoneDeleteExistingAuthenticator: createAction(
    '[Update Phone] Update Phone Delete Existing Authenticator',
    props<{ newPhoneNumber: string }>(),
  ),
  newPhoneNumberUpdated: createAction(
    '[Update Phone] New Phone Number Updated',
    props<{ newPhoneNumber: string }>(),
  ),
  updatePhoneOtpEnroll: createAction('[Update Phone] Update Phone OTP Enroll'),
  updatePhoneOtpVerify: createAction('[Update Phone] Update Phone OTP Verify', props<{ otpCode: string }>()),
  syncAuth0Phone: createAction('[Update Phone] Sync Auth0 Phone'),
  /** Whether it is done or given up. */
  updatePhoneLeft: createAction('[Update Phone] Update Phone Left'),
};

export const UpdatePhoneApiActions = {
  loginForMfaAccessSuccess: createAction(
    '[Update Phone API] Login For MFA Access Success',
    props<{ mfaToken: string; authenticatorId: string | undefined }>(),
  ),
  /** `error` is a text to show. */
  loginForMfaAccessFailed: createAction(
    '[Update Phone API] Login For MFA Access Failed',
    props<{ error: string }>(),
  ),
  loginForMfaAccessOtpChallengeSuccess: createAction(
    '[Update Phone API] Login For MFA Access OTP Challenge Success',
    props<{ oobCode: string }>(),
  ),
  loginForMfaAccessOtpChallengeFailed: createAction(
    '[Update Phone API] Login For MFA Access OTP Challenge Failed',
  ),
  loginForMfaAccessOtpVerifySuccess: createAction(
    '[Update Phone API] Login For MFA Access OTP Verify Success',
    props<{ accessToken: string }>(),
  ),
  loginForMfaAccessOtpVerifyFailed: createAction(
    '[Update Phone API] Login For MFA Access OTP Verify Failed',
    props<{ error: MfaError }>(),
  ),
  updatePhoneDeleteExistingAuthenticatorSuccess: createAction(
    '[Update Phone API] Update Phone Delete Existing Authenticator Success',
  ),
  updatePhoneDeleteExistingAuthenticatorFailed: createAction(
    '[Update Phone API] Update Phone Delete Existing Authenticator Failed',
    props<{ error: MfaError }>(),
  ),
  updatePhoneOtpEnrollSuccess: createAction(
    '[Update Phone API] Update Phone OTP Enroll Success',
    props<{ oobCode: string }>(),
  ),
  updatePhoneOtpEnrollFailed: createAction('[Update Phone API] Update Phone OTP Enroll Failed'),
  updatePhoneOtpVerifySuccess: createAction('[Update Phone API] Update Phone OTP Verify Success'),
  updatePhoneOtpVerifyFailed: createAction(
    '[Update Phone API] Update Phone OTP Verify Failed',
    props<{ error: MfaError }>(),
  ),
  syncAuth0PhoneSuccess: createAction('[Update Phone API] Sync Auth0 Phone Success'),
  syncAuth0PhoneFailed: createAction('[Update Phone API] Sync Auth0 Phone Failed'),
};
