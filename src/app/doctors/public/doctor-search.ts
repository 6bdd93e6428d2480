import type { PagedResult } from '@vylo/core/request/page';
import type { LocationSearchValue } from '@vylo/core/places/location-search-value';
import type { HealthProvider } from './health-provider';

export const DoctorSearchType = {
  DOCTOR: 'DOCTOR',
  /** Doctors and practices. */
  ORGANIZATION: 'ORGANIZATION',
} as const;
export type DoctorSearchType = (typeof DoctorSearchType)[keyof typeof DoctorSearchType];

export const DOCTOR_SEARCH_PAGE_SIZE = 25;

/** A speciality that can be searched for. */
export interface Specialty {
  code: string;
  name: string;
  /** The highest comes first. */
  priority: number;
}

export interface DoctorSearchForm {
  name: string;
  location: LocationSearchValue | null;
  speciality: Specialty | Specialty[] | null;
  /** Only who can be booked online. */
  bookable: boolean;
  /** Only who shares documents. */
  connectable: boolean;
  /** Only practices that take medical messages. */
  medicalMessage: boolean;
}

export const DEFAULT_DOCTOR_SEARCH_FORM: DoctorSearchForm = {
  name: '',
  location: null,
  speciality: null,
  bookable: false,
  connectable: false,
  medicalMessage: false,
};

/** What a search form does not show. */
export interface DoctorSearchFilterOptions {
  hideName?: boolean;
  hideSpeciality?: boolean;
  hideLocation?: boolean;
  hideBookableFilters?: boolean;
  hideSharingFilters?: boolean;
  hideMessageFilters?: boolean;
}

/** What a search sends. */
export interface DoctorSearchParams {
  /** From 0. */
  page: number;
  size: number;
  name: string | null;
  specialties?: string[];
  /** The radius in kilometres. */
  geolocation?: { longitude: number; latitude: number; radius: number };
  appointmentsBookable: boolean;
  connectable: boolean;
  medicalMessageEnabled: boolean;
}

export interface DoctorSearchResponse extends PagedResult {
  content: HealthProvider[];
}
