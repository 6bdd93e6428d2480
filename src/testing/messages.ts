import { TestBed } from '@angular/core/testing';
import { Actions, ofType } from '@ngrx/effects';
import { notifyError, notifySuccess } from '@vylo/core/store/core.actions';

/** Hands on what the user is told. */
export function hearMessages(told: {
  notifyError: (message: string) => void;
  notifySuccess?: (message: string) => void;
}): void {
  TestBed.inject(Actions)
    .pipe(ofType(notifyError, notifySuccess))
    .subscribe(({ type, message }) =>
      type === notifyError.type ? told.notifyError(message) : told.notifySuccess?.(message),
    );
}
