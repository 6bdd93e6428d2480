import { Injectable, inject } from '@angular/core';
import type { PreloadingStrategy, Route } from '@angular/router';
import { PLATFORM } from '@vylo/core/device/platform';
import { EMPTY, type Observable } from 'rxjs';
import { switchMap } from 'rxjs/operators';
import { SecondWaveService } from './second-wave.service';

/** A phone has every file at hand and fetches them all after the start; a browser only what is marked. */
@Injectable({ providedIn: 'root' })
export class NativePreloadingStrategy implements PreloadingStrategy {
  private readonly isNative = inject(PLATFORM) !== 'web';
  private readonly secondWave = inject(SecondWaveService);

  preload(route: Route, load: () => Observable<unknown>): Observable<unknown> {
    const isWanted = this.isNative || route.data?.['preload'] === true;
    return isWanted ? this.secondWave.joined$.pipe(switchMap(load)) : EMPTY;
  }
}
