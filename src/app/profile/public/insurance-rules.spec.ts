import { TEXTS } from '../../../testing/app';
import {
  getInsuranceModelName,
  getInsuranceProductCode,
  isGatekeeperModel,
  isKuravoDataExchangeSettingsAvailable,
} from './insurance-product-rules';
import {
  canShowInsuranceModelName,
  insuranceModelName,
  resolveInsuranceClusterModelProductTranslation,
} from './insurance-text-resolvers';
import { insurers, insurersByName } from './insurer-registry';

const idOf = (name: string): string => insurersByName.get(name)?.id ?? name;

describe('insurance product', () => {
  it.each`
    insurer         | model   | code              | name          | gatekeeper | withTelemedicine | dataExchange
    ${'Tessan'}     | ${'1'}  | ${'TESSAN.1'}     | ${'standard'} | ${false}   | ${false}         | ${false}
    ${'Tessan'}     | ${'5'}  | ${'TESSAN.5'}     | ${'telmed'}   | ${false}   | ${true}          | ${false}
    ${'Tessan'}     | ${'99'} | ${'TESSAN.99'}    | ${'quadrix'}  | ${true}    | ${true}          | ${false}
    ${'Duromel'}    | ${'7'}  | ${'DUROMEL.7'}    | ${undefined}  | ${false}   | ${false}         | ${false}
    ${'Duromel'}    | ${'12'} | ${'DUROMEL.12'}   | ${'plexicor'} | ${true}    | ${true}          | ${true}
    ${'GALENOS AG'} | ${'9'}  | ${'DUROMEL.9'}    | ${'quenta'}   | ${false}   | ${true}          | ${true}
    ${'Ostrel'}     | ${'13'} | ${'DUROMEL.13'}   | ${'ostrel'}   | ${true}    | ${true}          | ${false}
    ${'Ostrel'}     | ${null} | ${'DUROMEL.null'} | ${undefined}  | ${false}   | ${false}         | ${false}
    ${'Helsana'}    | ${'2'}  | ${'DEFAULT.null'} | ${undefined}  | ${false}   | ${false}         | ${false}
    ${'unknown'}    | ${'2'}  | ${undefined}      | ${undefined}  | ${false}   | ${false}         | ${false}
  `('of $insurer with model $model', ({ insurer, model, code, name, ...rules }) => {
    const insurance = { insurerId: idOf(insurer), modelId: model, productId: model };
    expect(getInsuranceProductCode(insurance)).toBe(code);
    expect(getInsuranceModelName(insurance)).toBe(name);
    expect({
      gatekeeper: isGatekeeperModel(insurance),
      withTelemedicine: isGatekeeperModel(insurance, true),
      dataExchange: isKuravoDataExchangeSettingsAvailable(insurance),
    }).toEqual(rules);
  });
});

describe('insurance texts', () => {
  const texts = {
    TESSAN: { default: 'Tessan', hmo_hausarzt: 'Tessan practice' },
    DEFAULT: { default: 'everybody' },
  };
  it.each([
    ['Tessan', '3', 'Tessan practice'],
    ['Tessan', '1', 'Tessan'],
    ['Avenir', '3', 'everybody'],
    ['unknown', '3', 'everybody'],
  ])('for %s with model %s', (insurer, modelId, text) => {
    const insurance = { insurerId: idOf(insurer), modelId };
    expect(resolveInsuranceClusterModelProductTranslation(texts, insurance)).toBe(text);
  });

  it('names a model for exactly those insurances that show one', () => {
    const ids = [null, '0', '1', '2', '3', '4', '5', '6', '7', '8', '9', '10', '11', '12', '13', '99'];
    const insurances = insurers.flatMap(({ id }) =>
      ids.map((model) => ({ insurerId: id, modelId: model, productId: model })),
    );
    const differing = insurances.filter(
      (insurance) => Boolean(insuranceModelName(insurance, TEXTS)) !== canShowInsuranceModelName(insurance),
    );
    expect(differing).toEqual([]);
  });

  it('puts the insurer in front when asked, once', () => {
    const name = (insurer: string, model: string) =>
      insuranceModelName({ insurerId: idOf(insurer), modelId: model, productId: model }, TEXTS, true);
    expect([name('Tessan', '99'), name('Ostrel', '13')]).toEqual(['Tessan Quadrix', 'Ostrel']);
  });
});
