import { HttpErrorResponse } from '@angular/common/http';

/** A clear "no". After any other failure the server may have done what was asked. */
export const isRefused = (error: unknown): error is HttpErrorResponse =>
  error instanceof HttpErrorResponse && error.status >= 400 && error.status < 500;

/** What a screen can say about a request that has failed. */
export type Failure = 'refused' | 'noAnswer';
export const failureOf = (error: unknown): Failure => (isRefused(error) ? 'refused' : 'noAnswer');
