import type { LazyFilesService } from '@vylo/core/modals/lazy-files.service';
import type { Marker } from 'leaflet';
import type { CreateMap, MapView, PlacedIcon } from './map-view';

/** Switzerland without anything in it. Needs no key and no network. */
export const createOutlineMap =
  (files: LazyFilesService): CreateMap =>
  async (element, { center, zoom }): Promise<MapView> => {
    const [{ default: leaflet }, outline] = await Promise.all([
      files.loadAll(() => import('leaflet')),
      fetch('/assets/map/switzerland.geojson').then((response) => response.json()),
    ]);
    const map = leaflet.map(element, { zoomControl: false, attributionControl: false });
    leaflet.geoJSON(outline, { interactive: false }).addTo(map);
    map.setView(center, zoom);

    const markers = new Map<string, Marker>();
    let count = 0;
    let tapped: (tap: { markerId: string }) => void = () => undefined;
    const add = ({ coordinate, iconUrl, iconSize, iconAnchor, zIndex = 0 }: PlacedIcon): string => {
      const markerId = String(++count);
      const icon = leaflet.icon({
        iconUrl: `/${iconUrl}`,
        iconSize: [iconSize.width, iconSize.height],
        iconAnchor: [iconAnchor.x, iconAnchor.y],
      });
      const marker = leaflet.marker(coordinate, { icon, alt: markerId, zIndexOffset: zIndex * 100 });
      const tap = () => tapped({ markerId });
      marker.on('click', tap).on('keypress', ({ originalEvent }) => {
        if (originalEvent.key === 'Enter') tap();
      });
      markers.set(markerId, marker.addTo(map));
      return markerId;
    };

    return {
      addMarkers: async (icons) => icons.map(add),
      removeMarkers: async (ids) => ids.forEach((id) => markers.get(id)?.remove()),
      setCamera: async (camera) => void map.setView(camera.coordinate, camera.zoom),
      setOnMarkerClickListener: async (listener) => void (tapped = listener),
      destroy: async () => void map.remove(),
    };
  };
