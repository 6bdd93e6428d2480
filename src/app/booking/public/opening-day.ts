import { DateFormat } from '@vylo/core/dates/date-format';
import { formatDate } from '@vylo/core/dates/relative-date-utils';

/** The day of the appointment that is moved, or the next free one, such as "2027-01-04". For a new one the first. */
export function followingDay(freeDays: readonly string[], movedFrom = ''): string | undefined {
  const own = formatDate(movedFrom, DateFormat.STORE);
  return freeDays.find((day) => day >= own);
}

/** The day on which free slots open. Who moves an appointment mostly wants another hour, not another day. */
export const openingDay = (freeDays: readonly string[], movedFrom?: string): string | undefined =>
  followingDay(freeDays, movedFrom) ?? freeDays.at(-1);
