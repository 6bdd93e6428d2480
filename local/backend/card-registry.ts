/*
 * Plays the insurance card registry: from the stored insurer, card number and birth date it works
 * out a card record or an error code. No cards are stored; the nine digits of the serial decide
 * the answer, either as a key of `ANSWERS` or as the id of a model. `cardNumber` builds such
 * numbers and `lookUpCard` takes them apart, so both must agree on the layout. `sampleCards` uses
 * the same tables to produce a number for each outcome it lists.
 */
import { getInsurer, isVyloPartner } from '../../src/app/profile/public/insurer-lookup.ts';
import { insuranceModelsByCluster } from '../../src/app/profile/public/insurer-registry.ts';
import { isGatekeeperModel } from '../../src/app/profile/public/insurance-product-rules.ts';
import type { BasicInsurance, UserProfile } from '../../src/app/profile/public/user-profile.ts';
import { type VavurErrorCode, type VavurLoadResult } from '../../src/app/profile/public/vavur.ts';

/**
 * The registry of insurance cards. Cards of partner insurers end in the number of the insured person's model,
 * or in one of these: then the registry has something else to say.
 */
const ANSWERS: Partial<Record<number, VavurErrorCode>> = {
  901: 'MULTIPLE_RESULTS',
  902: 'DATA_MISMATCH',
  903: 'EXPIRED_CARD',
  904: 'NOT_BASIC',
  905: 'UNKNOWN',
};
/** Duromel numbers its products; the model is what they come to. */
const DUROMEL_MODELS: Record<string, string[]> = {
  '1': ['1', '2', '3'],
  '2': ['6', '10'],
  '3': ['4', '5', '13'],
  '5': ['8', '9', '11'],
  '99': ['12'],
};
/**
 * The `Record` type demands a text for each code, so a new `VavurErrorCode` does not compile until
 * it has one here.
 */
const DESCRIPTIONS: Record<VavurErrorCode, string> = {
  NO_RESULT: 'No insured person found',
  MULTIPLE_RESULTS: 'More than one insured person found',
  NOT_SUPPORTED: 'The insurer does not take part',
  INVALID_CARD: 'The card number is not valid',
  EXPIRED_CARD: 'The card was replaced by a new one',
  DATA_MISMATCH: 'Insurer, card number and birth date do not belong together',
  NOT_BASIC: 'Not a card of the basic insurance',
  UNKNOWN: 'The registry could not answer',
};

/** A valid number: prefix, federal number, serial and check digit. */
export function cardNumber(fophId: string, serial: number): string {
  // 5 + 5 + 9 digits, and the check digit makes 20. Federal number 32 with serial 6 gives 80756,
  // 00032, 000000006. `padStart` does not shorten, so a federal number of more than five digits
  // would break the layout.
  const digits = `80756${fophId.padStart(5, '0')}${String(serial).padStart(9, '0')}`;
  return digits + checkDigit(digits);
}

function checkDigit(digits: string): number {
  const table = [0, 9, 4, 6, 8, 2, 7, 1, 3, 5];
  // Each digit is added to the carry, and the last figure of the sum picks the next carry. For 80:
  // 8 picks 3, then 3 + 0 picks 6, and the check digit is 10 - 6 = 4.
  const carry = [...digits].reduce((sum, digit) => table[(sum + Number(digit)) % 10] ?? 0, 0);
  // The second remainder turns 10 into 0 when the carry is 0, so the result stays one digit.
  return (10 - carry) % 10;
}

/** What the registry knows about the stored insurer, card number and birth date. */
export function lookUpCard({ basicInsurance, birthdate }: UserProfile): VavurLoadResult {
  const { insurerId, cardId } = basicInsurance ?? {};
  const insurer = getInsurer(insurerId);
  // The order of the checks decides which code is reported when several things are wrong.
  if (!basicInsurance || !insurer || !cardId) return fail('NO_RESULT');
  if (!isVyloPartner(insurerId)) return fail('NOT_SUPPORTED');
  // The pattern also secures the fixed positions cut out below; the check digit is compared only
  // once the pattern fits.
  if (!/^80756\d{15}$/.test(cardId) || checkDigit(cardId.slice(0, -1)) !== Number(cardId.at(-1))) {
    return fail('INVALID_CARD');
  }
  // Compared as numbers, so 00032 on the card equals a federal number stored as 32. The birth date
  // merely has to be there.
  if (Number(cardId.slice(5, 10)) !== Number(insurer.fophId) || !birthdate) return fail('DATA_MISMATCH');
  const serial = Number(cardId.slice(10, 19));
  const answer = ANSWERS[serial];
  // The one case with both data and an error: the caller learns that the card is old and gets the
  // record of its successor, whose serial is the insurer's fixed product or else 5.
  if (answer === 'EXPIRED_CARD') {
    const model = insurer.fixedProductId ?? '5';
    return {
      ...fail(answer),
      data: recordOf(basicInsurance, cardNumber(insurer.fophId, Number(model)), model),
    };
  }
  if (answer) return fail(answer);
  // Special answers were handled above, so a model with an id from 901 to 905 could not be
  // reached. A serial without a model ends as NO_RESULT.
  const model = insuranceModelsByCluster[insurer.cluster]?.find(({ id }) => Number(id) === serial)?.id;
  return model ? { data: recordOf(basicInsurance, cardId, model), error: null } : fail('NO_RESULT');
}

const fail = (code: VavurErrorCode): VavurLoadResult => ({
  data: null,
  error: { code, description: DESCRIPTIONS[code], returnMessage: null },
});

/** What stands on the card. When it was confirmed is the backend's own matter. */
function recordOf(stored: BasicInsurance, cardId: string, model: string): BasicInsurance {
  // For TESSAN the number is the model itself and there is no product. Elsewhere it is a product:
  // 6 is stored as product 6 with model 2.
  const isTessan = getInsurer(stored.insurerId)?.cluster === 'TESSAN';
  const record = {
    insurerId: stored.insurerId,
    fophId: getInsurer(stored.insurerId)?.fophId,
    cardId,
    modelId: isTessan ? model : modelOfProduct(model),
    productId: isTessan ? null : model,
    customerId: `756${cardId.slice(-9)}`,
    cardValidUntil: `${new Date().getFullYear() + 3}-12-31`,
    dataSharingConsent: stored.dataSharingConsent ?? null,
  };
  // Needs the finished `record`, which is why the family doctor is added in a second step.
  const hasFamilyDoctor = isGatekeeperModel(record);
  return {
    ...record,
    gkProviderId: hasFamilyDoctor ? 'praxis-am-see' : null,
    gkProviderInfo: hasFamilyDoctor ? 'Praxis am See, Zürich' : null,
  };
}

/**
 * Searches the table backwards, from product to model: 10 leads to 2. A product in none of the
 * lists gives undefined.
 */
const modelOfProduct = (product: string): string | undefined =>
  Object.keys(DUROMEL_MODELS).find((model) => DUROMEL_MODELS[model]?.includes(product));

/** One card for each answer, for whoever wants to try them. */
export function sampleCards(insurerId: string): Record<string, string> {
  const insurer = getInsurer(insurerId);
  if (!insurer) return {};
  const models = insuranceModelsByCluster[insurer.cluster] ?? [];
  // Keyed by the model's name, so of two models with the same name the later one remains.
  const loaded = models.map(({ id, name }) => [String(name), cardNumber(insurer.fophId, Number(id))]);
  const refused = Object.entries(ANSWERS).map(([serial, code]) => [
    code,
    cardNumber(insurer.fophId, Number(serial)),
  ]);
  // 900 is not among the special answers, so it gives NO_RESULT as long as no model has that id.
  const noResult = ['NO_RESULT', cardNumber(insurer.fophId, 900)];
  return Object.fromEntries([...loaded, ...refused, noResult]) as Record<string, string>;
}
