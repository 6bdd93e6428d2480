import { isGone } from '@vylo/core/request/gone';
import { type MonoTypeOperatorFunction, catchError, of, throwError } from 'rxjs';

/** Whoever asks again because the first answer got lost finds nothing left to delete: it has worked. */
export const goneIsDeleted = (): MonoTypeOperatorFunction<unknown> =>
  catchError((error: unknown) => (isGone(error) ? of(null) : throwError(() => error)));
