import type { AbstractControl, ValidationErrors } from '@angular/forms';
import type { LocationSearchValue } from '@vylo/core/places/location-search-value';
import { isEqual } from '@vylo/core/store/is-equal';
import { textAt } from '@vylo/core/texts/texts';
import type { Translations } from '@vylo/core/texts/translations';
import {
  type PharmacySearchForm,
  type PharmacySearchParams,
  type PhoneLocation,
  defaultPharmacySearchForm,
} from './pharmacy-search';
import {
  type PharmacyServiceCategory,
  type PharmacyServiceFilter,
  PharmacyServiceGroup,
  pharmacyServiceCategories,
} from './pharmacy-service-catalogue';

/** What a search asks for, a chip for each. */
export interface PharmacyFilterChip {
  /** "location", "openNow" or "services." and the key of a category. */
  key: string;
  value: string;
  removable: boolean;
}

type Form = Partial<PharmacySearchForm>;

const inKilometres = (metres: number): number => metres / 1000;

const getTickedCategories = ({ services }: Form): PharmacyServiceCategory[] =>
  pharmacyServiceCategories.filter(({ key }) => services?.[key]);

export const getTickedFilters = (form: Form): PharmacyServiceFilter[] =>
  getTickedCategories(form).map(({ value }) => value);

/** Whether a form asks for nothing. */
export const isSearchFormEmpty = (form: Form): boolean =>
  !form.name &&
  !form.location &&
  !form.openNow &&
  !form.onlineBookable &&
  getTickedFilters(form).length === 0;

/** For a form that is not to be sent as long as it asks for nothing. */
export const pharmacySearchFormNotEmptyValidator = ({ value }: AbstractControl): ValidationErrors | null =>
  isSearchFormEmpty(value as Form) ? { empty: true } : null;

export const pharmacySearchFormDiffers = (form: PharmacySearchForm, preset: PharmacySearchForm): boolean =>
  !isEqual(form, preset);

/** The form that a screen begins with. */
export const toCompleteSearchForm = (preset: Form = {}): PharmacySearchForm => ({
  ...defaultPharmacySearchForm,
  ...preset,
  services: { ...defaultPharmacySearchForm.services, ...preset.services },
});

/** From addresses such as "/my-pharmacies/search?name=Bären&filter=allergyCheck". */
export const searchFormFromQueryParams = ({
  name = '',
  filter = [],
}: {
  name?: string;
  filter?: string | string[];
}): Pick<PharmacySearchForm, 'name' | 'services'> => ({
  name,
  services: Object.fromEntries([filter].flat().map((key) => [key, true])),
});

/** `near`: in place of what the form says. */
export function toPharmacySearchParams(
  form: PharmacySearchForm,
  near: PhoneLocation | null = form.location,
): PharmacySearchParams {
  const { name, openNow, onlineBookable } = form;
  return {
    page: 0,
    // Not all of them have a free slot.
    size: onlineBookable ? 50 : 25,
    name: name.trim(),
    openOn: openNow ? new Date().toISOString() : null,
    onlineBookable: onlineBookable || null,
    ...(near && {
      geolocation: {
        longitude: near.lon,
        latitude: near.lat,
        radius: inKilometres(near.radius),
      },
    }),
    serviceFilters: getTickedFilters(form),
  };
}

export const getServiceLabel = (filter: PharmacyServiceFilter, texts: Translations): string => {
  const place = filter in PharmacyServiceGroup ? `group.${filter}` : filter;
  return textAt(texts, `pharmacy.services.${place}.title`) ?? '';
};

export function activePharmacyFilterChips(
  form: PharmacySearchForm,
  preset: PharmacySearchForm,
  texts: Translations,
): PharmacyFilterChip[] {
  const { location, openNow } = form;
  return [
    ...(location
      ? [{ key: 'location', value: describePlace(location, texts), removable: !preset.location }]
      : []),
    ...(openNow
      ? [{ key: 'openNow', value: texts.pharmacy.search.fields.openNow, removable: !preset.openNow }]
      : []),
    ...getTickedCategories(form).map(({ key, value }) => ({
      key: `services.${key}`,
      value: getServiceLabel(value, texts),
      removable: !preset.services[key],
    })),
  ];
}

/** What a form is without the criterion of a chip. */
export function withoutFilter(form: PharmacySearchForm, key: string): PharmacySearchForm {
  const [, service] = key.split('services.');
  if (service) return { ...form, services: { ...form.services, [service]: false } };
  return key === 'location' ? { ...form, location: null } : { ...form, openNow: false };
}

function describePlace(
  { isCurrentLocation, city, radius }: LocationSearchValue,
  texts: Translations,
): string {
  const { currentLocation } = texts.common.components.locationSearch;
  const place = isCurrentLocation ? currentLocation : `${city.city}, ${city.zipcode}`;
  return `${place}, ${inKilometres(radius)} km`;
}
