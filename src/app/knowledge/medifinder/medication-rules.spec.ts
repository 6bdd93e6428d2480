import { importProvidersFrom } from '@angular/core';
import type { UserProfile } from '@vylo/profile/public/user-profile';
import { setUpApp } from '../../../testing/app';
import {
  getPriceDifferenceBadge,
  priceLine,
  splitDescription,
  totalQuantity,
  uniqueQuantity,
} from './medication-utils';
import { activeFilters, parseMedicamentsFilter } from './medicaments-filter';
import { MedifinderModule } from './medifinder.module';
import {
  selectEyeCatcher,
  selectIsGenericsObligatory,
  selectLanguageForMedifinder,
} from './medifinder.selectors';

const pack = (publicPrice: number | undefined, quantity?: number, quantityUnit = 'Stück') => ({
  publicPrice,
  quantity,
  multiplicator: 1,
  quantityUnit,
});

it.each`
  case                               | alternative            | original           | text         | color
  ${'half a pack at half the price'} | ${pack(5, 10)}         | ${pack(10, 20)}    | ${'0%'}      | ${'-grey'}
  ${'a bit cheaper'}                 | ${pack(99.56, 10)}     | ${pack(100, 10)}   | ${'-0.4%'}   | ${'-state-green-light'}
  ${'hardly cheaper'}                | ${pack(99.97, 10)}     | ${pack(100, 10)}   | ${'0%'}      | ${'-grey'}
  ${'dearer'}                        | ${pack(112.6, 10)}     | ${pack(100, 10)}   | ${'+13%'}    | ${'-state-red-light'}
  ${'packs of unknown size'}         | ${pack(6)}             | ${pack(10, 20)}    | ${'-40%'}    | ${'-state-green-light'}
  ${'another unit'}                  | ${pack(5, 10, 'ml')}   | ${pack(10, 20)}    | ${undefined} | ${undefined}
  ${'no price'}                      | ${pack(undefined, 10)} | ${pack(10, 20)}    | ${undefined} | ${undefined}
  ${'an original without a price'}   | ${pack(5, 10)}         | ${pack(undefined)} | ${undefined} | ${undefined}
`('price difference: $case', ({ alternative, original, text, color }) => {
  const badge = getPriceDifferenceBadge(alternative, original);
  expect([badge?.text, badge?.color]).toEqual([text, color]);
});

it('a medicine is called by the first word of its description', () => {
  expect(splitDescription('IBUPROFEN Linthal 400 mg')).toEqual({
    title: 'Ibuprofen',
    subtitle: 'Linthal 400 mg',
  });
  expect(splitDescription('SALBEIPASTILLEN')).toEqual({
    title: 'Salbeipastillen',
    subtitle: 'SALBEIPASTILLEN',
  });
});

it('a price is shown with its pack, and nothing without a price', () => {
  expect(priceLine(12, '20 Stück')).toBe('CHF\u00a012.00 / 20 Stück');
  expect(priceLine(0, '20 Stück')).toBe('');
});

it('a pack holds no more digits than people can read', () => {
  expect(totalQuantity({ multiplicator: 3, quantity: 0.4 })).toBe(1.2);
});

it('of packs with the same content only the first is listed', () => {
  const packs = [
    [1, 20, 7],
    [2, 10, 8],
    [1, 50, 15],
  ].map(([multiplicator = 0, quantity = 0, publicPrice]) => ({
    multiplicator,
    quantity,
    publicPrice,
    quantityUnit: 'Stück',
  }));
  expect(uniqueQuantity(packs).map(({ publicPrice }) => publicPrice)).toEqual([7, 15]);
});

it('an address may name filters; what nobody knows is left out', () => {
  expect(activeFilters(parseMedicamentsFilter('formIngest,__proto__,availableOTC'))).toEqual([
    'availableOTC',
    'formIngest',
  ]);
});

describe('what the insurance means for medicines', () => {
  function read(basicInsurance: UserProfile['basicInsurance'], isPreviewMode = false) {
    const { store } = setUpApp([importProvidersFrom(MedifinderModule)], {
      cachedUserData: { language: 'it', basicInsurance },
      isPreviewMode,
    });
    return {
      isObligatory: store.selectSignal(selectIsGenericsObligatory)(),
      eyeCatcher: store.selectSignal(selectEyeCatcher)(),
      language: store.selectSignal(selectLanguageForMedifinder)(),
    };
  }

  it.each`
    insurerId   | modelId      | productId    | isGuest  | isObligatory | isInvited
    ${'ostrel'} | ${undefined} | ${undefined} | ${true}  | ${true}      | ${false}
    ${'8'}      | ${'5'}       | ${undefined} | ${true}  | ${false}     | ${false}
    ${'8'}      | ${'1'}       | ${undefined} | ${false} | ${false}     | ${false}
    ${'8'}      | ${'99'}      | ${undefined} | ${false} | ${true}      | ${false}
    ${'8'}      | ${undefined} | ${undefined} | ${false} | ${false}     | ${true}
    ${'1562'}   | ${undefined} | ${undefined} | ${false} | ${false}     | ${false}
    ${'1580'}   | ${undefined} | ${'12'}      | ${false} | ${true}      | ${false}
    ${'1580'}   | ${undefined} | ${'11'}      | ${false} | ${false}     | ${false}
  `(
    'insurer $insurerId, model $modelId, product $productId, guest: $isGuest',
    ({ isGuest, isObligatory, isInvited, ...insurance }) => {
      expect(read(insurance, isGuest)).toEqual({
        isObligatory,
        eyeCatcher: isInvited ? 'LOAD_INSURANCE_DETAIL' : undefined,
        language: 'fr',
      });
    },
  );
});
