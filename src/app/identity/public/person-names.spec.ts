import { getFullName, getInitials } from './person-names';

describe('a person’s names', () => {
  it.each([
    ['Anna', 'Keller', 'Anna Keller', 'AK'],
    ['anna maria', 'de la Cruz', 'anna maria de la Cruz', 'AC'],
    ['Jan', 'van berg', 'Jan van berg', 'JV'],
    ['Anna', null, '', ''],
    ['', 'Keller', '', ''],
  ])('%s %s', (firstName, lastName, fullName, initials) => {
    expect([getFullName(firstName, lastName), getInitials(firstName, lastName)]).toEqual([
      fullName,
      initials,
    ]);
  });
});
