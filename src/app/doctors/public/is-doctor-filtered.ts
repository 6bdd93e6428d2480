import type { LocationSearchValue } from '@vylo/core/places/location-search-value';
import type { DoctorSearchForm } from './doctor-search';
import { getSpecialtyCodes } from './doctor-search-form';
import type { HealthProvider } from './health-provider';
import { getDoctorName } from './provider-labels';
import { getDoctorType, isDoctorBookable, isDoctorConnectable } from './provider-rules';

/** Whether a provider fails anything that a search form asks for. */
export function isDoctorFiltered(
  provider: HealthProvider,
  form: Partial<DoctorSearchForm> | null | undefined,
): boolean {
  const { name, location, speciality, bookable, connectable, medicalMessage } = form ?? {};
  const isMet = [
    !name || hasName(provider, name),
    !speciality || hasSpecialty(provider, getSpecialtyCodes(speciality)),
    !location || isWithin(provider, location),
    !bookable || isDoctorBookable(provider),
    !connectable || isDoctorConnectable(provider),
    !medicalMessage || takesMessages(provider),
  ];
  return isMet.includes(false);
}

const hasName = (provider: HealthProvider, name: string): boolean =>
  (getDoctorName(provider) || provider.organization.name).toLowerCase().includes(name.toLowerCase());

/** A practice has one by what kind of institution it is. Nothing is known of the others. */
function hasSpecialty(provider: HealthProvider, codes: string[]): boolean {
  const type = getDoctorType(provider);
  if (type === 'organization') return codes.includes(provider.organization.code ?? '');
  return type === null || Boolean(provider.practitioner?.specialtyCodes.some((code) => codes.includes(code)));
}

const takesMessages = (provider: HealthProvider): boolean =>
  getDoctorType(provider) !== 'doctor' && Boolean(provider.organization.medicalMessageEnabled);

const EARTH_RADIUS = 6_371_000;
const radians = (degrees: number): number => (degrees * Math.PI) / 180;

/** In a straight line over the earth. Who has no place is nowhere near. */
function isWithin({ location }: HealthProvider, { lat, lon, radius }: LocationSearchValue): boolean {
  if (!location) return false;
  const north = Math.sin(radians(location.latitude - lat) / 2) ** 2;
  const east = Math.sin(radians(location.longitude - lon) / 2) ** 2;
  const a = north + Math.cos(radians(lat)) * Math.cos(radians(location.latitude)) * east;
  return 2 * EARTH_RADIUS * Math.atan2(Math.sqrt(a), Math.sqrt(1 - a)) <= radius;
}
