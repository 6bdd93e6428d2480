import type { AbstractControl, FormGroup } from '@angular/forms';
import { type Observable, distinctUntilChanged, map } from 'rxjs';

/** An emptied field is sent as null, so that it is really erased. */
export type Cleaned<T> = T extends string
  ? Exclude<T, ''> | null
  : T extends readonly unknown[]
    ? T
    : T extends object
      ? { [K in keyof T]: Cleaned<T[K]> }
      : T;

/** A form's value as it is sent: texts without blanks around them, null for an empty one. */
export function cleanFormValue<T>(value: T): Cleaned<T>;
export function cleanFormValue(value: unknown): unknown {
  if (typeof value === 'string') return value.trim() || null;
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return value;
  return Object.fromEntries(Object.entries(value).map(([key, field]) => [key, cleanFormValue(field)]));
}

/** Tells whenever the form becomes invalid or valid. */
export const formInvalidChanges = (form: AbstractControl): Observable<boolean> =>
  form.statusChanges.pipe(
    map(() => form.invalid),
    distinctUntilChanged(),
  );

/** Fields tell at once what is wrong with the values that they open with. */
export function pointOutErrors({ controls }: FormGroup): void {
  for (const control of Object.values(controls)) {
    if (control.value && control.invalid) {
      control.markAsTouched();
      control.markAsDirty();
    }
  }
}

/** For text areas whose content analytics may see. */
export { toTrackingLabel as labelFromText } from '../tracking/ui-event-tracking';
