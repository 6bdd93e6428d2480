import type { AppointmentKind } from './appointment-kind';

/** What became of a request for an appointment. */
export const DoctorBookingStatus = {
  PENDING: 'PENDING',
  ACCEPTED: 'ACCEPTED',
  REJECTED: 'REJECTED',
} as const;
export type DoctorBookingStatus = (typeof DoctorBookingStatus)[keyof typeof DoctorBookingStatus];

export interface AppointmentAddress {
  name?: string | null;
  street?: string | null;
  zipCode?: string | null;
  city?: string | null;
}

/** An appointment as the cards show it, wherever it was booked. */
export interface CommonAppointment {
  id: string | null;
  type: AppointmentKind;
  startDatetime: string;
  endDatetime: string | null;
  address: AppointmentAddress | null;
  phone: string | null;
  payload: {
    treatment: string | null;
    bookingStatus?: DoctorBookingStatus | null;
    bookingId?: string | null;
    doctorId?: string | null;
    pharmacyId?: string;
  } | null;
}

export function addressInOneLine(address: AppointmentAddress | null | undefined): string {
  const start = [address?.street, address?.zipCode].filter(Boolean).join(', ');
  return [start, address?.city].filter(Boolean).join(' ');
}
