import type { LocationSearchValue } from '@vylo/core/places/location-search-value';
import { type PharmacyServiceFilter, pharmacyServiceCategories } from './pharmacy-service-catalogue';

/** Where the phone is, and how far around it to look. */
export type PhoneLocation = Omit<LocationSearchValue, 'city'>;

export interface PharmacySearchForm {
  name: string;
  location: LocationSearchValue | null;
  openNow: boolean;
  /** Only who can be booked online for the ticked services. */
  onlineBookable: true | null;
  /** By the keys of the categories. */
  services: Record<string, boolean>;
}

export const defaultPharmacySearchForm: PharmacySearchForm = {
  name: '',
  location: null,
  openNow: false,
  onlineBookable: null,
  services: Object.fromEntries(pharmacyServiceCategories.map(({ key }) => [key, false])),
};

/** What a search form does not show. */
export interface PharmacySearchFilterOptions {
  hideName?: boolean;
  hideLocation?: boolean;
  hideOpenNow?: boolean;
  hideServices?: boolean;
}

export const PharmacyDeliveryType = { CLICK_AND_COLLECT: 'clickAndCollect' } as const;
export type PharmacyDeliveryType = (typeof PharmacyDeliveryType)[keyof typeof PharmacyDeliveryType];

/** What a search sends. */
export interface PharmacySearchParams {
  /** From 0. */
  page: number;
  size: number;
  name: string;
  /** An instant. */
  openOn: string | null;
  onlineBookable: true | null;
  /** The radius in kilometres. */
  geolocation?: { longitude: number; latitude: number; radius: number };
  serviceFilters: PharmacyServiceFilter[];
  deliveryTypes?: PharmacyDeliveryType[];
}
