import { TZDate } from '@date-fns/tz';
import { addDays, isWeekend } from 'date-fns';
import type { Account } from '../accounts.ts';
import { keptFor } from '../kept.ts';
import { recordsOf } from './records.ts';

const ZONE = 'Europe/Zurich';
const DAYS_AHEAD = 180;
const TIMES = ['08:00', '08:30', '10:15', '11:30', '14:00', '16:45'];
/** Somebody else is always quicker at these times: as soon as the slot is chosen, or only when it is booked. */
const QUICKER = { chosen: '11:30', booked: '16:45' };
/** Everybody else has time tomorrow. */
const DAYS_TO_WAIT: Record<string, number> = { 'apotheke-seefeld': 36, 'doctor-8005-1': 45 };

export const isFreeWithin = (days: number, providerId: string): boolean =>
  (DAYS_TO_WAIT[providerId] ?? 1) <= days;

const lostSlotsOf = keptFor(() => new Set<string>());

/**
 * When a doctor or pharmacy is free, the earliest first, as the clock there shows it:
 * "2026-04-07T08:00:00.000+02:00". Where the person has an appointment already nothing is offered.
 */
export function freeSlots(account: Account, providerId: string, from = new Date()): string[] {
  const start = addDays(TZDate.tz(ZONE), DAYS_TO_WAIT[providerId] ?? 1);
  const booked = new Set(recordsOf(account).map(({ dateTime }) => dateTime));
  return Array.from({ length: DAYS_AHEAD }, (_, index) => addDays(start, index))
    .filter((day) => !isWeekend(day))
    .flatMap((day) => TIMES.map((time) => at(day, time)))
    .filter(
      (slot) =>
        new Date(slot) >= from &&
        !booked.has(toInstant(slot)) &&
        !lostSlotsOf(account).has(`${providerId} ${slot}`),
    );
}

/** The free ones of a month, or of the next one that has any. */
export function slotsOfMonth(account: Account, providerId: string, start: string): string[] {
  const all = freeSlots(account, providerId, new Date(start));
  return all.filter((slot) => slot.slice(0, 7) === all[0]?.slice(0, 7));
}

/** Nobody else gets it, whether or not our own backend hears of the appointment. */
export const takeSlot = (account: Account, providerId: string, slot: string) =>
  lostSlotsOf(account).add(`${providerId} ${slot}`);

export function isStillFree(
  account: Account,
  providerId: string,
  slot: string,
  step: keyof typeof QUICKER,
): boolean {
  if (slot.slice(11, 16) === QUICKER[step]) takeSlot(account, providerId, slot);
  return freeSlots(account, providerId).includes(slot);
}

/** As records keep it. */
export const toInstant = (slot: string) => new Date(slot).toISOString();

function at(day: Date, time: string): string {
  const [hours, minutes] = time.split(':').map(Number);
  return new TZDate(
    day.getFullYear(),
    day.getMonth(),
    day.getDate(),
    hours ?? 0,
    minutes ?? 0,
    ZONE,
  ).toISOString();
}
