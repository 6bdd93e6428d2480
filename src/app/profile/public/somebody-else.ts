import { normalizeForSearch } from '@vylo/core/texts/string-utils';

export interface Person {
  name?: string | null;
  /** yyyy-MM-dd */
  birthDate?: string | null;
}

const wordsOf = ({ name }: Person): string[] => normalizeForSearch(name ?? '').match(/\p{L}+/gu) ?? [];
const holds = (all: string[], some: string[]): boolean => some.every((word) => all.includes(word));

/** Whom something is for, unless it is the user. Father and son may share a name: their birth dates tell them apart. */
export function nameUnlessUser(person: Person, user: Person): string | undefined {
  const name = person.name?.trim();
  if (!name) return undefined;
  // Doctors write the family name first, and all first names.
  const [words, userWords] = [wordsOf(person), wordsOf(user)];
  const isSameName = words.length === userWords.length && holds(words, userWords);
  const [born, userBorn] = [person, user].map(({ birthDate }) => birthDate?.slice(0, 10));
  if (!born) return isSameName ? undefined : name;
  if (born === userBorn && (holds(words, userWords) || holds(userWords, words))) return undefined;
  return isSameName ? `${name} (${born.split('-').reverse().join('.')})` : name;
}
