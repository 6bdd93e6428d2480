/*
 * Filters and sorts the fixed list of providers for a search. `findProviders` keeps those that
 * pass `meets`, orders them and cuts the list, while paging is left to the caller. Every criterion
 * that is set must be fulfilled, and one left out does not restrict.
 */
import type { DoctorSearchParams } from '../../src/app/doctors/public/doctor-search.ts';
import type { HealthProvider } from '../../src/app/doctors/public/health-provider.ts';
import { normalizeForSearch } from '../../src/app/core/texts/string-utils.ts';
import { distance } from './cities.ts';
import { PROVIDERS } from './providers.ts';

/**
 * Paging is taken out of the type because it applies to the result, after sorting and cutting.
 */
type Criteria = Partial<Omit<DoctorSearchParams, 'page' | 'size'>>;

/** More are not given away. */
const MAXIMUM = 100;

/** The nearest first, or by name. */
export function findProviders(
  criteria: Criteria,
  onlyDoctors: boolean,
): { found: readonly HealthProvider[]; total: number } {
  // With a place, the filter has already dropped providers without a location, so the sort does
  // not subtract Infinity from Infinity.
  const place = criteria.geolocation;
  const all = PROVIDERS.filter(
    (provider) => (!onlyDoctors || provider.practitioner) && meets(provider, criteria),
  ).sort((one, other) =>
    place
      ? distance(one.location, place) - distance(other.location, place)
      : nameOf(one).localeCompare(nameOf(other), 'de'),
  );
  // `total` is counted before the cut: 130 matches give 100 entries and a total of 130.
  return { found: all.slice(0, MAXIMUM), total: all.length };
}

const nameOf = ({ practitioner, organization }: HealthProvider) => practitioner?.name ?? organization.name;

function meets(provider: HealthProvider, criteria: Criteria): boolean {
  const { name, specialties, geolocation, appointmentsBookable, connectable, medicalMessageEnabled } =
    criteria;
  const { practitioner, organization, extensions } = provider;
  // Doctors and practices keep the same two abilities in different fields; this brings them under
  // common names.
  const offers = practitioner
    ? {
        booking: extensions?.appointmentBooking?.hpdEnabled,
        connection: extensions?.doctorConnect?.connectable,
      }
    : { booking: organization.appointmentsBookable, connection: organization.documentSharingEnabled };
  // An empty list of specialties matches nobody, unlike a missing one. Messages are a matter of
  // practices, so that filter excludes doctors.
  return (
    (!name || normalizeForSearch(nameOf(provider)).includes(normalizeForSearch(name.trim()))) &&
    (!specialties || specialties.some((code) => specialtiesOf(provider).includes(code))) &&
    (!geolocation || distance(provider.location, geolocation) <= geolocation.radius) &&
    (!appointmentsBookable || Boolean(offers.booking)) &&
    (!connectable || Boolean(offers.connection)) &&
    (!medicalMessageEnabled || (!practitioner && Boolean(organization.medicalMessageEnabled)))
  );
}

/** A practice has those of its doctors. */
const specialtiesOf = ({ id, practitioner }: HealthProvider): string[] =>
  practitioner?.specialtyCodes ??
  PROVIDERS.filter(({ organization }) => organization.id === id).flatMap(
    (doctor) => doctor.practitioner?.specialtyCodes ?? [],
  );
