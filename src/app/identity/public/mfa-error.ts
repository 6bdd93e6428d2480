import { HttpErrorResponse, HttpStatusCode } from '@angular/common/http';
import { isRefused } from '@vylo/core/request/failure';

/** How the identity service refuses something, without the tokens that may stand beside it. */
export interface MfaError {
  error: string;
  error_description: string;
}

/** What was asked may have been done all the same. */
export const NO_ANSWER = 'no_answer';

export function toMfaError(thrown: unknown): MfaError {
  const body: unknown = thrown instanceof HttpErrorResponse ? thrown.error : undefined;
  const { error = isRefused(thrown) ? 'unknown' : NO_ANSWER, error_description = '' } = (body ??
    {}) as Partial<MfaError>;
  return { error, error_description };
}

/** A password and a code are good for some minutes only. */
export const isProofExpired = (thrown: unknown): boolean =>
  toMfaError(thrown).error === 'expired_token' ||
  (thrown instanceof HttpErrorResponse && thrown.status === HttpStatusCode.Unauthorized);
