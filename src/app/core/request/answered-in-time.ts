import type { MonoTypeOperatorFunction } from 'rxjs';
import { timeout } from 'rxjs/operators';

const LONGEST_WAIT = 30_000;

/** For what keeps people on its page until it is answered: on a dead line they would never get away. */
export const answeredInTime = <T>(): MonoTypeOperatorFunction<T> => timeout(LONGEST_WAIT);
