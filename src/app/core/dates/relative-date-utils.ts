import { type FormatOptions, addDays, format, isSameDay, isValid } from 'date-fns';
import { isPublicHoliday } from './public-holidays';
import { type DateInput, SWISS_TIME_ZONE, readInZone } from './read-date';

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

/** By the clock of the device, like everything about opening hours. */
export const isSpecialOpeningDay = (): boolean => isPublicHoliday(new Date());

export const showTimeZoneWarning = (): boolean =>
  Intl.DateTimeFormat().resolvedOptions().timeZone !== SWISS_TIME_ZONE;

/** Insurers change at the turn of the year, so a confirmation holds until then. */
export const isInsurerConfirmationCurrent = (confirmed: DateInput): boolean =>
  formatDate(confirmed, 'yyyy') >= formatDate(Date.now(), 'yyyy');
