import { say } from '../texts.ts';
import { recordKind } from './records.ts';

const CHECK_UP = { de: 'Kontrolle', fr: 'Contrôle', it: 'Controllo', en: 'Check-up' };
const FIRST_TALK = { de: 'Erstgespräch', fr: 'Premier entretien', it: 'Primo colloquio', en: 'First talk' };
const HEALTH_CHECK = {
  de: 'Gesundheitscheck',
  fr: 'Bilan de santé',
  it: 'Controllo della salute',
  en: 'Health check',
};

/** Booked through the Medicosearch widget. */
export const doctorAppointments = recordKind('MEDICO_SEARCH_DOCTOR_APPOINTMENT', ({ dateTime }, account) => ({
  startTime: dateTime,
  treatment: say(CHECK_UP, account.profile.language),
  doctorAddress: { name: 'Dr. med. Regula Stämpfli' },
  bookingStatus: 'ACCEPTED',
}));

export const goScheduleAppointments = recordKind(
  'GOSCHEDULE_SEARCH_DOCTOR_APPOINTMENT',
  ({ dateTime }, account) => ({
    startDateTime: dateTime,
    treatmentName: say(FIRST_TALK, account.profile.language),
    doctorAddress: { name: 'Dr. med. Marco Bianchi' },
  }),
);

/** Booked step by step, as the backend asks. */
export const genericAppointments = recordKind('GENERIC_APPOINTMENT', ({ dateTime }, account) => ({
  start: dateTime,
  serviceType: say(HEALTH_CHECK, account.profile.language),
  name: 'Praxis am See',
  video: false,
  remote: false,
}));
