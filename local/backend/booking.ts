import type { Account } from '../accounts.ts';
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
export const doctorAppointments = recordKind(
  'MEDICO_SEARCH_DOCTOR_APPOINTMENT',
  ({ id, dateTime }, account) => ({
    bookingId: `booking-${id}`,
    startTime: dateTime,
    treatment: say(CHECK_UP, account.profile.language),
    doctorId: 'regula-staempfli',
    doctorPhone: '+41445550112',
    doctorAddress: {
      name: 'Dr. med. Regula Stämpfli',
      street: 'Bahnhofstrasse 20',
      zipCode: '8001',
      city: 'Zürich',
    },
    bookingStatus: 'ACCEPTED',
  }),
);

export const goScheduleAppointments = recordKind(
  'GOSCHEDULE_SEARCH_DOCTOR_APPOINTMENT',
  ({ dateTime }, account) => ({
    ...patientOf(account),
    startDateTime: dateTime,
    treatmentId: 'first-talk',
    treatmentName: say(FIRST_TALK, account.profile.language),
    doctorId: 'marco-bianchi',
    doctorAddress: {
      name: 'Dr. med. Marco Bianchi',
      street: 'Via Nassa 12',
      zipCode: '6900',
      city: 'Lugano',
    },
    description: '',
  }),
);

/** Booked step by step, as the backend leads. */
export const genericAppointments = recordKind('GENERIC_APPOINTMENT', ({ dateTime }, account) => ({
  appointmentType: 'ONEDOC_DOCTOR',
  start: dateTime,
  name: 'Praxis am See',
  address: { street: 'Seestrasse 5', zipCode: '8002', city: 'Zürich' },
  serviceType: say(HEALTH_CHECK, account.profile.language),
  patient: patientOf(account),
}));

const patientOf = ({ email, profile }: Account) => ({
  firstName: profile.firstName ?? '',
  lastName: profile.lastName ?? '',
  birthdate: profile.birthdate ?? '',
  email,
  mobile: profile.phoneNumber ?? '',
});
