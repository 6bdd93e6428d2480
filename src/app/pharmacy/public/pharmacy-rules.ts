import { HealthServiceType } from '@vylo/booking/public/health-service-type';
import { pharmacyOpenStatus } from './opening-hours';
import type { BookableService, Pharmacy } from './pharmacy';
import type { PharmacySearchForm } from './pharmacy-search';
import { getTickedFilters, isSearchFormEmpty } from './pharmacy-search-form';
import type { PharmacyServiceFilter, PharmacyServiceGroup } from './pharmacy-service-catalogue';

type Services = readonly HealthServiceType[];

const SERVICES_OF_GROUPS: Readonly<Record<PharmacyServiceGroup, Services>> = {
  VACCINATIONS: [
    HealthServiceType.VACCINATION_FLU,
    HealthServiceType.VACCINATION_HEPATITIS,
    HealthServiceType.VACCINATION_TETANUS,
    HealthServiceType.VACCINATION_MEASLES,
    HealthServiceType.VACCINATION_MUMPS,
    HealthServiceType.VACCINATION_RUBELLA,
    HealthServiceType.VACCINATION_TBE,
    HealthServiceType.VACCINATION_COVID,
    HealthServiceType.VACCINATION_SHINGLES,
  ],
  CARDIOVASCULAR_CHECK: [
    HealthServiceType.BLOOD_PRESSURE,
    HealthServiceType.BLOOD_SUGAR,
    HealthServiceType.HEART_CHECK,
    HealthServiceType.CHOLESTEROL,
  ],
};

const isGroup = (filter: PharmacyServiceFilter): filter is PharmacyServiceGroup =>
  filter in SERVICES_OF_GROUPS;

/** Each of them is enough to meet the filter. */
export const getServicesOfFilter = (filter: PharmacyServiceFilter): Services =>
  isGroup(filter) ? SERVICES_OF_GROUPS[filter] : [filter];

export const categoryMatchesServices = (
  filter: PharmacyServiceFilter,
  services: Services | undefined,
): boolean => getServicesOfFilter(filter).some((service) => services?.includes(service));

/** Whether there are free slots soon, for any service or for one of these. */
export const hasAvailability = (bookable: BookableService[] | undefined, services?: Services): boolean =>
  bookable?.some(
    ({ service, hasAvailabilityWithinLimit }) =>
      hasAvailabilityWithinLimit && (!services || services.includes(service)),
  ) ?? false;

/** A search does not tell which slots are free. */
export const hasAllDetails = ({ oneDocId, bookableServices }: Pharmacy): boolean =>
  !oneDocId || bookableServices !== undefined;

/** Whether a pharmacy fails anything that a search asks for, but for the place. */
export function isPharmacyFilteredOut(
  pharmacy: Pharmacy,
  form: Partial<PharmacySearchForm> | null | undefined,
): boolean {
  if (!form || isSearchFormEmpty(form)) return false;
  const { name, hoursOfOperation, services, onlineBookable, onlineBookableServices } = pharmacy;
  const offered = form.onlineBookable ? onlineBookableServices : services;
  const isMet = [
    name.toLowerCase().includes((form.name ?? '').toLowerCase()),
    !form.openNow || pharmacyOpenStatus(hoursOfOperation ?? []).status === 'open',
    !form.onlineBookable || onlineBookable,
    // Who wants two vaccinations must not come for one.
    getTickedFilters(form).every((filter) => categoryMatchesServices(filter, offered)),
  ];
  return !isMet.every(Boolean);
}
