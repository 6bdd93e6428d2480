import type { AbstractControl, ValidationErrors } from '@angular/forms';
import { getInsurer } from './insurer-lookup';

export const INSURANCE_CARD_NUMBER_PREFIX = '80756';
export const INSURANCE_CARD_NUMBER_LENGTH = 20;

/**
 * The 20 digits of an insurance card: "80756", the insurer's number in five digits, a serial number in nine
 * and a check digit, for which every digit leads from one of these carries to the next.
 */
const CARRIES = [0, 9, 4, 6, 8, 2, 7, 1, 3, 5];

/** As the registry knows the insurer: without leading zeros. */
export const getInsurerIdFromCardNumber = (cardNumber: string): string =>
  String(parseInt(cardNumber.slice(5, 10), 10));

export function isValidInsuranceCardNumber(cardNumber: string | null | undefined): boolean {
  if (!cardNumber || !/^\d{20}$/.test(cardNumber)) return false;
  const carry = [...cardNumber.slice(0, -1)].reduce(
    (carried, digit) => CARRIES[(carried + Number(digit)) % 10] ?? 0,
    0,
  );
  return (
    getInsurer(getInsurerIdFromCardNumber(cardNumber)) !== undefined &&
    Number(cardNumber.at(-1)) === (10 - carry) % 10
  );
}

/** An empty field keeps the rule. */
export function validateInsuranceCardNumber({
  value,
}: AbstractControl<string | null>): ValidationErrors | null {
  const cardNumber = value?.replace(/\s/g, '');
  if (!cardNumber) return null;
  if (!/^\d{20}$/.test(cardNumber)) return { insuranceCardNumberLength: { valid: false } };
  return isValidInsuranceCardNumber(cardNumber) ? null : { insuranceCardNumberCheck: { valid: false } };
}

/** What every card of an insurer begins with. */
export const getInsuranceCardNumberStart = (fophId: string | undefined): string =>
  INSURANCE_CARD_NUMBER_PREFIX + (fophId ?? '').padStart(5, '0');

/** In groups of five digits, as on the card. */
export const formatInsuranceCardNumber = (cardNumber: string | null | undefined): string =>
  (cardNumber?.replace(/\D/g, '').match(/\d{1,5}/g) ?? []).join(' ');
