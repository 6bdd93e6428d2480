import type { Action, ActionCreator } from '@ngrx/store';
import { type FailureReason, reasonOf } from '@vylo/core/request/gone';
import { type OperatorFunction, catchError, of } from 'rxjs';
import { logger } from './logger';

/**
 * Ends every service call of an effect: logs the failed action's type and emits the action.
 * Belongs inside the inner stream, so that the effect itself lives on.
 */
export function mapErrorToFailure<T, F extends Action>(
  failure: ActionCreator<string, (reason: FailureReason) => F>,
  level: 'error' | 'info' = 'error',
): OperatorFunction<T, T | F> {
  return catchError((error: unknown) => {
    logger[level](failure.type, error);
    return of(failure(reasonOf(error)));
  });
}

/** The same for a failure that says more. */
export const mapErrorToAction = <T, F extends Action>(
  toFailure: (error: unknown) => F,
): OperatorFunction<T, T | F> =>
  catchError((error: unknown) => {
    const failure = toFailure(error);
    logger.error(failure.type, error);
    return of(failure);
  });
