import { normalizeForSearch } from '@vylo/core/texts/string-utils';

/** Specialities and those who practise them differ only at the end: "Kardiologie", "Kardiologin", "cardiologue". */
const AFTER_STEM = /(olog|iat|chirurg|orth?op|th?erap)\p{L}*$/u;
/** A "Lungenarzt" stands under "Lunge", an "HNO-Arzt" under "HNO", a "children’s doctor" under "children". */
const DOCTOR = /([- ]?n?arzt\p{L}*|(['’]?s)? doctor)$/u;

const simplify = (text: string): string => normalizeForSearch(text).replaceAll('œ', 'oe');

export function findSpecialties<T extends { name: string }>(
  searchText: string,
  specialties: readonly T[],
): T[] {
  const wanted = simplify(searchText.trim()).replace(AFTER_STEM, '$1').replace(DOCTOR, '');
  return specialties.filter(({ name }) => simplify(name).includes(wanted));
}
