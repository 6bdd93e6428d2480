import { TEXTS } from '../../../testing/app';
import { getApprovalEndDate, isApprovalActive, isExtendable } from './approval-period';
import { doctorSpeciality, isHpdSupportedSpeciality, specialitiesFor } from './approval-speciality';
import { canModifyCallback, parseDaySlotsTelemedicine } from './callback-slot';

afterEach(() => vi.useRealTimers());

it.each([
  ['in summer', '03/05/2024', '08:00-10:00', '2024-05-03T06:00', '2024-05-03T08:00'],
  ['in winter', '06/01/2025', '08:00-10:00', '2025-01-06T07:00', '2025-01-06T09:00'],
  ['not on the hour', '03/05/2024', '8:30 - 9:30', '2024-05-03T06:30', '2024-05-03T07:30'],
  ['until midnight', '03/05/2024', '23:00-00:00', '2024-05-03T21:00', '2024-05-03T22:00'],
])('reads a window of time %s', (_name, date, hours, start, end) => {
  expect(parseDaySlotsTelemedicine({ date, availableHours: [hours] })).toEqual({
    date: date.split('/').reverse().join('-'),
    slots: [{ start: `${start}:00.000Z`, end: `${end}:00.000Z` }],
  });
});

it('takes every number of a partner from the settings', () => {
  expect(JSON.stringify(TEXTS)).not.toMatch(/tel:\+/);
});

it('leaves a call-back alone half an hour before it begins', () => {
  vi.useFakeTimers({ now: new Date('2024-05-03T07:29:59Z') });
  expect(canModifyCallback('2024-05-03T08:00:00.000Z')).toBe(true);
  vi.setSystemTime(new Date('2024-05-03T07:30:00Z'));
  expect(canModifyCallback('2024-05-03T08:00:00.000Z')).toBe(false);
});

it.each([
  ['2026-12-15', 'referral', '2026-12-31'],
  ['2026-12-01', 'emergency', '2026-12-31'],
  ['2026-12-02', 'emergency', '2026-12-31'],
  ['2026-11-01', 'emergency', '2026-12-01'],
  ['2026-01-01', 'referral', '2026-04-01'],
  ['2028-01-01', 'referral', '2028-03-31'],
  ['2026-05-10T22:30:00.000Z', 'extension', '2026-06-10'],
] as const)('ends an approval from %s on after a %s on %s', (start, kind, end) => {
  expect(getApprovalEndDate(start, kind)).toBe(end);
});

it('counts the last day of an approval in Swiss time', () => {
  const evening = new Date('2026-05-10T21:59:00Z');
  expect(isApprovalActive({ endDate: '2026-05-10' }, evening)).toBe(true);
  expect(isApprovalActive({ endDate: '2026-05-10T00:00:00.000Z' }, evening)).toBe(true);
  expect(isApprovalActive({ endDate: '2026-05-10' }, new Date('2026-05-10T22:00:00Z'))).toBe(false);
});

it.each([
  [{}, true],
  [{ emergency: true }, false],
  [{ extension: true }, false],
  [{ endDate: '2026-12-31' }, false],
  [{ endDate: '2026-12-31T22:00:00.000Z' }, false],
])('tells of %o whether it can be extended', (differences, expected) => {
  const approval = { id: '1', startDate: '2026-05-01', endDate: '2026-07-01', zsr: 'R010200' };
  const kind = { emergency: false, referral: true, extension: false };
  expect(isExtendable({ ...approval, ...kind, ...differences })).toBe(expected);
});

it('offers the specialities that can be reported, by name', () => {
  const emergency = specialitiesFor('emergency', TEXTS);
  expect(emergency).toHaveLength(8);
  expect(emergency[0]).toEqual({ code: 'R010000', name: 'Allgemeinmedizin inkl. Notfallpraxis' });
  const referral = specialitiesFor('referral', TEXTS);
  expect(referral).toHaveLength(30);
  expect(referral.filter(({ name }) => !name)).toEqual([]);
  expect(doctorSpeciality('Z999980', TEXTS)).toBe('Ärztin oder Arzt im Ausland');
  expect(doctorSpeciality('Q123', TEXTS)).toBe('');
  expect(['0000', '1017', '1051', '1050', '', undefined].map(isHpdSupportedSpeciality)).toEqual([
    true,
    true,
    true,
    false,
    false,
    false,
  ]);
});
