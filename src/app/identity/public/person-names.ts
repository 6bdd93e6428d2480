type Name = string | null | undefined;

const words = (name: Name): string[] => (name ?? '').split(/\s+/).filter(Boolean);
const startsWithCapital = ([letter = '']: string): boolean => letter === letter.toUpperCase();

/** Empty unless both names are known. */
export function getFullName(firstName: Name, lastName: Name): string {
  return firstName && lastName ? `${firstName.trim()} ${lastName.trim()}`.trim() : '';
}

/** Two letters. A particle such as "von" does not count. */
export function getInitials(firstName: Name, lastName: Name): string {
  const [first] = words(firstName);
  const [last] = words(lastName);
  if (!first || !last) return '';
  const family = words(lastName).find(startsWithCapital) ?? last;
  return `${first[0]}${family[0]}`.toUpperCase();
}
