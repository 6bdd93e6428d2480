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
  const words = simplify(searchText.trim())
    .replace(DOCTOR, '')
    .split(/\s+/)
    .map((word) => word.replace(AFTER_STEM, '$1'));
  return specialties.filter(({ name }) => words.every((word) => simplify(name).includes(word)));
}
