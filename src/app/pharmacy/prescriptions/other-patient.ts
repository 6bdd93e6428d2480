import { type Signal, computed, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { DateFnsService } from '@vylo/core/dates/date-fns.service';
import { DateFormat } from '@vylo/core/dates/date-format';
import { escapeHtml, normalizeForSearch } from '@vylo/core/texts/string-utils';
import { selectProfile } from '@vylo/profile/public/profile.selectors';
import type { Prescription } from '../public/prescription';

/** Name and birth date of whom a prescription is for, as markup, if that is not the user. */
export function injectOtherPatient(
  prescription: Signal<Prescription | undefined>,
): Signal<string | undefined> {
  const dates = inject(DateFnsService);
  const profile = inject(Store).selectSignal(selectProfile);
  return computed(() => {
    const patient = prescription()?.patient;
    const user = profile();
    if (!patient || !user) return undefined;
    const { name, birthDate = '' } = patient;
    const { firstName, lastName, birthdate } = user;
    const isBornThen = !birthDate || dates.formatLocalDate(birthDate, DateFormat.STORE) === birthdate;
    // Father and son may share a name, and brothers a birth date.
    if (isBornThen && isSameName(name, `${firstName ?? ''} ${lastName ?? ''}`)) return undefined;
    const day = birthDate && ` (${dates.formatLocalDate(birthDate, DateFormat.DISPLAY)})`;
    return escapeHtml(name + day);
  });
}

/** The one may have more first names than the other, or stand in another order. */
function isSameName(one: string, other: string): boolean {
  const [some, more] = [wordsOf(one), wordsOf(other)];
  return some.length > more.length ? isWithin(more, some) : isWithin(some, more);
}

const wordsOf = (name: string): string[] => normalizeForSearch(name).match(/\p{L}+/gu) ?? [];
const isWithin = (some: string[], more: string[]): boolean =>
  some.length > 0 && some.every((word) => more.includes(word));
