import type { HealthServiceType } from '@vylo/booking/public/health-service-type';
import { readInZone } from '@vylo/core/dates/read-date';
import { addHours, isAfter } from 'date-fns';

export interface PharmacyAppointment {
  id: string;
  /** Only "OPEN" ones can be cancelled. */
  status: string;
  comment: string | null;
  /** ISO 8601 */
  startDateTime: string;
  endDateTime: string;
  service: HealthServiceType;
  /** Appointments know pharmacies by ids of their own: no search finds them by this one. */
  locationId: string;
  address: { name: string; street: string; zipCode: string; city: string };
}

export interface PharmacyTimeslot {
  /** ISO 8601 */
  startDateTime: string;
}

/** The free slots of a pharmacy by day, yyyy-MM-dd. A day may have none, or the same one twice. */
export type PharmacyAvailabilities = Record<string, PharmacyTimeslot[]>;

const HOURS_AHEAD = 24;

/** The pharmacy wants to know in time. Ask again whenever it matters: the time goes by. */
export const canModifyAppointment = ({ startDateTime }: PharmacyAppointment): boolean =>
  isAfter(readInZone(startDateTime), addHours(new Date(), HOURS_AHEAD));

export const isAt = (appointment: PharmacyAppointment | undefined, time: string | null): boolean =>
  appointment !== undefined &&
  time !== null &&
  readInZone(appointment.startDateTime).getTime() === readInZone(time).getTime();
