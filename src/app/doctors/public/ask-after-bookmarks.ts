import { type Actions, ofType } from '@ngrx/effects';
import { type MonoTypeOperatorFunction, Subject, defer } from 'rxjs';
import { startWith, switchMap, takeUntil, tap } from 'rxjs/operators';
import { DoctorPageActions } from './doctor-page.actions';

/** An answer that is on its way while a bookmark changes may not know of it: it is dropped, and asked for again. */
export const askAfterBookmarks =
  <T>(actions$: Actions): MonoTypeOperatorFunction<T> =>
  (request) =>
    defer(() => {
      const answered = new Subject<void>();
      return actions$.pipe(
        ofType(DoctorPageActions.addFavoriteDoctorSuccess, DoctorPageActions.removeFavoriteDoctorSuccess),
        startWith(undefined),
        takeUntil(answered),
        // A session that ends ends it without an answer.
        switchMap(() => request.pipe(tap({ complete: () => answered.next() }))),
      );
    });
