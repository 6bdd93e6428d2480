import { ChangeDetectorRef, type Signal, inject } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { type AbstractControl, type ValidationErrors, Validators } from '@angular/forms';
import { of } from 'rxjs';
import { map, startWith, switchMap, tap } from 'rxjs/operators';

export interface ControlStatus {
  errors: ValidationErrors | null;
  isDirty: boolean;
  isTouched: boolean;
  isRequired: boolean;
}

/** Where no form looks after it. */
export const UNCONTROLLED: ControlStatus = {
  errors: null,
  isDirty: false,
  isTouched: false,
  isRequired: false,
};

/** What the form thinks of a control, as a signal: touching and changing a control fire no value change. */
export function controlStatus(control: Signal<AbstractControl | null | undefined>): Signal<ControlStatus> {
  const view = inject(ChangeDetectorRef);
  return toSignal(
    toObservable(control).pipe(
      switchMap((bound) =>
        bound
          ? bound.events.pipe(
              startWith(null),
              // The page around reads its form, which is no signal.
              tap(() => view.markForCheck()),
              map(() => read(bound)),
            )
          : of(UNCONTROLLED),
      ),
    ),
    { initialValue: UNCONTROLLED },
  );
}

const read = (control: AbstractControl): ControlStatus => ({
  errors: control.errors,
  isDirty: control.dirty,
  isTouched: control.touched,
  isRequired: control.hasValidator(Validators.required),
});
