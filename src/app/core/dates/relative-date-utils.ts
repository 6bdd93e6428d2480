import { type FormatOptions, addDays, format, isSameDay, isValid } from 'date-fns';
import { isPublicHoliday } from './public-holidays';
import { type DateInput, SWISS_TIME_ZONE, readInZone, readLocally } from './read-date';

/** What is no date gives the empty text. */
export function formatDate(
  date: DateInput,
  pattern: string,
  { timeZone, ...options }: FormatOptions & { timeZone?: string } = {},
): string {
  const read = readInZone(date, timeZone);
  return isValid(read) ? format(read, pattern, options) : '';
}

export const isToday = (date: DateInput): boolean => isSameDay(readInZone(date), readInZone(Date.now()));

export const isTomorrow = (date: DateInput): boolean =>
  isSameDay(readInZone(date), addDays(readInZone(Date.now()), 1));

export const isSpecialOpeningDay = (): boolean =>
  isPublicHoliday(readLocally(formatDate(Date.now(), 'yyyy-MM-dd')));

export const showTimeZoneWarning = (): boolean =>
  Intl.DateTimeFormat().resolvedOptions().timeZone !== SWISS_TIME_ZONE;

/** Insurers change at the turn of the year, so a confirmation holds until then. */
export const isInsurerConfirmationCurrent = (confirmed: DateInput): boolean =>
  formatDate(confirmed, 'yyyy') >= formatDate(Date.now(), 'yyyy');
