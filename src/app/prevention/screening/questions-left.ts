import { inject } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { type Observable, merge } from 'rxjs';
import { skip } from 'rxjs/operators';
import { PreventionActions } from '../public/prevention.actions';
import { selectHasPatient } from '../public/prevention.store';

/**
 * Nobody waits for the rules any more: the user has gone back, or the answers were forgotten, for the next
 * person or with the session.
 */
export const injectQuestionsLeft = (): Observable<unknown> =>
  merge(
    inject(Actions).pipe(ofType(PreventionActions.goBack)),
    inject(Store).select(selectHasPatient).pipe(skip(1)),
  );
