import { differenceInHours } from 'date-fns';
import type { HealthServiceType } from './health-service-type';
import type { GenericBookingType } from './generic-booking-type';

/** An appointment that was booked step by step, as the server led. */
export interface GenericAppointment {
  id: string;
  /** Who offers it. */
  appointmentType: GenericBookingType;
  /** ISO 8601 */
  start: string;
  /** Of the practice or pharmacy. */
  name: string;
  address: { street: string; zipCode: string; city: string };
  /** What was booked, in words. */
  serviceType: string;
  doctorId?: string;
  /** Who runs the booking service. */
  providerName?: string;
  patient: {
    firstName: string;
    lastName: string;
    birthdate?: string;
    email?: string;
    mobile?: string;
    gender?: 'm' | 'f';
  };
  description?: string;
  /** What to bear in mind when going there. */
  attendanceHint?: string;
  video?: boolean;
  /** By phone. */
  remote?: boolean;
  /** Where the video consultation is. */
  patientUrl?: string;
  /** Absent: until the last moment. */
  cancellationDeadlineInHours?: number;
  hasUpdateFlow?: boolean;
  /** The health service, when a pharmacy gives it. */
  providedService?: HealthServiceType;
  prescriptionId?: string;
  pharmacyId?: { hpdId: string };
}

/** Whole hours count; what is left over does not. */
export const canCancelAppointment = (
  { start, cancellationDeadlineInHours = 0 }: GenericAppointment,
  now: Date,
): boolean => new Date(start) > now && differenceInHours(start, now) >= cancellationDeadlineInHours;
