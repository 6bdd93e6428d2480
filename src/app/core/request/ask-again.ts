import { HttpErrorResponse } from '@angular/common/http';
import { type MonoTypeOperatorFunction, type Observable, of, pipe, throwError, timer } from 'rxjs';
import { catchError, switchMap } from 'rxjs/operators';
import { isGone } from './gone';
import { isRefused } from './failure';

/** Milliseconds: a line that has just broken is still broken. */
export const ASK_AGAIN_AFTER = 2000;

const isUnanswered = (error: unknown) => error instanceof HttpErrorResponse && error.status === 0;

/**
 * Asks once more when the answer got lost, so only for what does no harm when it is done twice. A refusal then tells
 * nothing about the first request, which may have been done: nobody knows.
 */
export const askAgain =
  <T>(): MonoTypeOperatorFunction<T> =>
  (request$: Observable<T>) =>
    request$.pipe(
      catchError((lost: unknown) => {
        if (!isUnanswered(lost)) return throwError(() => lost);
        const second$ = timer(ASK_AGAIN_AFTER).pipe(switchMap(() => request$));
        return second$.pipe(
          catchError((error: unknown) => throwError(() => (isRefused(error) ? lost : error))),
        );
      }),
    );

/** Whoever finds nothing left to delete has deleted it. */
export const goneIsDeleted = (): MonoTypeOperatorFunction<unknown> =>
  pipe(
    catchError((error: unknown) => (isGone(error) ? of(null) : throwError(() => error))),
    askAgain(),
  );
