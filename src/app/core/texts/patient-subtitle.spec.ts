import { formatPatientSubtitle } from './patient-subtitle';

it.each([
  ['Anna', 'f', '1990-05-12', 'Beurteilung für, Anna'],
  ['', 'f', '1990-05-12', 'Beurteilung für, F, 12.05.1990'],
  [undefined, 'm', undefined, 'Beurteilung für, M, '],
  [undefined, null, '1990-05-12', 'Beurteilung für, 12.05.1990'],
  [undefined, undefined, undefined, 'Ich'],
])('names %s %s %s', (name, gender, birthDate, subtitle) => {
  expect(formatPatientSubtitle(name, gender, birthDate, 'Beurteilung für,', 'Ich')).toBe(subtitle);
});
