/** The phone's map, drawn behind the page; in a browser the service's own script draws it. */
export type { GoogleMap, Marker } from '@capacitor/google-maps';

export const loadGoogleMaps = () => import('@capacitor/google-maps');
