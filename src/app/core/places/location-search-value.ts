import type { City } from './cities.store';

/** A city, or the place where the phone is: that one has no id. */
export type SearchPlace = Omit<City, 'id'> & { id: number | null };

/** Where people search for practices and pharmacies. */
export interface LocationSearchValue {
  city: SearchPlace;
  lat: number;
  lon: number;
  isCurrentLocation: boolean;
  /** Metres. */
  radius: number;
}
