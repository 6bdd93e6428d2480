import { differenceInHours } from 'date-fns';
import type { Failure } from '@vylo/core/request/failure';
import type { Language } from '@vylo/core/texts/language';

/** An appointment with a doctor whose practice takes part in goSchedule. */
export interface GoscheduleAppointment {
  id: string;
  doctorId: string;
  treatmentId: string;
  treatmentName: string;
  /** ISO 8601 */
  startDateTime: string;
  doctorAddress: { name: string; street: string; zipCode: string; city: string };
  /** Why the person wants to see the doctor. */
  description: string;
  firstName: string;
  lastName: string;
  birthdate: string;
  email: string;
  mobile: string;
}

/** Only while more than 24 whole hours are left; what is left over does not count. */
export const canCancelGoscheduleAppointment = (
  { startDateTime }: Pick<GoscheduleAppointment, 'startDateTime'>,
  now: Date,
): boolean => differenceInHours(startDateTime, now) > 24;

export interface GoscheduleTreatment {
  id: string;
  heading: string;
  subHeading: string;
}

export interface GoscheduleTimeslot {
  /** ISO 8601. It begins with the day as the practice sees it; no time zone may move that. */
  slotDateTime: string;
}

/** Names and birth date: null when the user comes in person. */
export interface GoscheduleBookingRequest {
  id: null;
  language: Language;
  doctorId: string;
  startDateTime: string;
  treatmentId: string;
  firstName: string | null;
  lastName: string | null;
  birthdate: string | null;
  description: string;
  /** Whether the person was at one of the group's practices before. A text, not a flag. */
  existingClient: 'true' | 'false';
}

/**
 * Why a booking did not work: somebody else was quicker, the practice's service refuses it, or no answer came,
 * and the appointment may be booked all the same.
 */
export type GoscheduleBookingFailure = Failure | 'slotGone';

/** What the user has typed so far. */
export interface GoscheduleBookFormValues {
  appointmentForThirdPerson: boolean;
  firstName: string;
  lastName: string;
  birthdate: string;
  comment: string;
  goschedulePatient: 'true' | 'false' | null;
}
