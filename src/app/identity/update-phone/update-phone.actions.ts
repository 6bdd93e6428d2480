import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';

/** What the identity service said of a code, such as "invalid_grant". */
interface OtpFailure {
  error: { error?: string };
}

export const UpdatePhoneApiActions = {
  ...createActionGroup({
    source: 'Update Phone API',
    events: { 'Sync Auth0 Phone Success': emptyProps() },
  }),
  loginForMfaAccessOtpVerifyFailed: createAction(
    '[Update Phone API] Login For MFA Access OTP Verify Failed',
    props<OtpFailure>(),
  ),
  updatePhoneOtpVerifyFailed: createAction(
    '[Update Phone API] Update Phone OTP Verify Failed',
    props<OtpFailure>(),
  ),
};
