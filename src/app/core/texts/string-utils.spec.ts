import { HighlightPipe } from './highlight.pipe';
import { RepeatPipe } from './repeat.pipe';
import { fillPlaceholders, formatPhoneNumber, normalizeForSearch, parseInternalLink } from './string-utils';

it.each([
  ['bis #until#, spätestens #until#', { until: '1. Mai' }, 'bis 1. Mai, spätestens 1. Mai'],
  ['#price#', { price: "$& und $'" }, "$& und $'"],
  ['#first# #last#', { first: '#last#', last: null }, '#last# '],
  ['Hallo #name#', {}, 'Hallo #name#'],
  ['#toString#', {}, '#toString#'],
])('fills %s', (text, values, filled) => {
  expect(fillPlaceholders(text, values)).toBe(filled);
});

it.each([
  ['Zürich', 'zurich'],
  ['Łukasz Đorđe Nazlı Sørensen', 'lukasz dorde nazli sorensen'],
  ['Straße İ Œ 👩‍⚕️', 'straße i œ 👩‍⚕️'],
])('searches %s by %s, which is as long', (text, normalized) => {
  expect(normalizeForSearch(text)).toBe(normalized);
  expect(normalized).toHaveLength(text.length);
});

it.each([
  ['Genève', 'eve', 'Gen[ève]'],
  ['Zu\u0308rich West', 'rich ', 'Zü[rich] West'],
  ['Bern (BE), Biel', '(b', 'Bern [(B]E), Biel'],
  ['a.b.c', '.', 'a[.]b[.]c'],
  ['<img> & Co', 'co', '<img> & [Co]'],
  ['a < b', '', 'a < b'],
  ['Bern', undefined, 'Bern'],
])('highlights in %s what matches %s', (text, search, marked) => {
  const parts = new HighlightPipe().transform(text, search);
  expect(parts.map((part) => (part.isFound ? `[${part.text}]` : part.text)).join('')).toBe(marked);
});

it.each([
  ['0441234567', '+41 44 123 45 67'],
  ['+41 (0)91 123 45 67', '+41 91 123 45 67'],
  ['0041 79 123 45 67', '+41 79 123 45 67'],
  ['0800 123 456', '+41 800 123 456'],
  ['144', '144'],
  ['+49 30 123456', '+49 30 123456'],
  ['044 123 45 67 (intern 12)', '044 123 45 67 (intern 12)'],
])('writes the phone number %s as %s', (phone, formatted) => {
  expect(formatPhoneNumber(phone)).toBe(formatted);
});

it('splits a link into path and query', () => {
  expect(parseInternalLink('/auth/profile/data?redirectUrl=%2Fdoctor%3Fid%3D1')).toEqual({
    baseUrl: '/auth/profile/data',
    queryParams: { redirectUrl: '/doctor?id=1' },
  });
  expect(parseInternalLink('/doctor/search')).toEqual({ baseUrl: '/doctor/search', queryParams: {} });
});

it('repeats', () => {
  expect(new RepeatPipe().transform('')).toEqual(['_', '_', '_']);
  expect(new RepeatPipe().transform('ab', 2)).toEqual(['a', 'b', 'a', 'b']);
});
