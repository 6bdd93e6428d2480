import { createSelector } from '@ngrx/store';
import { selectTranslations } from '@vylo/core/store/core.store';
import type { Specialty } from './doctor-search';

/** What people look for most comes first. */
const PRIORITIES: ReadonlyMap<string, number> = new Map([
  ['0000', 100],
  ['1003', 80],
  ['1021', 70],
  ['1006', 60],
]);

export const compareSpecialties = (one: Specialty, other: Specialty): number =>
  other.priority - one.priority || one.name.localeCompare(other.name);

/** What can be searched for, in the user's language. */
export const selectAllSpecialties = createSelector(selectTranslations, (texts): Specialty[] =>
  Object.entries(texts.doctor.search.specialty)
    .map(([code, name]) => ({ code, name, priority: PRIORITIES.get(code) ?? 0 }))
    .sort(compareSpecialties),
);

export const selectSpecialtiesByCode = createSelector(
  selectAllSpecialties,
  (specialties): Partial<Record<string, Specialty>> =>
    Object.fromEntries(specialties.map((specialty) => [specialty.code, specialty])),
);
