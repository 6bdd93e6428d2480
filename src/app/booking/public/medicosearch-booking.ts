import type { DoctorBookingStatus } from './common-appointment';

/** An appointment with a doctor that was booked in the partner's widget. */
export interface MedicosearchBooking {
  /** Absent until the backend keeps it. */
  id?: string;
  bookingId: string;
  /** ISO 8601, UTC */
  startTime: string;
  treatment: string;
  doctorId: string;
  doctorPhone: string | null;
  doctorAddress: { name: string; street: string; zipCode: string; city: string };
  bookingStatus: DoctorBookingStatus | null;
}
