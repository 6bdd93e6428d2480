import { type AbstractControl, type ValidatorFn, Validators } from '@angular/forms';
import { ageInYears, parseSwissDate } from '@vylo/core/dates/date-utils';
import { startOfToday } from 'date-fns';
import { isEmailAddress } from './email-syntax';

const ADULT = 18;

/**
 * A rule for typed text. An empty field keeps every rule but "required".
 * The key names the message, too: common.form.error.<key>.
 */
const rule =
  (key: string, isValid: (text: string) => boolean): ValidatorFn =>
  ({ value }: AbstractControl<unknown>) =>
    isEmpty(value) || isValid(String(value)) ? null : { [key]: { valid: false } };

const isEmpty = (value: unknown): boolean => value === null || value === undefined || value === '';

const isNotAfterNow = (date: Date | null): boolean => date !== null && date.getTime() <= Date.now();

const isValidBirthdate = rule('isValidBirthdate', (text) => isNotAfterNow(parseSwissDate(text)));
const phone = [
  // No Swiss number has a 0 after its country.
  rule('phoneNumber', (text) => /^\+(41[1-9]\d{8}|(?!41)[1-9]\d{7,14})$/.test(text)),
  Validators.maxLength(16),
  Validators.minLength(9),
];
const fourDigits = rule('zipCode', (text) => /^\d{4}$/.test(text));
const noSpecialCharacters = rule('noSpecialCharacters', (text) => /^[A-Za-z\dÀ-ž -]+$/.test(text));

/** Counts without the blanks around the text. */
const trimmedMinLength =
  (requiredLength: number): ValidatorFn =>
  ({ value }: AbstractControl<string | null>) => {
    const actualLength = value?.trim().length ?? 0;
    return actualLength === 0 || actualLength >= requiredLength
      ? null
      : { minlength: { requiredLength, actualLength } };
  };

/** "required" alone lets them pass, and a text without its blanks is none. */
const whitespace: ValidatorFn = ({ value }: AbstractControl<string | null>) =>
  !value || value.trim() ? null : { whitespace: true };

export const FormValidators = {
  // Sets for a kind of field, to be spread into a control
  email: [Validators.required, rule('email', isEmailAddress)],
  password: [Validators.required, Validators.minLength(8)],
  /** One message at a time: only four digits can be too small a number. */
  zip: [(control: AbstractControl) => fourDigits(control) ?? Validators.min(1000)(control)],
  /** Who enters metres must not get a height of two centimetres. */
  height: [Validators.min(30), Validators.max(300)],
  weight: [Validators.min(1), Validators.max(300)],
  validBirthdate: [isValidBirthdate],
  phone,
  /** Where codes can go. */
  mobile: [...phone, rule('mobileNumber', (text) => !/^\+41(?!7[4-9])\d{9}$/.test(text))],
  street: [
    rule('street', (text) => /^[A-Za-z\dÀ-ž ./,'’-]+$/.test(text)),
    Validators.minLength(3),
    Validators.maxLength(255),
  ],
  city: [
    rule('city', (text) => /^[A-Za-z\dÀ-ž ./'’()-]+$/.test(text)),
    Validators.minLength(2),
    Validators.maxLength(32),
  ],
  name: [Validators.maxLength(64), whitespace, rule('letters', (text) => /^[\p{L}\p{M}.'’ -]+$/u.test(text))],
  dossierName: [Validators.maxLength(255), noSpecialCharacters],
  notEmpty: [
    (control: AbstractControl) => (Validators.required(control) ? { notEmpty: { valid: false } } : null),
  ],

  // Single rules
  isValidDate: rule('isValidDate', (text) => parseSwissDate(text) !== null),
  isValidBirthdate,
  /** Today counts, too. */
  isDateInFuture: rule('isDateInFuture', (text) => (parseSwissDate(text) ?? 0) >= startOfToday()),
  isYearInPast: rule('isYearInPast', (text) => {
    const year = parseInt(text, 10);
    return year !== 0 && year <= new Date().getFullYear();
  }),
  isWholeNumber: rule('isWholeNumber', (text) => /^-?\d+$/.test(text)),
  noSpecialCharacters,
  noAngleBrackets: rule('noAngleBrackets', (text) => !/[<>]/.test(text)),
  /** An absent birth date proves no age: only the empty text passes. */
  adultAge: ({ value }: AbstractControl<string | null>) =>
    value === '' || ageInYears(value ?? '') >= ADULT ? null : { adultAge: { valid: false } },
  whitespace,
  trimmedMinLength,
};
