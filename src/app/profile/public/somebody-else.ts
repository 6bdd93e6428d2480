import { normalizeForSearch } from '@vylo/core/texts/string-utils';

export interface Person {
  name?: string | null;
  /** Known of the user only: it stays when a marriage changes the name. */
  firstName?: string | null;
  /** yyyy-MM-dd */
  birthDate?: string | null;
}

/** "Müller" may be written "MUELLER". */
const wordsOf = ({ name }: Person): string[] =>
  normalizeForSearch(name ?? '')
    .replace(/([aou])e/g, '$1')
    .match(/\p{L}+/gu) ?? [];
const dayOf = ({ birthDate }: Person): string | undefined => birthDate?.slice(0, 10);

/** Doctors write the family name first, and all first names. */
const isNameWithin = (one: Person, other: Person): boolean => {
  const words = wordsOf(other);
  return wordsOf(one).every((word) => words.includes(word));
};
const isSameName = (one: Person, other: Person): boolean =>
  isNameWithin(one, other) && isNameWithin(other, one);
const hasFirstNames = (person: Person, { firstName, name }: Person): boolean =>
  isNameWithin({ name: firstName || name }, person);

/**
 * Father and son may share a name: their birth dates tell them apart, and twins by their names. Where one of the dates
 * is missing the name decides; who has neither is somebody else as soon as anything is known of them.
 */
export function isSomebodyElse(person: Person, user: Person): boolean {
  const [born, userBorn] = [dayOf(person), dayOf(user)];
  if (born && userBorn) {
    return born !== userBorn || !(isNameWithin(person, user) || hasFirstNames(person, user));
  }
  return wordsOf(person).length > 0 ? !isSameName(person, user) : Boolean(born);
}

/** Whom something is for, unless it is the user. */
export function nameUnlessUser(person: Person, user: Person): string | undefined {
  const name = person.name?.trim();
  if (!name || !isSomebodyElse(person, user)) return undefined;
  const born = dayOf(person);
  return born && isSameName(person, user) ? `${name} (${born.split('-').reverse().join('.')})` : name;
}
