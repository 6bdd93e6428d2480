/*
 * Finds medicines by words, tolerates typing errors in the name of a substance, and narrows the
 * result by filters. Text comes first: if nothing matches literally, the term is replaced by a
 * similar substance name and searched again. The filters then work on what was found, once for the
 * result itself and once per key for the counts beside the options.
 */
import { normalizeForSearch } from '../../src/app/core/texts/string-utils.ts';
import type { MedicamentsFilterKey } from '../../src/app/knowledge/public/medicament.ts';
import { COMPLAINTS } from '../content/complaints.ts';
import { type Language, MEDICINES, type Medicine } from './medicines.ts';

/**
 * The small letters at the start of a key are more than a name, because groupOf reads the group
 * from them. A new key joins the group whose first word it shares.
 */
const FILTERS: Record<MedicamentsFilterKey, (medicine: Medicine) => boolean> = {
  preferenceInexpensive: ({ tags }) => !tags.includes('ORIGINAL'),
  availableOTC: ({ product }) => !product.needsPrescription,
  availablePrescription: ({ product }) => Boolean(product.needsPrescription),
  productConventionalMedicine: ({ substance }) => substance.kind === 'productConventionalMedicine',
  productHerbal: ({ substance }) => substance.kind === 'productHerbal',
  productHOM: ({ substance }) => substance.kind === 'productHOM',
  productOther: ({ substance }) => substance.kind === 'productOther',
  formApply: ({ form }) => form.filter === 'formApply',
  formHNO: ({ form }) => form.filter === 'formHNO',
  formIngest: ({ form }) => form.filter === 'formIngest',
  formInsert: ({ form }) => form.filter === 'formInsert',
};
const KEYS = Object.keys(FILTERS) as MedicamentsFilterKey[];

/** The first word of a key names its group: one of a group is enough, but each group counts. */
const groupOf = (key: string) => /^[a-z]+/.exec(key)?.[0];

/**
 * With formIngest, formHNO and availableOTC on, a medicine needs one of the two forms and must
 * also be sold without prescription. Without keys, every medicine passes.
 */
const filterBy = (medicines: Medicine[], keys: MedicamentsFilterKey[]) =>
  medicines.filter((medicine) =>
    keys.every((key) => keys.some((other) => groupOf(other) === groupOf(key) && FILTERS[other](medicine))),
  );

/** Names, substances, and what the medicine is good for. */
function wordsOf({ description, substance }: Medicine, language: Language): string {
  const complaints = COMPLAINTS.filter(({ id }) => substance.complaints.includes(id));
  const names = complaints.map(({ name }) => name[language]);
  return normalizeForSearch(
    [description[language], substance.name[language], substance.use[language], ...names].join(' '),
  );
}

/**
 * Each word has to occur somewhere in the text, in any order and also inside longer words. If the
 * normalized term is empty, split leaves one empty word, which every text includes, so all
 * medicines are found.
 */
const findAll = (term: string, language: Language) => {
  const words = normalizeForSearch(term).split(/\s+/);
  return MEDICINES.filter((medicine) => {
    const text = wordsOf(medicine, language);
    return words.every((word) => text.includes(word));
  });
};

/** How many letters have to be added, removed or changed. */
function distance(one: string, other: string): number {
  // row[n] holds the distance from the letters of one read so far to the first n letters of other;
  // before any are read, that is n. For "ab" and "b" the rows are [0, 1], [1, 1] and [2, 1], so
  // the result is 1.
  let row = Array.from({ length: other.length + 1 }, (_, index) => index);
  for (const [index, letter] of [...one].entries()) {
    const next = [index + 1];
    for (const [place, wanted] of [...other].entries()) {
      next.push(
        Math.min(
          (row[place] ?? 0) + (letter === wanted ? 0 : 1),
          (row[place + 1] ?? 0) + 1,
          (next[place] ?? 0) + 1,
        ),
      );
    }
    row = next;
  }
  return row.at(-1) ?? 0;
}

/** The substance that somebody meant who hit a wrong key. */
const meantBy = (term: string, language: Language) =>
  [...new Set(MEDICINES.map(({ substance }) => substance.name[language]))].find(
    (name) => distance(normalizeForSearch(term), normalizeForSearch(name)) < 3,
  );

/** `filter` holds the keys that are on, with commas between them. */
export function searchMedicines(term: string, filter: string, language: Language) {
  const literal = findAll(term, language);
  // Compares the whole term with whole substance names and takes the first with at most two wrong
  // letters, not the closest.
  const replacedSearchTerm = literal.length > 0 ? undefined : meantBy(term, language);
  const found = replacedSearchTerm ? findAll(replacedSearchTerm, language) : literal;

  // Going through KEYS ignores unknown and repeated keys in the query.
  const wanted = KEYS.filter((key) => filter.split(',').includes(key));
  const countWith = (key: MedicamentsFilterKey) => {
    // Leaves out the key's own group, so each count shows what this option alone would give with
    // the other groups unchanged. With formIngest on, the count for formHNO does not include what
    // formIngest finds.
    const others = wanted.filter((other) => groupOf(other) !== groupOf(key));
    return filterBy(found, [...others, key]).length;
  };
  const filters = Object.fromEntries(KEYS.map((key) => [key, countWith(key)]));
  return { medicines: filterBy(found, wanted), filters, replacedSearchTerm };
}
