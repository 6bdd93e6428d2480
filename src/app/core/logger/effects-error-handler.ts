import type { EffectsErrorHandler } from '@ngrx/effects';
import { of, timer } from 'rxjs';
import { retry } from 'rxjs/operators';

/** Failures in a row after which an effect is started again only once a second. */
const PATIENCE = 10;

/** An effect that failed is reported and listens again, however often that happens. */
export const keepEffectAlive: EffectsErrorHandler = (effect$, errorHandler) =>
  effect$.pipe(
    retry({
      resetOnSuccess: true,
      delay: (error, failures) => {
        errorHandler.handleError(error);
        return failures < PATIENCE ? of(true) : timer(1000);
      },
    }),
  );
