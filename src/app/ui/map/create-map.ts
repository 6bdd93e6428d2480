import { InjectionToken, inject } from '@angular/core';
import { loadGoogleMaps } from '@vylo/core/device/google-maps';
import { PLATFORM } from '@vylo/core/device/platform';
import { LazyFilesService } from '@vylo/core/modals/lazy-files.service';
import { environment } from '@vylo/core/settings/environment';
import { createOutlineMap } from './outline-map';
import type { CreateMap } from './map-view';

/** Nothing on the map competes with the pins. */
const LOOK = {
  disableDefaultUI: true,
  clickableIcons: false,
  styles: [
    { featureType: 'poi', elementType: 'labels.icon', stylers: [{ color: '#9C9C9C' }] },
    { featureType: 'poi', elementType: 'labels.text.fill', stylers: [{ color: '#575757' }] },
  ],
};

let count = 0;

const createGoogleMap =
  (apiKey: string): CreateMap =>
  async (element, camera) => {
    const { GoogleMap } = await loadGoogleMaps();
    return GoogleMap.create({
      // The phone forgets a map by its id: the last page's map must not take this one with it.
      id: `google-map-${++count}`,
      element,
      apiKey,
      forceCreate: true,
      config: { ...camera, ...LOOK },
    });
  };

/** A build without a key shows the outline of the country. Tests provide a map of their own. */
export const CREATE_MAP = new InjectionToken<CreateMap>('create map', {
  providedIn: 'root',
  factory: () => {
    const { apiKey, iosApiKey } = environment.googleMaps;
    const key = inject(PLATFORM) === 'ios' ? iosApiKey : apiKey;
    return key ? createGoogleMap(key) : createOutlineMap(inject(LazyFilesService));
  },
});
