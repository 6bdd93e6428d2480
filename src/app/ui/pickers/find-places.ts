import type { SearchPlace } from '@vylo/core/places/location-search-value';
import { normalizeForSearch } from '@vylo/core/texts/string-utils';

const MOST_PLACES = 20;

/** The first places whose name or post code, or both as they are shown, begin with the text. None without a text. */
export function findPlaces(searchText: string, places: readonly SearchPlace[]): readonly SearchPlace[] {
  const found: SearchPlace[] = [];
  if (!searchText) return found;
  const wanted = normalizeForSearch(searchText);
  for (const place of places) {
    const isWanted =
      place.zipcode.startsWith(wanted) || `${place.cityNormalized}, ${place.zipcode}`.startsWith(wanted);
    if (isWanted) found.push(place);
    if (found.length === MOST_PLACES) break;
  }
  return found;
}
