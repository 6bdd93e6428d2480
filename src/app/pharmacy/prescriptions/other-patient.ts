import { type Signal, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { selectPerson } from '@vylo/profile/public/profile.selectors';
import { nameUnlessUser } from '@vylo/profile/public/person';
import type { Prescription } from '../public/prescription';

/** Whom a prescription is for, if that is not the user. */
export function injectOtherPatient(
  prescription: Signal<Prescription | undefined>,
): Signal<string | undefined> {
  const user = inject(Store).selectSignal(selectPerson);
  return computed(() => {
    const patient = prescription()?.patient;
    // Without the profile nobody can tell.
    return patient && user().name ? nameUnlessUser(patient, user()) : undefined;
  });
}
