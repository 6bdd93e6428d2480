/*
 * Turns the sample practices into one flat list of providers, each practice followed by its
 * doctors. To those written by hand comes one generated practice for every entry in CITIES.
 * Connections run through the id of either a practice or a doctor, and the map connects tells
 * under the same id how a request is answered. All of it is computed once on loading.
 */
import specialities from '../../src/app/doctors/public/specialities/texts.json' with { type: 'json' };
import type {
  AppointmentBooking,
  DoctorConnect,
  HealthProvider,
  Organization,
} from '../../src/app/doctors/public/health-provider.ts';
import { CITIES } from './cities.ts';
import { type Connects, type DoctorSample, PRACTICES, type PracticeSample } from './provider-samples.ts';

/** Two doctors and their practice in every city, so that there is enough to search, filter, page and map. */
const LAST_NAMES = ['Müller', 'Favre', 'Rossi', 'Baumann', 'Rochat', 'Bernasconi', 'Schmid', 'Moser', 'Kunz'];
const FIRST_NAMES = ['Laura', 'Simon', 'Chiara', 'David', 'Julie', 'Matteo', 'Sandra', 'Reto'];
/**
 * Taken from the texts, so that each code has one to show.
 */
const SPECIALTIES = Object.keys(specialities.doctor.search.specialty).filter((code) => code !== '0000');
/**
 * Starts again at the end of the list: index 10 of 9 entries gives the second.
 */
const pick = (list: string[], index: number): string => list[index % list.length] ?? '';

const everywhere = CITIES.map(({ city, zipcode }, index): PracticeSample => {
  // The two doctors of a city share a last name, since 2 and 3 both halve to 1: Chiara Favre and
  // David Favre. With 8 first and 9 last names, a full name comes back after 72 doctors.
  const nameOf = (number: number) =>
    `Dr. med. ${pick(FIRST_NAMES, number)} ${pick(LAST_NAMES, Math.floor(number / 2))}`;
  // The different divisors mix the cases: index 6 shares documents and offers booking but takes no
  // messages, index 4 takes messages and offers booking but shares nothing. An empty object for
  // connects means yes with the usual behaviour, undefined means no.
  return {
    id: `praxis-${zipcode}`,
    name: `Praxis ${city}`,
    street: `Bahnhofplatz ${(index % 9) + 1}`,
    zipcode,
    connects: index % 3 === 0 ? {} : undefined,
    takesMessages: index % 4 === 0,
    doctors: [
      {
        id: `doctor-${zipcode}-1`,
        name: nameOf(2 * index),
        specialties: ['1051'],
        booking: index % 2 === 0 ? ['ONEDOC'] : undefined,
      },
      { id: `doctor-${zipcode}-2`, name: nameOf(2 * index + 1), specialties: [pick(SPECIALTIES, index)] },
    ],
  };
});
const practices = [...PRACTICES, ...everywhere];

/** How a provider answers whom asks for a connection, by the id that the connection runs through. */
export const connects = new Map<string, Connects>(
  practices.flatMap((practice) =>
    [practice, ...practice.doctors].flatMap(({ id, connects }) => (connects ? [[id, connects]] : [])),
  ),
);

/** As strangers see them: what belongs to a user is added to the answer. */
export const PROVIDERS: readonly HealthProvider[] = practices.flatMap((practice) => [
  toPractice(practice),
  ...practice.doctors.map((doctor) => toDoctor(doctor, practice)),
]);

function toPractice(practice: PracticeSample): HealthProvider {
  return {
    id: practice.id,
    type: practice.isOfUnknownType ? 'UNKNOWN' : 'ZR_ORGANIZATION',
    organization: toOrganization(practice),
    location: locationOf(practice),
    extensions: {
      doctorConnect: toConnect(practice.id, practice.connects),
      receivingDocuments: receiving(practice.connects),
    },
  };
}

function toDoctor(doctor: DoctorSample, practice: PracticeSample): HealthProvider {
  const { id, name, specialties, booking, isGone } = doctor;
  // If the practice shares as a whole, its doctors are connected through its id, and what a doctor
  // has of their own is ignored. Otherwise the doctor's id counts. It has to be a key that the map
  // connects knows, or the answer to a request would not be found.
  const connectId = practice.connects ? practice.id : id;
  const connects = practice.connects ?? doctor.connects;
  return {
    id,
    type: 'ZR_PRACTITIONER',
    practitioner: {
      name,
      specialtyCodes: specialties,
      active: !isGone,
      zsrId: `zsr-${id}`,
    },
    organization: toOrganization(practice),
    location: locationOf(practice),
    extensions: {
      doctorConnect: toConnect(connectId, connects),
      receivingDocuments: receiving(connects),
      appointmentBooking: toBooking(doctor),
      genericBookingTypes: booking?.includes('ONEDOC') ? ['ONEDOC_DOCTOR'] : undefined,
    },
  };
}

function toOrganization(practice: PracticeSample): Organization {
  // Without a street there is no address at all, as for mobile-praxis. One doctor with a booking
  // channel makes the practice bookable; an empty list does not. Likewise one connected doctor
  // enables document sharing, but not for the practice: aerztehaus-bern has the first without the
  // second.
  const { id, name, street, zipcode, code = '264358009', isGone, takesMessages, doctors } = practice;
  const city = CITIES.find((each) => each.zipcode === zipcode)?.city;
  return {
    id,
    name,
    code,
    active: !isGone,
    address: street ? { street, postalCode: zipcode, city } : undefined,
    phone: '+41445550100',
    appointmentsBookable: doctors.some(({ booking }) => booking?.length),
    documentSharingEnabled: [practice, ...doctors].some(({ connects }) => connects),
    documentSharingEnabledForPractice: Boolean(practice.connects),
    medicalMessageEnabled: Boolean(takesMessages),
  };
}

/** Practices of one city lie a few streets apart. */
function locationOf({ id, zipcode }: PracticeSample): HealthProvider['location'] {
  const city = CITIES.find((each) => each.zipcode === zipcode);
  // Derived from the id, so it stays the same on each start: praxis-am-see has 13 characters, 13 %
  // 7 is 6, which gives 0.003 degrees. Doctors lie exactly where their practice does.
  const shift = (id.length % 7) / 2000;
  return city && { latitude: city.latitude + shift, longitude: city.longitude - shift };
}

/**
 * The id is given even when no connection is possible, so readers have to look at connectable.
 */
function toConnect(connectId: string, connects: Connects | undefined): DoctorConnect {
  const product = connects?.onlyQuadrix ? 'QUADRIX_INSTITUTION' : 'ONLK_FULL';
  return { connectable: Boolean(connects), connectId, ondalinkProductTypes: connects ? [product] : [] };
}

/**
 * An empty object is enough for true, whereas undefined or onlySends gives false.
 */
function receiving(connects: Connects | undefined) {
  return { receivingDocumentsEnabled: Boolean(connects && !connects.onlySends) };
}

function toBooking({ id, booking, takesNoNewPatients }: DoctorSample): AppointmentBooking {
  return {
    hpdEnabled: booking !== undefined,
    medicosearch: booking?.includes('MEDICOSEARCH')
      ? {
          practicePermanentId: `practice-of-${id}`,
          doctorPermanentId: id,
          newPatientAllowed: !takesNoNewPatients,
        }
      : undefined,
    goScheduleDoctor: booking?.includes('GOSCHEDULE')
      ? {
          id,
          descriptions: {
            de: 'Bitte bringen Sie Ihre Versichertenkarte mit.',
            it: 'Porti con sé la tessera d’assicurazione.',
          },
        }
      : undefined,
  };
}
