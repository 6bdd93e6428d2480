export interface Coordinate {
  lat: number;
  lng: number;
}

export interface Camera {
  center: Coordinate;
  zoom: number;
}

/** Pixels: what a map on a phone shows of the world without being covered, and a tile of the world at zoom 0. */
const WIDTH = 323;
const HEIGHT = 321;
const TILE = 256;
const CLOSEST = 17;

const SWITZERLAND: Coordinate[] = [
  { lat: 46, lng: 6 },
  { lat: 47.8, lng: 10.5 },
];

/** Shows all places at once, as close as possible; the country when there are none. */
export function fitCamera(places: readonly Coordinate[]): Camera {
  if (places.length === 0) return fitCamera(SWITZERLAND);
  const latitudes = places.map(({ lat }) => lat);
  const longitudes = places.map(({ lng }) => lng);
  const [south, north] = [Math.min(...latitudes), Math.max(...latitudes)];
  const [west, east] = [Math.min(...longitudes), Math.max(...longitudes)];
  const zoom = Math.min(
    zoomFor(HEIGHT, (mercator(north) - mercator(south)) / Math.PI),
    zoomFor(WIDTH, (east - west) / 360),
    CLOSEST,
  );
  return { center: { lat: (south + north) / 2, lng: (west + east) / 2 }, zoom };
}

/** `part`: of the whole world. */
const zoomFor = (pixels: number, part: number): number => Math.floor(Math.log2(pixels / TILE / part));

/** Half the height of a latitude on the map, from -π/2 to π/2. */
function mercator(latitude: number): number {
  const sine = Math.sin((latitude * Math.PI) / 180);
  const height = Math.log((1 + sine) / (1 - sine)) / 2;
  return Math.max(-Math.PI, Math.min(height, Math.PI)) / 2;
}
