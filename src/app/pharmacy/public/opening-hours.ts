import { readInZone } from '@vylo/core/dates/read-date';
import { formatDate, isSpecialOpeningDay } from '@vylo/core/dates/relative-date-utils';
import type { OpeningHoursInterval } from './pharmacy';

/** Times are as the clock shows them: "08:30". */
export type PharmacyOpenStatus =
  | { status: 'open'; closesAt: string }
  /** Null: nobody knows when it opens. In seven days is not today, though it is the same weekday. */
  | { status: 'closed'; opensAt: { inDays: number; time: string } | null }
  /** On public holidays the usual hours may not hold. */
  | { status: 'special' };

const DAYS = ['SUNDAY', 'MONDAY', 'TUESDAY', 'WEDNESDAY', 'THURSDAY', 'FRIDAY', 'SATURDAY'];
const MIDNIGHT = '00:00';

/** `day` as `Date.getDay` counts, and on beyond Saturday. The earliest come first. */
const intervalsOf = (hours: readonly OpeningHoursInterval[], day: number) =>
  hours
    .filter(({ daysOfWeek }) => daysOfWeek.includes(DAYS[day % 7] ?? ''))
    .map(({ openingTime, closingTime }) => ({ from: openingTime.slice(0, 5), to: closingTime.slice(0, 5) }))
    .sort((one, other) => one.from.localeCompare(other.from));

/** Monday to Sunday; empty for a day without hours. */
export const weeklyOpeningHours = (hours: readonly OpeningHoursInterval[]): string[] =>
  [1, 2, 3, 4, 5, 6, 7].map((day) =>
    intervalsOf(hours, day)
      .map(({ from, to }) => `${from}-${to}`)
      .join(', '),
  );

/** At this moment, by the clock on the pharmacy's wall. */
export function pharmacyOpenStatus(hours: readonly OpeningHoursInterval[]): PharmacyOpenStatus {
  if (isSpecialOpeningDay()) return { status: 'special' };
  const today = readInZone(Date.now()).getDay();
  const time = formatDate(Date.now(), 'HH:mm');
  const next = intervalsOf(hours, today).find(
    ({ from, to }) => time <= from || time < (to === MIDNIGHT ? '24:00' : to),
  );
  if (next && next.from < time) return { status: 'open', closesAt: next.to };
  if (next) return { status: 'closed', opensAt: { inDays: 0, time: next.from } };
  const [opensAt = null] = [1, 2, 3, 4, 5, 6, 7].flatMap((inDays) =>
    intervalsOf(hours, today + inDays).map(({ from }) => ({ inDays, time: from })),
  );
  return { status: 'closed', opensAt };
}
