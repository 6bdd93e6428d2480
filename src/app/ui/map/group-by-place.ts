import type { MapMarker } from './map-pins';

export interface PlacedResult {
  id: string;
  location?: { latitude: number; longitude: number } | null;
}

/** All results at one place share a pin. */
export interface ResultPlace extends MapMarker {
  results: PlacedResult[];
}

/** In the order of the results. What has no place is on no map. */
export function groupByPlace(results: readonly PlacedResult[]): ResultPlace[] {
  const places = new Map<string, ResultPlace>();
  for (const result of results) {
    if (!result.location) continue;
    const { latitude: lat, longitude: lng } = result.location;
    const id = `${lat}-${lng}`;
    const place = places.get(id) ?? { id, coordinate: { lat, lng }, results: [] };
    place.results.push(result);
    places.set(id, place);
  }
  return [...places.values()];
}
