import { Injectable, inject } from '@angular/core';
import { firstValueFrom, from } from 'rxjs';
import { timeout } from 'rxjs/operators';
import { PLATFORM } from './platform';

/** Some browsers tell nothing of a question that was closed without an answer. Who reads it needs time. */
const LONGEST_WAIT = 60_000;

const plugin = () => import('@capacitor/geolocation');

@Injectable({ providedIn: 'root' })
export class GeolocationService {
  private readonly isNative = inject(PLATFORM) !== 'web';

  /** Rejects when the user refuses or nothing is found. */
  async currentPosition(): Promise<{ lat: number; lon: number }> {
    const { Geolocation } = await plugin();
    // An iPhone would give up after five seconds, the others after ten.
    const position$ = from(Geolocation.getCurrentPosition({ timeout: 10_000 }));
    const { coords } = await firstValueFrom(position$.pipe(timeout(LONGEST_WAIT)));
    return { lat: coords.latitude, lon: coords.longitude };
  }

  /**
   * Whether the position can be asked for. True also before the user has decided: then reading it asks.
   * False where the phone finds no positions for any app.
   */
  async isAllowed(): Promise<boolean> {
    const { Geolocation } = await plugin();
    try {
      const { location, coarseLocation } = await Geolocation.checkPermissions();
      return location !== 'denied' || coarseLocation !== 'denied';
    } catch {
      return !this.isNative;
    }
  }

  /** Rejects where the phone finds no positions for any app. A browser asks only when the position is read. */
  async requestPermission(): Promise<boolean> {
    if (!this.isNative) return this.isAllowed();
    const { Geolocation } = await plugin();
    const { location, coarseLocation } = await Geolocation.requestPermissions();
    return location === 'granted' || coarseLocation === 'granted';
  }
}
