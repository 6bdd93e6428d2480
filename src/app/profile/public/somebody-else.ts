export interface Person {
  name?: string | null;
  /** yyyy-MM-dd */
  birthDate?: string | null;
}

/** Doctors write the family name first. */
const wordsOf = ({ name }: Person): string =>
  (name ?? '').toLowerCase().split(/\s+/).filter(Boolean).sort().join(' ');

/** Whom something is for, unless it is the user. Father and son may share a name: their birth dates tell them apart. */
export function nameUnlessUser(person: Person, user: Person): string | undefined {
  if (!wordsOf(person)) return undefined;
  const name = person.name?.trim();
  if (wordsOf(person) !== wordsOf(user)) return name;
  const [born, userBorn] = [person, user].map(({ birthDate }) => birthDate?.slice(0, 10));
  if (!born || !userBorn || born === userBorn) return undefined;
  return `${name} (${born.split('-').reverse().join('.')})`;
}
