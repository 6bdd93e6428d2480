import {
  type CsatFeedbackLog,
  findPendingCsatServiceKey,
  readCsatFeedbackLog,
  recordCsatConversion,
} from './csat-feedback-log';

const NOW = new Date(2026, 2, 10, 9).getTime();
const daysAgo = (days: number) => NOW - days * 24 * 60 * 60 * 1000;
const shown = (days: number) => ({ timestamp: daysAgo(days), displayed: true });
const waiting = (days: number) => ({ timestamp: daysAgo(days), displayed: false });

it.each`
  before                                               | isNoted  | why
  ${{}}                                                | ${true}  | ${'nobody was ever asked'}
  ${{ Dossier: waiting(0) }}                           | ${true}  | ${'the newest question counts'}
  ${{ Dossier: shown(13) }}                            | ${false} | ${'there was a question lately'}
  ${{ Dossier: shown(15) }}                            | ${true}  | ${'the last question is long ago'}
  ${{ DoctorSearch: shown(89) }}                       | ${false} | ${'the same question came this season'}
  ${{ DoctorSearch: shown(91) }}                       | ${true}  | ${'even the same question is long ago'}
  ${{ DoctorSearch: waiting(2), Dossier: shown(100) }} | ${true}  | ${'a question that never came does not count'}
`('a doctor was looked at: noted $isNoted, since $why', ({ before, isNoted }) => {
  const log = before as CsatFeedbackLog;
  const after = recordCsatConversion(log, 'DoctorSearch', NOW);
  if (!isNoted) return expect(after).toBe(log);
  expect(findPendingCsatServiceKey(after, NOW)).toBe('DoctorSearch');
  const others = Object.entries(log).filter(([key]) => key !== 'DoctorSearch');
  expect(after).toEqual({
    ...Object.fromEntries(others.filter(([, { displayed }]) => displayed)),
    DoctorSearch: waiting(0),
  });
});

it('nobody is asked about yesterday', () => {
  const log = recordCsatConversion({}, 'Dossier', new Date(2026, 2, 9, 23, 59).getTime());
  expect(findPendingCsatServiceKey(log, new Date(2026, 2, 9, 23, 59, 30).getTime())).toBe('Dossier');
  expect(findPendingCsatServiceKey(log, new Date(2026, 2, 10, 0, 1).getTime())).toBeUndefined();
});

it.each([null, 'text', ['list'], { Dossier: null }, { Dossier: { displayed: true } }])(
  'a damaged log counts as none: %j',
  (stored) => expect(readCsatFeedbackLog(stored)).toEqual({}),
);
