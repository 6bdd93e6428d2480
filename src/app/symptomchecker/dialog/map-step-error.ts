import { HttpErrorResponse, HttpStatusCode } from '@angular/common/http';
import type { Action } from '@ngrx/store';
import { mapErrorToAction } from '@vylo/core/logger/map-error-to-failure';
import type { OperatorFunction } from 'rxjs';
import { SymptomcheckerActions } from '../public/symptomchecker.actions';

const isForgotten = (error: unknown): boolean =>
  error instanceof HttpErrorResponse && error.status === HttpStatusCode.Conflict;

/** A step may be tried again, unless the backend no longer knows the dialog: then that has to begin again. */
export const mapStepError = <T>(failure: () => Action): OperatorFunction<T, T | Action> =>
  mapErrorToAction((error) => (isForgotten(error) ? SymptomcheckerActions.dialogForgotten() : failure()));
