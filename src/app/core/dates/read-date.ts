import { tz } from '@date-fns/tz';
import { parseISO } from 'date-fns';

/**
 * A text is ISO 8601: "2024-05-12" is a calendar day and the same everywhere,
 * "2024-05-12T08:00:00Z" an instant that has a day only in some time zone.
 */
export type DateInput = Date | string | number;

export const SWISS_TIME_ZONE = 'Europe/Zurich';

/** Some services write "12.05.2024 08:00", which browsers take for a day in December. */
const toIso = (text: string): string => text.replace(/^(\d\d)\.(\d\d)\.(\d{4}) (\d\d:\d\d)$/, '$3-$2-$1T$4');

/** As the clock on the wall shows it in the zone. What is no date gives an invalid one. */
export const readInZone = (date: DateInput, timeZone: string = SWISS_TIME_ZONE): Date =>
  typeof date === 'string' ? parseISO(toIso(date), { in: tz(timeZone) }) : tz(timeZone)(date);

/** As this device shows it: for calendar days, which no time zone may move. */
export const readLocally = (date: DateInput): Date =>
  typeof date === 'string' ? parseISO(toIso(date)) : new Date(date);
