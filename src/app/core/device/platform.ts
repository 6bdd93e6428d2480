import { InjectionToken } from '@angular/core';
import { Capacitor } from '@capacitor/core';

export type PlatformName = 'ios' | 'android' | 'web';

/** Where the app runs; "web" is a browser, which has nothing of the phone. Tests provide another one. */
export const PLATFORM = new InjectionToken<PlatformName>('platform', {
  providedIn: 'root',
  factory: () => Capacitor.getPlatform() as PlatformName,
});
