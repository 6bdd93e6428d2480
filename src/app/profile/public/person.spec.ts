import { type Person, isSomebodyElse, nameUnlessUser } from './person';

const luca = { name: 'Luca Meier', birthDate: '1985-06-07' };
const anna = { name: 'Anna Maria Frei', firstName: 'Anna Maria', birthDate: '1985-06-07' };
const juerg = { name: 'Jürg Müller', firstName: 'Jürg', birthDate: '1985-06-07' };
const hanspeter = { name: 'Hanspeter Müller', firstName: 'Hanspeter', birthDate: '1985-06-07' };
const hansPeter = { name: 'Hans-Peter Müller', firstName: 'Hans-Peter', birthDate: '1985-06-07' };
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
  [{ ...hansPeter, name: 'MUELLER HANS PETER' }, hanspeter, false, undefined],
  [
    { ...hansPeter, name: 'Hans-Peter Müller' },
    { ...hanspeter, name: 'Hanspeter Rolf Müller' },
    false,
    undefined,
  ],
  [{ ...hanspeter, name: 'WYSS HANSPETER' }, hansPeter, false, undefined],
  [{ name: 'Hans-Peter Müller' }, hanspeter, false, undefined],
  [{ name: 'MUELLER HANSPETER' }, hansPeter, false, undefined],
  [{ name: 'Rossi Mariaelena' }, { name: 'Maria Elena Rossi' }, false, undefined],
  [{ name: 'KOWALSKI LUKASZ' }, { name: 'Łukasz Kowalski' }, false, undefined],
  [{ name: 'Djordje Weiss' }, { name: 'Đorđe Weiß' }, false, undefined],
  [{ name: 'Nazli Soerensen' }, { name: 'Nazlı Sørensen' }, false, undefined],
  [{ name: 'HAALAND AASE' }, { name: 'Åse Håland' }, false, undefined],
  [{ name: 'Nada Frei' }, { name: 'Nadja Frei' }, true, 'Nada Frei'],
  // Twins.
  [
    { ...anna, name: 'Annalena Frei' },
    { ...anna, name: 'Anna Frei', firstName: 'Anna' },
    true,
    'Annalena Frei',
  ],
  [
    { ...anna, name: 'Anna Frei' },
    { ...anna, name: 'Annalena Frei', firstName: 'Annalena' },
    true,
    'Anna Frei',
  ],
  [{ ...hanspeter, name: 'Hans Müller' }, hanspeter, true, 'Hans Müller'],
  [{ ...hanspeter, name: 'Hans Peter' }, { ...hanspeter, name: 'Hanspeter Peter' }, true, 'Hans Peter'],
  [hanspeter, { ...hansPeter, name: 'Hans Müller', firstName: 'Hans' }, true, 'Hanspeter Müller'],
  [{ name: 'Hanspeter Peter' }, { name: 'Hans Peter' }, true, 'Hanspeter Peter'],
  [{ birthDate: '2025-10-04' }, luca, true, undefined],
  [{ name: 'Luca Meier', birthDate: '1950-01-02' }, luca, true, 'Luca Meier (02.01.1950)'],
  // The symptom check asks for a name only.
  [{ name: 'Luca', birthDate: '2016-01-30' }, luca, true, 'Luca (30.01.2016)'],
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
