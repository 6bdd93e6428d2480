export const SpotlightType = {
  STATIC_LOADING: 'STATIC_LOADING',
  TESTIMONIAL: 'TESTIMONIAL',
  TEXT: 'TEXT',
  IMAGE: 'IMAGE',
  IMAGE_TEXT: 'IMAGE_TEXT',
  IMAGE_SQUARE: 'IMAGE_SQUARE',
  ASSESSMENT_REMINDER: 'ASSESSMENT_REMINDER',
  TELMED_REMINDER: 'TELMED_REMINDER',
  DOCTOR_APPOINTMENT_REMINDER: 'DOCTOR_APPOINTMENT_REMINDER',
  DOCTOR_APPOINTMENT_GOSCHEDULE_REMINDER: 'DOCTOR_APPOINTMENT_GOSCHEDULE_REMINDER',
  GENERIC_APPOINTMENT_REMINDER: 'GENERIC_APPOINTMENT_REMINDER',
  APP_TOUR_REMINDER: 'APP_TOUR_REMINDER',
  TIME_FRAME_REMINDER: 'TIME_FRAME_REMINDER',
  PHARMACY_APPOINTMENT_REMINDER: 'PHARMACY_APPOINTMENT_REMINDER',
} as const;
export type SpotlightType = (typeof SpotlightType)[keyof typeof SpotlightType];

export const SpotlightColor = { PRIMARY: 'primary', SECONDARY: 'secondary', WHITE: 'white' } as const;

/** The server has names of its own for reminders. */
const reminderNames: ReadonlyMap<string, SpotlightType> = new Map([
  ['flu_vaccination_appointment_reminder', SpotlightType.PHARMACY_APPOINTMENT_REMINDER],
  ['doctor_appointment_reminder', SpotlightType.DOCTOR_APPOINTMENT_REMINDER],
  ['goschedule_appointment_reminder', SpotlightType.DOCTOR_APPOINTMENT_GOSCHEDULE_REMINDER],
  ['generic_appointment_reminder', SpotlightType.GENERIC_APPOINTMENT_REMINDER],
  ['assessment_reminder', SpotlightType.ASSESSMENT_REMINDER],
  ['telmed_booking_reminder', SpotlightType.TELMED_REMINDER],
  ['time_frame_reminder', SpotlightType.TIME_FRAME_REMINDER],
]);

export const getReminderSpotlightType = (name: string): SpotlightType | null =>
  reminderNames.get(name) ?? null;

export const isSpotlightType = (type: string | undefined): type is SpotlightType =>
  type !== undefined && Object.hasOwn(SpotlightType, type);
