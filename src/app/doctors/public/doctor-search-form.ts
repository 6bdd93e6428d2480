import type { AbstractControl, ValidationErrors } from '@angular/forms';
import { isEqual } from '@vylo/core/store/is-equal';
import type { LocationSearchValue } from '@vylo/core/places/location-search-value';
import type { Translations } from '@vylo/core/texts/translations';
import {
  DOCTOR_SEARCH_PAGE_SIZE,
  type DoctorSearchForm,
  type DoctorSearchParams,
  type Specialty,
} from './doctor-search';

/** What a search form asks for, a chip for each. */
export interface ActiveFilter {
  key: keyof DoctorSearchForm;
  value: string;
  removable: boolean;
}

const GENERAL_MEDICINE = '0000';
/** General medicine is no speciality of its own: these two are meant. */
const GENERAL_PRACTITIONERS = ['1051', '1040'];

const asList = (speciality: DoctorSearchForm['speciality'] | undefined): Specialty[] =>
  speciality ? [speciality].flat() : [];

export const getSpecialtyCodes = (speciality: DoctorSearchForm['speciality'] | undefined): string[] =>
  asList(speciality).flatMap(({ code }) => (code === GENERAL_MEDICINE ? GENERAL_PRACTITIONERS : code));

const inKilometres = (metres: number): number => metres / 1000;

export const isSearchFormChanged = (form: DoctorSearchForm, preset: DoctorSearchForm): boolean =>
  !isEqual(form, preset);

/** For a form that is not to be sent as long as it asks for nothing. */
export const emptySearchFormValidator = ({ value }: AbstractControl): ValidationErrors | null =>
  Object.values(value as Partial<DoctorSearchForm>).some(Boolean) ? null : { empty: true };

export function mapSearchFormToSearchParams(form: DoctorSearchForm): DoctorSearchParams {
  const { name, location, speciality, bookable, connectable, medicalMessage } = form;
  return {
    page: 0,
    size: DOCTOR_SEARCH_PAGE_SIZE,
    name: name.trim() || null,
    ...(speciality && { specialties: getSpecialtyCodes(speciality) }),
    ...(location && {
      geolocation: {
        longitude: location.lon,
        latitude: location.lat,
        radius: inKilometres(location.radius),
      },
    }),
    appointmentsBookable: bookable,
    connectable,
    medicalMessageEnabled: medicalMessage,
  };
}

export function getActiveFilters(
  form: DoctorSearchForm,
  preset: DoctorSearchForm,
  texts: Translations,
): ActiveFilter[] {
  const { appointmentsBookable, connectable, medicalMessage } = texts.doctor.search.fields;
  const filters: [keyof DoctorSearchForm, string | null | false][] = [
    [
      'speciality',
      asList(form.speciality)
        .map(({ name }) => name)
        .join('; '),
    ],
    ['location', form.location && describePlace(form.location, texts)],
    ['bookable', form.bookable && appointmentsBookable],
    ['connectable', form.connectable && connectable],
    ['medicalMessage', form.medicalMessage && medicalMessage],
  ];
  return filters.flatMap(([key, value]) => (value ? { key, value, removable: !preset[key] } : []));
}

function describePlace({ isCurrentLocation, city, radius }: LocationSearchValue, texts: Translations) {
  const { currentLocation } = texts.common.components.locationSearch;
  const place = isCurrentLocation ? currentLocation : `${city.city}, ${city.zipcode}`;
  return `${place}, ${inKilometres(radius)} km`;
}
