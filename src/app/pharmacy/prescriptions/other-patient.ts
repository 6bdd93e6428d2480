import { type Signal, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { getFullName } from '@vylo/identity/public/person-names';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import { nameUnlessUser } from '@vylo/profile/public/somebody-else';
import type { Prescription } from '../public/prescription';

/** Whom a prescription is for, if that is not the user. */
export function injectOtherPatient(
  prescription: Signal<Prescription | undefined>,
): Signal<string | undefined> {
  const profile = inject(Store).selectSignal(selectProfile);
  return computed(() => {
    const { firstName, lastName, birthdate } = profile() ?? {};
    const patient = prescription()?.patient;
    const name = getFullName(firstName, lastName);
    // Without the profile nobody can tell.
    const other = patient && name && nameUnlessUser(patient, { name, birthDate: birthdate });
    return other || undefined;
  });
}
