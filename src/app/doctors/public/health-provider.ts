import type { GenericBookingType } from '@vylo/booking/public/generic-booking-type';

export const HealthProviderType = {
  /** A doctor at a practice. */
  ZR_PRACTITIONER: 'ZR_PRACTITIONER',
  ZR_ORGANIZATION: 'ZR_ORGANIZATION',
  UNKNOWN: 'UNKNOWN',
} as const;
export type HealthProviderType = (typeof HealthProviderType)[keyof typeof HealthProviderType];

export const DoctorConnectionState = {
  PROCESSING: 'PROCESSING',
  CONNECTED: 'CONNECTED',
  REJECTED: 'REJECTED',
  DISCONNECTED: 'DISCONNECTED',
} as const;
export type DoctorConnectionState = (typeof DoctorConnectionState)[keyof typeof DoctorConnectionState];

export const DoctorConnectionType = {
  /** With the doctor alone. */
  DOCTOR: 'DOCTOR',
  /** With the whole practice. */
  ORGANIZATION: 'ORGANIZATION',
} as const;
export type DoctorConnectionType = (typeof DoctorConnectionType)[keyof typeof DoctorConnectionType];

/** What a provider takes part in at the partner care network. */
export const OndalinkProductType = {
  Full: 'ONLK_FULL',
  Quadrix: 'QUADRIX_INSTITUTION',
  Eprescription: 'ZR_PRESCRIPTION_TRANSFER',
} as const;
export type OndalinkProductType = (typeof OndalinkProductType)[keyof typeof OndalinkProductType];

export interface ProviderAddress {
  street?: string | null;
  postalCode?: string | null;
  city?: string | null;
}

export interface Practitioner {
  name: string;
  specialtyCodes: string[];
  /** Absent: yes. */
  active?: boolean | null;
  /** In the register of those who may bill the insurers. */
  zsrId?: string | null;
  phone?: string | null;
}

export interface Organization {
  /** Of the practice's own record. */
  id: string;
  name: string;
  /** What kind of institution it is. */
  code?: string | null;
  address?: ProviderAddress | null;
  phone?: string | null;
  /** Absent: yes. */
  active?: boolean | null;
  zsrId?: string | null;
  appointmentsBookable?: boolean;
  /** Whether doctors of the practice share documents: the icon on its card. */
  documentSharingEnabled?: boolean;
  /** Whether the practice does so as a whole: the entry on its page. */
  documentSharingEnabledForPractice?: boolean;
  medicalMessageEnabled?: boolean;
  /** The user has activated messages with the practice. */
  medicalMessageActive?: boolean;
}

export interface DoctorConnection {
  status: DoctorConnectionState;
  connectionType: DoctorConnectionType;
}

export interface DoctorConnect {
  connectable?: boolean;
  /** Through which record a connection runs: the provider's own, or that of the practice. */
  connectId?: string;
  /** Absent: the user has never asked. */
  connection?: DoctorConnection | null;
  ondalinkProductTypes?: OndalinkProductType[];
}

export interface AppointmentBooking {
  /** Booking is offered for this doctor; whether a channel is there is another matter. */
  hpdEnabled?: boolean;
  medicosearch?: {
    practicePermanentId?: string | null;
    doctorPermanentId?: string | null;
    newPatientAllowed?: boolean;
  } | null;
  /** Descriptions by language. */
  goScheduleDoctor?: { id?: string | null; descriptions?: Partial<Record<string, string>> } | null;
}

/** A doctor, a practice or another institution as the backend returns it. */
export interface HealthProvider {
  id: string;
  type: HealthProviderType;
  /** The user keeps it among the bookmarks. */
  favorite?: boolean;
  location?: { latitude: number; longitude: number } | null;
  practitioner?: Practitioner;
  /** For a doctor: the practice. */
  organization: Organization;
  extensions?: {
    doctorConnect?: DoctorConnect;
    appointmentBooking?: AppointmentBooking;
    genericBookingTypes?: GenericBookingType[];
    receivingDocuments?: { receivingDocumentsEnabled?: boolean };
  };
}
