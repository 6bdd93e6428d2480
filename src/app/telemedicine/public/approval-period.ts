import { addDays, endOfYear, format, min } from 'date-fns';
import { DateFormat } from '@vylo/core/dates/date-format';
import { readLocally } from '@vylo/core/dates/read-date';
import { formatDate } from '@vylo/core/dates/relative-date-utils';
import type { AppointmentApproval } from './appointment-approval';

/** How long approvals last, in calendar days: no time zone moves them. */

const DAYS = { emergency: 30, extension: 30, referral: 90 };

/** The last day, yyyy-MM-dd. Every approval ends with the year. */
export function getApprovalEndDate(start: string, kind: keyof typeof DAYS): string {
  const firstDay = readLocally(toDay(start));
  return format(min([addDays(firstDay, DAYS[kind]), endOfYear(firstDay)]), DateFormat.STORE);
}

/** On the last day, too. */
export const isApprovalActive = ({ endDate }: Pick<AppointmentApproval, 'endDate'>, now: Date): boolean =>
  toDay(endDate) >= toDay(now);

export const isExtendable = ({ emergency, extension, endDate }: AppointmentApproval): boolean =>
  !emergency && !extension && !endsWithYear(endDate);

export const endsWithYear = (date: string): boolean => toDay(date).endsWith('-12-31');

const toDay = (date: string | Date): string => formatDate(date, DateFormat.STORE);
