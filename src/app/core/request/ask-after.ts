import { type MonoTypeOperatorFunction, type Observable, Subject, defer } from 'rxjs';
import { startWith, switchMap, takeUntil, tap } from 'rxjs/operators';

/** An answer that is on its way while something changes may not know of it: it is dropped, and asked for again. */
export const askAfter =
  <T>(changes$: Observable<unknown>): MonoTypeOperatorFunction<T> =>
  (request) =>
    defer(() => {
      const answered = new Subject<void>();
      return changes$.pipe(
        startWith(undefined),
        takeUntil(answered),
        // A session that ends ends it without an answer.
        switchMap(() => request.pipe(tap({ complete: () => answered.next() }))),
      );
    });
