import { HttpErrorResponse } from '@angular/common/http';
import { isGone } from './gone';
import { type MonoTypeOperatorFunction, of, pipe, throwError } from 'rxjs';
import { catchError, retry } from 'rxjs/operators';

const isUnanswered = (error: unknown) => error instanceof HttpErrorResponse && error.status === 0;

/** Asks again when the answer got lost. Whoever then finds nothing left to delete has deleted it. */
export const goneIsDeleted = (): MonoTypeOperatorFunction<unknown> =>
  pipe(
    retry({
      count: 1,
      delay: (error: unknown) => (isUnanswered(error) ? of(true) : throwError(() => error)),
    }),
    catchError((error: unknown) => (isGone(error) ? of(null) : throwError(() => error))),
  );
