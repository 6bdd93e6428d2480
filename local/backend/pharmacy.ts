/*
 * Describes how appointments and prescriptions are filled for an account: recordKind hands each
 * builder a dateTime, from which the other times follow, and prescriptions also take the patient
 * from the profile.
 */
import { addMinutes } from 'date-fns';
import { recordKind } from './records.ts';

export const pharmacyAppointments = recordKind('PHARMACY_APPOINTMENT', ({ dateTime }) => ({
  status: 'OPEN',
  comment: null,
  startDateTime: dateTime,
  endDateTime: addMinutes(dateTime, 15).toISOString(),
  service: 'VACCINATION_FLU',
  locationId: 'apotheke-zum-baeren',
  address: { name: 'Apotheke zum Bären', street: 'Marktgasse 3', zipCode: '3011', city: 'Bern' },
}));

/**
 * A birthdate of null becomes undefined, so that JSON leaves the field out.
 */
export const prescriptions = recordKind('PRESCRIPTION', ({ dateTime }, { profile }) => ({
  status: 'active',
  issueDateTime: dateTime,
  medications: [
    {
      name: 'Ibuprofen 400 mg',
      atcCode: 'M01AE01',
      posology: {
        timing: [
          { event: '08:00', dose: '1' },
          { event: '20:00', dose: '1' },
        ],
      },
    },
  ],
  doctor: {
    name: 'Dr. med. Nora Huber',
    specialty: '1051',
    address: { street: 'Steinengraben 5', postalCode: '4051', city: 'Basel' },
    telephone: '+41615550144',
  },
  patient: {
    name: [profile.firstName, profile.lastName].join(' '),
    birthDate: profile.birthdate ?? undefined,
  },
}));
