/** Appointments that the server leads through step by step, by who offers them. */
export const GenericBookingType = {
  ONEDOC_DOCTOR: 'ONEDOC_DOCTOR',
  ONEDOC_PHARMACY: 'ONEDOC_PHARMACY',
  GOSCHEDULE_DOCTOR: 'GOSCHEDULE_DOCTOR',
} as const;
export type GenericBookingType = (typeof GenericBookingType)[keyof typeof GenericBookingType];
