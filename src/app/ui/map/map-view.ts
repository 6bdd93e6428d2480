import type { Camera, Coordinate } from './fit-camera';

/** How a place is drawn. */
export interface PinIcon {
  iconUrl: string;
  iconSize: { width: number; height: number };
  /** The point of the icon that stands on the place. */
  iconAnchor: { x: number; y: number };
  zIndex?: number;
}

export type PlacedIcon = PinIcon & { coordinate: Coordinate };

/** What this app needs of a map, whoever draws it. */
export interface MapView {
  /** Answers with the ids of the pins, in order. */
  addMarkers(icons: PlacedIcon[]): Promise<string[]>;
  removeMarkers(ids: string[]): Promise<void>;
  setCamera(camera: { coordinate: Coordinate; zoom: number }): Promise<void>;
  setOnMarkerClickListener(listener: (tap: { markerId: string }) => void): Promise<void>;
  destroy(): Promise<void>;
}

export type CreateMap = (element: HTMLElement, camera: Camera) => Promise<MapView>;
