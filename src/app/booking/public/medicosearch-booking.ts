import type { DoctorBookingStatus } from './common-appointment';

/** An appointment with a doctor that was booked in the partner's widget. */
export interface MedicosearchBooking {
  id: string;
  bookingId: string;
  /** ISO 8601, UTC */
  startTime: string;
  treatment: string;
  doctorId: string;
  doctorPhone: string | null;
  doctorAddress: { name: string; street: string; zipCode: string; city: string };
  bookingStatus: DoctorBookingStatus | null;
}

/** Fresh from the widget: our backend does not know it yet. */
export type NewMedicosearchBooking = Omit<MedicosearchBooking, 'id'>;

/** A refused or past one is only taken off the list. */
export const AppointmentDeleteMode = { CANCEL: 'CANCEL', REMOVE: 'REMOVE' } as const;
export type AppointmentDeleteMode = (typeof AppointmentDeleteMode)[keyof typeof AppointmentDeleteMode];
