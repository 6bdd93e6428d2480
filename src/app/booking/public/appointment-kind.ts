/** What kind of appointment a card shows. */
export const AppointmentKind = {
  TELEMEDICINE: 'TELEMEDICINE',
  PHARMACY_APPOINTMENT: 'PHARMACY_APPOINTMENT',
  DOCTOR: 'DOCTOR',
  GO_SCHEDULE: 'GO_SCHEDULE',
  GENERIC_APPOINTMENT: 'GENERIC_APPOINTMENT',
} as const;
export type AppointmentKind = (typeof AppointmentKind)[keyof typeof AppointmentKind];
