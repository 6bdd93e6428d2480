import { DateFormat } from '@vylo/core/dates/date-format';
import { formatDate } from '@vylo/core/dates/relative-date-utils';

/**
 * The day on which free slots open, such as "2027-01-04". Who moves an appointment mostly wants another hour: its own
 * day, or the next free one. Otherwise the first.
 */
export function openingDay(freeDays: readonly string[], movedFrom?: string): string | undefined {
  if (!movedFrom) return freeDays[0];
  const own = formatDate(movedFrom, DateFormat.STORE);
  return freeDays.find((day) => day >= own) ?? freeDays.at(-1);
}
