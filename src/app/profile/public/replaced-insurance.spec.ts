import { withoutOldDetails } from './replaced-insurance';
import type { BasicInsurance } from './user-profile';

const stored: BasicInsurance = { insurerId: '8', cardId: '1', customerId: '5', dataSharingConsent: true };

it.each<[string, Partial<BasicInsurance>, forgotten: string[]]>([
  ['another insurer', { insurerId: '1562' }, ['customerId', 'dataSharingConsent']],
  ['another card', { insurerId: '8', cardId: '2' }, ['customerId']],
  ['no card any more', { cardId: null }, ['customerId']],
  ['the same again', { insurerId: '8', cardId: '1' }, []],
  ['something else', { dataSharingConsent: false }, []],
])('with %s', (_case, changes, forgotten) => {
  const saved = withoutOldDetails(changes, stored);
  expect(saved).toMatchObject(changes);
  const isForgotten = (field: string) => saved[field as keyof BasicInsurance] === null;
  expect(['customerId', 'dataSharingConsent'].filter(isForgotten)).toEqual(forgotten);
});
