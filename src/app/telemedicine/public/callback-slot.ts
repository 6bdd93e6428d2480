import { addDays, isBefore, subMinutes } from 'date-fns';
import { readInZone } from '@vylo/core/dates/read-date';

/** A window of time in which the telemedicine centre calls. ISO 8601, UTC. */
export interface CallbackSlot {
  start: string;
  end: string;
}

/** A day on which the centre calls, with the windows that are left. */
export interface TelemedicineDaySlots {
  /** yyyy-MM-dd */
  date: string;
  slots: CallbackSlot[];
}

/** As the server writes it: 03/05/2024 and 08:00-10:00, in Swiss time. */
export interface OfferedDay {
  date: string;
  availableHours: string[];
}

/** Minutes before the window begins. From then on somebody may already be about to call. */
const LAST_CHANGE = 30;

export function parseDaySlotsTelemedicine({ date, availableHours }: OfferedDay): TelemedicineDaySlots {
  const day = date.split('/').reverse().join('-');
  return { date: day, slots: availableHours.map((hours) => readSlot(day, hours)) };
}

/** What ends before it begins goes on after midnight. */
function readSlot(day: string, hours: string): CallbackSlot {
  const [from = '', to = ''] = hours.split('-');
  const start = readInZone(`${day}T${from.trim().padStart(5, '0')}`);
  const end = readInZone(`${day}T${to.trim().padStart(5, '0')}`);
  return { start: toInstant(start), end: toInstant(isBefore(start, end) ? end : addDays(end, 1)) };
}

const toInstant = (date: Date) => new Date(date.getTime()).toISOString();

export const isSameSlot = (one: CallbackSlot | undefined, other: CallbackSlot | undefined): boolean =>
  one?.start === other?.start && one?.end === other?.end;

/** Whether a call-back can still be moved or cancelled. */
export const canModifyCallback = (start: string): boolean =>
  isBefore(new Date(), subMinutes(start, LAST_CHANGE));
