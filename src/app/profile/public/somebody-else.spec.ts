import { type Person, isSomebodyElse, nameUnlessUser } from './somebody-else';

const luca = { name: 'Luca Meier', birthDate: '1985-06-07' };
const anna = { name: 'Anna Maria Frei', firstName: 'Anna Maria', birthDate: '1985-06-07' };
const juerg = { name: 'Jürg Müller', firstName: 'Jürg', birthDate: '1985-06-07' };
const undated = { name: 'Luca Meier', birthDate: null };

it.each<[Person, user: Person, isElse: boolean, name: string | undefined]>([
  [{ name: 'Meier Luca Andrea', birthDate: '1985-06-07T00:00:00' }, luca, false, undefined],
  [{ birthDate: luca.birthDate }, luca, false, undefined],
  [{}, luca, false, undefined],
  [{ ...anna, name: 'Wyss Anna Maria' }, anna, false, undefined],
  [{ ...anna, name: 'Anna Frei' }, anna, false, undefined],
  [{ ...anna, name: 'Eva Maria Frei' }, anna, true, 'Eva Maria Frei'],
  [{ ...juerg, name: 'MUELLER JUERG' }, juerg, false, undefined],
  [{ name: 'MUELLER JUERG' }, juerg, false, undefined],
  [{ ...juerg, name: 'MUELLER JULIA' }, juerg, true, 'MUELLER JULIA'],
  [{ birthDate: '2025-10-04' }, luca, true, undefined],
  [{ name: 'Luca Meier', birthDate: '1950-01-02' }, luca, true, 'Luca Meier (02.01.1950)'],
  [{ name: 'Nora Meier', birthDate: luca.birthDate }, luca, true, 'Nora Meier'],
  [{ name: 'Mia Meier' }, luca, true, 'Mia Meier'],
  [luca, undated, false, undefined],
  [{ name: 'Mia Meier', birthDate: '2025-10-04' }, undated, true, 'Mia Meier'],
  [{ birthDate: '2025-10-04' }, undated, true, undefined],
  [{ name: 'Mia', birthDate: '2025-10-04' }, {}, true, 'Mia'],
])('%o is not %o: %s', (person, user, isElse, name) => {
  expect(isSomebodyElse(person, user)).toBe(isElse);
  expect(nameUnlessUser(person, user)).toBe(name);
});
