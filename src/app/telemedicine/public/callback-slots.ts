import { addDays, subMinutes } from 'date-fns';
import { DateFormat } from '@vylo/core/dates/date-format';
import { readInZone } from '@vylo/core/dates/read-date';
import { formatDate } from '@vylo/core/dates/relative-date-utils';
import type { CallbackSlot } from './callback-slot';

/** Minutes before the window begins. From then on somebody may already be about to call. */
const LAST_CHANGE = 30;

/** When the window begins and ends. One that ends before it begins goes on after midnight. */
export function slotToDateRange({ date, slot }: CallbackSlot): [start: Date, end: Date] {
  const day = formatDate(date, DateFormat.STORE);
  const [from = '', to = ''] = slot.split(' - ');
  const at = (time: string) => readInZone(`${day}T${time.padStart(5, '0')}`);
  const start = at(from);
  const end = at(to);
  return [new Date(start.getTime()), new Date((end > start ? end : addDays(end, 1)).getTime())];
}

export const formatSlotLabel = (start: string, end: string): string =>
  [start, end].map((time) => formatDate(time, 'H:mm')).join(' - ');

export const canModifyCallback = (start: string): boolean => new Date() < subMinutes(start, LAST_CHANGE);
