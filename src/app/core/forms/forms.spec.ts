import { FormControl, FormGroup, type ValidatorFn } from '@angular/forms';
import { textAt } from '@vylo/core/texts/texts';
import { TEXTS } from '../../../testing/app';
import { cleanFormValue } from './form-utils';
import { FormValidators } from './form-validators';

const { email, zip, phone, mobile, name, city, street, dossierName, notEmpty } = FormValidators;
const { validBirthdate } = FormValidators;
const { isDateInFuture, isValidDate, isWholeNumber, isYearInPast, adultAge, whitespace, noAngleBrackets } =
  FormValidators;
const atLeastTwo = FormValidators.trimmedMinLength(2);
const soon = new Date(Date.now() + 2 * 86_400_000).toISOString().slice(0, 10);

it.each<[string, ValidatorFn | ValidatorFn[], string | null, string[]]>([
  ['an address', email, 'anna.müster+vylo@praxis-zürich.example.ch', []],
  ['a quoted name', email, '"anna muster"@example.ch', []],
  ['no top level', email, 'anna@example', ['email']],
  ['a display name', email, 'Anna Muster <anna@example.ch>', ['email']],
  ['an IP address', email, 'anna@127.0.0.1', ['email']],
  ['two dots', email, 'anna..muster@example.ch', ['email']],
  ['a long name', email, `${'ä'.repeat(33)}@example.ch`, ['email']],
  ['an underscore in the domain', email, 'anna@ex_ample.ch', ['email']],
  ['no address', email, '', ['required']],
  ['a post code', zip, '8004', []],
  ['a small post code', zip, '0999', ['min']],
  ['a short post code', zip, '800', ['zipCode']],
  ['a long post code', zip, '10000', ['zipCode']],
  ['a phone number', phone, '+41791234567', []],
  ['a phone number without country', phone, '0791234567', ['phoneNumber']],
  ['a Swiss phone number with its zero', phone, '+410791234567', ['phoneNumber']],
  ['a Swiss phone number with a digit too few', phone, '+4179123456', ['phoneNumber']],
  ['a phone number abroad', mobile, '+4915112345678', []],
  ['a phone number abroad without its country', mobile, '+4115112345678', ['phoneNumber']],
  ['a phone that gets no SMS', mobile, '+41441234567', ['mobileNumber']],
  ['a phone in St. Gallen, which gets none either', mobile, '+41712223344', ['mobileNumber']],
  ['a short phone number', phone, '+4179', ['minlength', 'phoneNumber']],
  ['a name', name, 'Zoë d’Été-Müller', []],
  ['a Romanian and a Vietnamese name', name, 'Ștefan Nguyễn-Țurcan', []],
  ['a name with full stops', name, 'St. Clair jun.', []],
  ['a name of blanks', name, ' ', ['whitespace']],
  ['a name with a digit', name, 'Anna2', ['letters']],
  ['a city', city, "L'Isle (VD) 1", []],
  ['a street with an apostrophe', street, 'Rue de l’Hôpital 3', []],
  ['a street with a typewriter’s apostrophe', street, "Chemin de l'Eau 1", []],
  ['a street with a letter too few', street, 'Au', ['minlength']],
  ['a document with a dot', dossierName, 'Befund.pdf', ['noSpecialCharacters']],
  ['blanks that count', notEmpty, ' ', []],
  ['nothing', notEmpty, null, ['notEmpty']],
  ['a birth date', validBirthdate, '1990-05-12', []],
  ['a birth date to come', validBirthdate, soon, ['isValidBirthdate']],
  ['an impossible day', validBirthdate, '31.02.1990', ['isValidBirthdate']],
  ['no birth date yet', validBirthdate, '', []],
  ['what a date field says of nonsense', isValidDate, 'invalid', ['isValidDate']],
  ['a day to come', isDateInFuture, soon, []],
  ['half a day', isWholeNumber, '2.5', ['isWholeNumber']],
  ['a day gone by', isDateInFuture, '1.1.2020', ['isDateInFuture']],
  ['the year 0', isYearInPast, '0', ['isYearInPast']],
  ['a year', isYearInPast, '1999', []],
  ['an adult', adultAge, '1990-05-12', []],
  ['a child', adultAge, soon, ['adultAge']],
  ['an age unknown', adultAge, null, ['adultAge']],
  ['blanks only', whitespace, '   ', ['whitespace']],
  ['no text', whitespace, '', []],
  ['a tag', noAngleBrackets, '<b', ['noAngleBrackets']],
  ['one letter between blanks', atLeastTwo, '  a ', ['minlength']],
])('judges %s, and has a text for every fault', (_what, validators, value, faults) => {
  const { errors } = new FormControl(value, validators);
  const keys = Object.keys(errors ?? {}).sort();
  expect(keys).toEqual(faults);
  for (const key of keys) expect(textAt(TEXTS, `common.form.error.${key}`)).toBeTruthy();
});

it('cleans what a form sends', () => {
  const form = new FormGroup({
    firstName: new FormControl(' Anna '),
    conditions: new FormControl(['', 'asthma']),
    address: new FormGroup({ street: new FormControl('  '), zipCode: new FormControl(8004) }),
  });
  expect(cleanFormValue(form.value)).toEqual({
    firstName: 'Anna',
    conditions: ['', 'asthma'],
    address: { street: null, zipCode: 8004 },
  });
});
