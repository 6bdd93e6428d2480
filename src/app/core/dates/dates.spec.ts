import { de } from 'date-fns/locale/de';
import { DateDistancePipe } from './date-distance.pipe';
import { DateFnsService } from './date-fns.service';
import { DateFormat } from './date-format';
import { autoInsertDateDots, convertDateFormat, parseSwissDate } from './date-utils';
import { buildIcsCalendar } from './ics-calendar';
import { isPublicHoliday } from './public-holidays';
import { readInZone } from './read-date';
import * as relativeDateUtils from './relative-date-utils';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

describe.each([
  ['Europe/Zurich', -60],
  ['Asia/Bangkok', -420],
  ['America/New_York', 300],
])('on a device in %s', (zone, offset) => {
  beforeEach(() => vi.stubEnv('TZ', zone));

  it('shows instants in Swiss time and leaves calendar days alone', () => {
    const dates = new DateFnsService();
    expect(new Date('2024-01-01').getTimezoneOffset()).toBe(offset);
    expect(dates.format('2024-01-31T23:30:00Z', 'dd.MM.yyyy, HH:mm')).toBe('01.02.2024, 00:30');
    expect(dates.format('1980-07-01', DateFormat.DISPLAY)).toBe('01.07.1980');
    expect(dates.format('05.03.2026 14:30', 'dd.MM.yyyy, HH:mm')).toBe('05.03.2026, 14:30');
  });

  it('gives back a typed day as it was typed', () => {
    const dates = new DateFnsService();
    const typed = parseSwissDate('12.5.90');
    expect(typed && dates.formatLocalDate(typed, DateFormat.STORE)).toBe('1990-05-12');
    expect(dates.formatLocalDate('1990-05-12', DateFormat.DISPLAY)).toBe('12.05.1990');
  });
});

it('speaks the language of the user', () => {
  const dates = new DateFnsService();
  dates.updateLanguage('fr');
  dates.updateLanguage(undefined);
  expect(dates.format('2024-05-06', 'EEEE, LLLL')).toBe('lundi, mai');
  expect(dates.format('2024-05-06', 'EEE, dd.MM.yyyy')).toBe('lun. 06.05.2024');
  expect(dates.format('no date', 'EEEE')).toBe('');
});

it.each([
  ['1.1.30', [1930, 0, 1]],
  ['1.1.29', [2029, 0, 1]],
  ['2.4.2019 ', [2019, 3, 2]],
  ['2021-2-3', [2021, 1, 3]],
  ['31.12.1999', [1999, 11, 31]],
  ['29.02.2021', null],
  ['1.1.1899', null],
  ['1.13.2000', null],
  ['invalid', null],
  ['', null],
])('reads %s', (text, parts) => {
  expect(parseSwissDate(text)).toEqual(parts && new Date(...(parts as [number, number, number])));
});

it.each([
  ['1', '1'],
  ['5', '5.'],
  ['12', '12.'],
  ['12..', '12.'],
  ['12.0', '12.0'],
  ['12.3', '12.3.'],
  ['123', '12.3.'],
  ['12.05', '12.05.'],
  ['12.10.2', '12.10.2'],
  ['12.05.1990', '12.05.1990'],
  ['', null],
])('puts dots into %s', (typed, shown) => {
  expect(autoInsertDateDots(typed)).toBe(shown);
});

it('rewrites a date in another form', () => {
  expect(convertDateFormat('06.05.2024', DateFormat.DISPLAY, DateFormat.STORE)).toBe('2024-05-06');
  expect(convertDateFormat('31.02.2024', DateFormat.DISPLAY, DateFormat.STORE)).toBeNull();
});

it.each([
  ['2024-05-15T22:30:00Z', 'today'],
  ['2024-05-16T22:30:00Z', 'upcoming'],
  ['2024-05-13', 'thisWeek'],
  ['2024-05-12', 'last30Days'],
  ['2024-04-15', 'April 2024'],
])('groups %s under %s', (date, heading) => {
  const labels = { today: 'today', upcoming: 'upcoming', thisWeek: 'thisWeek', last30Days: 'last30Days' };
  expect(new DateDistancePipe().transform(date, '2024-05-16T08:00:00Z', de, labels)).toBe(heading);
});

it('knows what day it is in Switzerland', () => {
  vi.useFakeTimers({ now: new Date('2024-12-31T23:30:00Z') });
  expect(relativeDateUtils.isToday('2025-01-01')).toBe(true);
  expect(relativeDateUtils.isTomorrow('2025-01-02T10:00:00Z')).toBe(true);
  expect(relativeDateUtils.isInsurerConfirmationCurrent('2024-12-31T22:59:00Z')).toBe(false);
  expect(relativeDateUtils.isInsurerConfirmationCurrent('2024-12-31T23:01:00Z')).toBe(true);
});

it.each([
  ['Good Friday', 2024, 3, 29, true],
  ['Easter Monday', 2025, 4, 21, true],
  ['Ascension', 2019, 5, 30, true],
  ['Whit Monday', 2049, 6, 7, true],
  ['national holiday', 2026, 8, 1, true],
  ['an ordinary Monday', 2024, 4, 8, false],
])('keeps %s', (_name, year, month, day, isHoliday) => {
  expect(isPublicHoliday(new Date(year, month - 1, day))).toBe(isHoliday);
});

it('writes a calendar file in UTC', () => {
  const start = readInZone('2024-01-31T08:30:00+01:00');
  const file = buildIcsCalendar('Dr. Muster\nPraxis', start, new Date('2024-01-31T09:00:00+01:00'));
  expect(file.split('\n')).toEqual(
    expect.arrayContaining([
      'SUMMARY:Dr. Muster Praxis',
      'DTSTART:20240131T073000Z',
      'DTEND:20240131T080000Z',
    ]),
  );
});
