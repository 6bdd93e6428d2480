import { isVersionLower, shouldShowUpdateModal } from './app-utils';

it.each([
  ['1.9.0', '1.10.0', true],
  ['1.10.0', '1.9.0', false],
  ['2.0', '2.0.0', false],
  ['2', '2.0.1', true],
  ['2.0.1', '2', false],
  ['1.0.0', undefined, false],
  ['1.0.0', 'soon', false],
  ['1.0.0-beta', '9.0.0', false],
  ['', '1.0.0', false],
])('version %s lower than %s: %s', (current, required, expected) => {
  expect(isVersionLower(current, required)).toBe(expected);
});

it('offers an update again after a week', () => {
  const daysAgo = (days: number) => Date.now() / 1000 - days * 86_400;
  expect([0, daysAgo(8), daysAgo(6)].map(shouldShowUpdateModal)).toEqual([true, true, false]);
});
