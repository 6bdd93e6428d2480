import { addHours } from 'date-fns';
import { environment } from '../../src/app/core/settings/environment.ts';
import type { SpotlightPayload } from '../../src/app/home/public/layout-config.ts';
import { getFullName } from '../../src/app/identity/public/person-names.ts';
import { hasTimeFrames } from '../../src/app/profile/public/insurance-product-rules.ts';
import { nameUnlessUser } from '../../src/app/profile/public/person.ts';
import type { Account } from '../accounts.ts';
import { doctorAppointments, genericAppointments, goScheduleAppointments } from './booking.ts';
import { pharmacyAppointments } from './pharmacy-appointments.ts';
import { assessments } from './symptomchecker.ts';
import { callBacks } from './telemedicine.ts';

interface Reminder {
  id: string;
  /** When it is over. */
  until: string;
  type: string;
  color: 'PRIMARY' | 'SECONDARY' | 'WHITE';
  payload: SpotlightPayload;
}

/** The cards on home for what is to come, the next first. */
export const remindersOf = (account: Account) =>
  [...appointments(account), ...calls(account), ...timeFrames(account)]
    .filter(({ until }) => new Date(until) > new Date())
    .sort((one, other) => one.until.localeCompare(other.until))
    .map(({ id, type, color, payload }) => ({
      id,
      hideable: false,
      frontside: { type, color },
      backside: null,
      payload,
    }));

const appointments = (account: Account): Reminder[] => [
  ...doctorAppointments
    .of(account)
    .filter(({ bookingStatus }) => bookingStatus === 'ACCEPTED')
    .map(({ id, startTime, treatment, doctorAddress }) =>
      toAppointment('doctor', 'PRIMARY', id, startTime, { treatment, doctorName: doctorAddress.name }),
    ),
  ...goScheduleAppointments
    .of(account)
    .map(({ id, startDateTime, treatmentName: treatment, doctorAddress, ...patient }) =>
      toAppointment('goschedule', 'PRIMARY', id, startDateTime, {
        treatment,
        doctorName: doctorAddress.name,
        patientName: patientName(account, patient),
      }),
    ),
  ...genericAppointments.of(account).map(({ id, start, serviceType: treatment, name: doctorName, patient }) =>
    toAppointment('generic', 'SECONDARY', id, start, {
      treatment,
      doctorName,
      patientName: patientName(account, patient),
    }),
  ),
  ...pharmacyAppointments
    .of(account)
    .map(({ id, startDateTime, service, address }) =>
      toAppointment('flu_vaccination', 'SECONDARY', id, startDateTime, { service, pharmacy: address.name }),
    ),
];

/** Only of somebody else. */
const patientName = (
  { profile }: Account,
  patient: { firstName: string; lastName: string; birthdate?: string },
): string | undefined =>
  nameUnlessUser(
    { name: getFullName(patient.firstName, patient.lastName), birthDate: patient.birthdate },
    { name: getFullName(profile.firstName, profile.lastName), birthDate: profile.birthdate },
  );

const toAppointment = (
  kind: string,
  color: Reminder['color'],
  id: string,
  startDateTime: string,
  payload: SpotlightPayload,
): Reminder => ({
  id,
  until: startDateTime,
  type: `${kind}_appointment_reminder`,
  color,
  payload: { appointmentId: id, startDateTime, ...payload },
});

const calls = (account: Account): Reminder[] =>
  callBacks.of(account).map(({ id, assistanceCaseThirdPerson: other, ...call }) => ({
    id,
    until: call.estimatedTimeFrameEnd,
    type: 'telmed_booking_reminder',
    color: 'PRIMARY',
    payload: {
      assistanceCaseId: id,
      assistanceCaseType: call.assistanceCaseType,
      patientName: other && patientName(account, { ...other, birthdate: other.dateOfBirth }),
      estimatedTimeframeStart: call.estimatedTimeFrameStart,
      estimatedTimeframeEnd: call.estimatedTimeFrameEnd,
    },
  }));

const timeFrames = (account: Account): Reminder[] =>
  assessments
    .of(account)
    .filter(() => hasTimeFrames(account.profile.basicInsurance))
    .filter(({ extensions }) => extensions?.timeFrameStatus === 'eligible')
    // For others the result offers no time frame.
    .filter(({ forOther }) => !forOther)
    // In an emergency nobody has to decide on a practice.
    .filter(({ decisionCode }) => /^doctor/i.test(decisionCode ?? ''))
    .map(({ id, createDate, symptomName }) => {
      const bookUntil = addHours(createDate, environment.tessanTimeFramePeriod).toISOString();
      return {
        id,
        until: bookUntil,
        type: 'time_frame_reminder',
        color: 'WHITE',
        payload: { assessmentId: id, bookUntil, symptomName },
      };
    });
