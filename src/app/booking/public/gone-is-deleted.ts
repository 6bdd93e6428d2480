import { HttpErrorResponse, HttpStatusCode } from '@angular/common/http';
import { type MonoTypeOperatorFunction, catchError, of, throwError } from 'rxjs';

export const isGone = (error: unknown): boolean =>
  error instanceof HttpErrorResponse && error.status === HttpStatusCode.NotFound;

/** Whoever asks again because the first answer got lost finds nothing left to delete: it has worked. */
export const goneIsDeleted = (): MonoTypeOperatorFunction<unknown> =>
  catchError((error: unknown) => (isGone(error) ? of(null) : throwError(() => error)));
