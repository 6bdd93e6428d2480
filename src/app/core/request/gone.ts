import { HttpErrorResponse, HttpStatusCode } from '@angular/common/http';

/** Stored when a call failed because there is nothing (any more) under its address. Asking again does not help. */
export const GONE = HttpStatusCode.NotFound;

/** For services that answer with an empty list. */
export class GoneError extends Error {}

export const isGone = (error: unknown): boolean =>
  error instanceof GoneError || (error instanceof HttpErrorResponse && error.status === GONE);

/** What a failure action can tell a slice, and the slice the screen. */
export interface FailureReason {
  error?: typeof GONE;
}
export const withReason = (reason: FailureReason = {}): FailureReason => reason;
export const reasonOf = (error: unknown): FailureReason => (isGone(error) ? { error: GONE } : {});
