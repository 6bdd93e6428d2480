import { type Actions, ofType } from '@ngrx/effects';
import { type Observable, switchMap } from 'rxjs';
import { SymptomcheckerActions } from '../public/symptomchecker.actions';

/** What an old dialog still waits for, or has not sent yet, must not reach the next one. */
export const perDialog = <T>(actions$: Actions, steps$: Observable<T>): Observable<T> =>
  actions$.pipe(
    ofType(SymptomcheckerActions.startAssessment, SymptomcheckerActions.resetSymptomchecker),
    switchMap(() => steps$),
  );
