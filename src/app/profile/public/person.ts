import { DateFormat } from '@vylo/core/dates/date-format';
import { formatDate } from '@vylo/core/dates/relative-date-utils';
import { formatPatientSubtitle } from '@vylo/core/texts/patient-subtitle';
import { normalizeForSearch } from '@vylo/core/texts/string-utils';
import { getFullName } from '@vylo/identity/public/person-names';

export interface Person {
  name?: string | null;
  /** Known of the user only: it stays when a marriage changes the name. */
  firstName?: string | null;
  /** yyyy-MM-dd */
  birthDate?: string | null;
}

/** Each source names the birth date in its own way. */
export const personOf = (
  record:
    | {
        firstName?: string | null;
        lastName?: string | null;
        birthDate?: string | null;
        birthdate?: string | null;
        dateOfBirth?: string | null;
      }
    | null
    | undefined,
): Person => ({
  name: getFullName(record?.firstName, record?.lastName),
  birthDate: record?.birthDate ?? record?.birthdate ?? record?.dateOfBirth,
});

/** As practices write them, without the "e" of an umlaut. */
const LIGATURES: Readonly<Record<string, string>> = { ß: 'ss', þ: 'th', æ: 'a', œ: 'o' };

/** "Müller" may be written "MUELLER", and "Håland" "HAALAND". */
const foldUmlauts = (word: string): string => word.replace(/([aou])e|a(?=a)/g, '$1');
const partsOf = ({ name }: Person): string[] =>
  normalizeForSearch(name ?? '')
    .replace(/[^ -~]/g, (letter) => LIGATURES[letter] ?? letter)
    .match(/\p{L}+/gu) ?? [];

/** "Hans-Peter" is one word where the other name has "Hanspeter", unless "Peter" stands there by itself, too. */
function wordsOf(person: Person, other: Person): string[] {
  // "Đorđe" may also be written "Djordje". Where neither name has that letter, "Nadja" is not "Nada".
  const hasDj = /đ/i.test(`${person.name} ${other.name}`);
  const fold = (word: string) => foldUmlauts(hasDj ? word.replace(/dj/g, 'd') : word);
  const others = partsOf(other).map(fold);
  const isThere = (word: string) => others.includes(fold(word));
  return partsOf(person)
    .reduce<string[]>((words, part) => {
      const before = words.at(-1) ?? '';
      const isOneWord = isThere(before + part) && !isThere(before) && !isThere(part);
      return isOneWord ? [...words.slice(0, -1), before + part] : [...words, part];
    }, [])
    .map(fold);
}
const dayOf = ({ birthDate }: Person): string | undefined => birthDate?.slice(0, 10);

/** Doctors write the family name first, and all first names. */
const isWithin = (words: string[], others: string[]): boolean => words.every((word) => others.includes(word));
const isNameWithin = (one: Person, other: Person): boolean =>
  isWithin(wordsOf(one, other), wordsOf(other, one));
const isSameName = (one: Person, other: Person): boolean =>
  isNameWithin(one, other) && isNameWithin(other, one);
const hasFirstNames = (person: Person, user: Person): boolean =>
  isWithin(wordsOf({ name: user.firstName || user.name }, person), wordsOf(person, user));

/**
 * Father and son may share a name: their birth dates tell them apart, and twins by their names. Where one of the dates
 * is missing the name decides; who has neither is somebody else as soon as anything is known of them.
 */
export function isSomebodyElse(person: Person, user: Person): boolean {
  const [born, userBorn] = [dayOf(person), dayOf(user)];
  if (born && userBorn) {
    return born !== userBorn || !(isNameWithin(person, user) || hasFirstNames(person, user));
  }
  return partsOf(person).length > 0 ? !isSameName(person, user) : Boolean(born);
}

/** Whom something is for, unless it is the user. */
export function nameUnlessUser(person: Person, user: Person): string | undefined {
  const name = person.name?.trim();
  if (!name || !isSomebodyElse(person, user)) return undefined;
  const born = dayOf(person);
  return born && isNameWithin(person, user) ? `${name} (${born.split('-').reverse().join('.')})` : name;
}

/** For pages about one thing. With the date of birth: relatives may have the same name. */
export const describePerson = ({ name, birthDate }: Person): string =>
  [name, birthDate && formatDate(birthDate, DateFormat.DISPLAY)].filter(Boolean).join(', ');

export const describeUnlessUser = (person: Person, user: Person): string =>
  isSomebodyElse(person, user) ? describePerson(person) : '';

/** Whom an assessment is about, on pages that show nothing else. */
export const assessedPerson = (
  assessment: { patientName?: string | null; gender?: string | null; birthDate?: string | null } = {},
  prefix: string,
): string => {
  const { patientName, gender, birthDate } = assessment;
  const name = patientName && describePerson({ name: patientName, birthDate });
  return formatPatientSubtitle(name, gender, birthDate, prefix, '');
};
