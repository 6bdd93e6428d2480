import { logger } from '@vylo/core/logger/logger';
import { type Coordinate, fitCamera } from './fit-camera';
import type { MapView, PinIcon } from './map-view';

/** A place to show on a map. The caller's other fields come back when it is tapped. */
export interface MapMarker {
  /** No two places of a list share it. */
  id: string;
  coordinate: Coordinate;
}

export type MapPin<M extends MapMarker> = M & PinIcon;

const PLACE: PinIcon = {
  iconUrl: 'assets/img/google-map/poi.png',
  iconSize: { width: 32, height: 32 },
  iconAnchor: { x: 16, y: 32 },
  zIndex: 0,
};
const CHOSEN_PLACE: PinIcon = { ...PLACE, iconUrl: 'assets/img/google-map/poi-selected.png', zIndex: 10 };
const CURRENT_POSITION: PinIcon = {
  iconUrl: 'assets/img/google-map/current-position.png',
  iconSize: { width: 32, height: 32 },
  iconAnchor: { x: 16, y: 16 },
};

/**
 * The pins on a map, one of which may be highlighted. What fails is logged, and the rest goes on.
 * Maps take their time: wait for one change before the next.
 */
export class MapPins<M extends MapMarker> {
  private readonly markersById = new Map<string, MapPin<M>>();
  private selectedMarkerId: string | undefined;
  private currentLocationMarkerId: string | undefined;

  constructor(private readonly map: MapView) {}

  /** The highlight stays when its place is in the new list, too. */
  async show(markers: readonly M[]): Promise<void> {
    const former = [...this.markersById.keys()];
    const chosen = this.markersById.get(this.selectedMarkerId ?? '')?.id;
    this.markersById.clear();
    this.selectedMarkerId = undefined;
    if (former.length > 0) await attempt('remove markers', () => this.map.removeMarkers(former));

    const pins = markers.map((marker) => ({ ...marker, ...(marker.id === chosen ? CHOSEN_PLACE : PLACE) }));
    if (pins.length === 0) return;
    const ids = await attempt('add markers', () => this.map.addMarkers(pins));
    pins.forEach((pin, index) => {
      const id = ids?.[index];
      if (id === undefined) return;
      this.markersById.set(id, pin);
      if (pin.id === chosen) this.selectedMarkerId = id;
    });
  }

  async moveCameraTo(markers: readonly M[]): Promise<void> {
    if (markers.length === 0) return;
    const { center, zoom } = fitCamera(markers.map(({ coordinate }) => coordinate));
    await attempt('set camera', () => this.map.setCamera({ coordinate: center, zoom }));
  }

  async showCurrentLocation(coordinate: Coordinate | null): Promise<void> {
    const former = this.currentLocationMarkerId;
    this.currentLocationMarkerId = undefined;
    if (former) await attempt('remove current position marker', () => this.map.removeMarkers([former]));
    if (!coordinate) return;
    const pin = { ...CURRENT_POSITION, coordinate };
    const ids = await attempt('add current position marker', () => this.map.addMarkers([pin]));
    this.currentLocationMarkerId = ids?.[0];
  }

  /** The place that was tapped; none when it is highlighted already. */
  async select(markerId: string): Promise<MapPin<M> | undefined> {
    const pin = this.markersById.get(markerId);
    if (!pin || markerId === this.selectedMarkerId) return undefined;
    await this.clearSelection();
    this.selectedMarkerId = await this.draw(markerId, pin, CHOSEN_PLACE);
    return pin;
  }

  async clearSelection(): Promise<void> {
    const markerId = this.selectedMarkerId ?? '';
    const pin = this.markersById.get(markerId);
    this.selectedMarkerId = undefined;
    if (pin) await this.draw(markerId, pin, PLACE);
  }

  /** No map can change an icon in place. Answers with the new pin's id. */
  private async draw(markerId: string, pin: MapPin<M>, icon: PinIcon): Promise<string | undefined> {
    this.markersById.delete(markerId);
    await attempt('remove marker', () => this.map.removeMarkers([markerId]));
    const changed = { ...pin, ...icon };
    const [id] = (await attempt('add marker', () => this.map.addMarkers([changed]))) ?? [];
    if (id !== undefined) this.markersById.set(id, changed);
    return id;
  }
}

/** What fails is only logged. */
export async function attempt<R>(what: string, step: () => Promise<R> | undefined): Promise<R | undefined> {
  try {
    return await step();
  } catch (error) {
    logger.error(`failed to ${what}`, error);
    return undefined;
  }
}
