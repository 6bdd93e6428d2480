import { dossierItem } from '../../../testing/dossier';
import { TEXTS } from '../../../testing/app';
import frenchTexts from '../../../generated/assets/i18n/fr_CH.json';
import { formatFileSizeInMb, isAboveSizeLimit, writeMb } from './file-size';

it.each([
  [null, '0.1'],
  [0, '0.1'],
  [49_999, '0.1'],
  [1_250_000, '1.3'],
  [10_049_999, '10.0'],
  [-5_000_000, '0.1'],
])('writes %s bytes as %s MB', (bytes, text) => {
  expect(formatFileSizeInMb(bytes)).toBe(text);
});

it('writes sizes as the language does', () => {
  expect([writeMb('10.0', TEXTS), writeMb('10.0', frenchTexts)]).toEqual(['10.0', '10,0']);
});

it.each([
  ['UPLOADED_MEDICAL_DOCUMENT', 5, true],
  ['UPLOADED_MEDICAL_DOCUMENT', 6, false],
  ['UPLOADED_MEDICAL_DOCUMENT', 0, false],
  ['RECEIVED_MEDICAL_DOCUMENT', 5, false],
] as const)('%s of 6 bytes is above %s: %s', (type, limit, isAbove) => {
  expect(isAboveSizeLimit(dossierItem(type, { size: 6 }), limit)).toBe(isAbove);
});
