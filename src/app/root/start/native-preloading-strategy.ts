import { Injectable, inject } from '@angular/core';
import type { PreloadingStrategy, Route } from '@angular/router';
import { PLATFORM } from '@vylo/core/device/platform';
import { EMPTY, type Observable, timer } from 'rxjs';
import { shareReplay, switchMap } from 'rxjs/operators';
import { SecondWaveService } from './second-wave.service';

/** Milliseconds in which a phone has nothing to do but to show its first screen. */
const FIRST_SCREEN = 5000;

/** A phone has every file at hand and fetches them all after the start; a browser only what is marked. */
@Injectable({ providedIn: 'root' })
export class NativePreloadingStrategy implements PreloadingStrategy {
  private readonly isNative = inject(PLATFORM) !== 'web';
  private readonly secondWave = inject(SecondWaveService);
  /** One pause for all: what is fetched names further files. */
  private readonly isTime$ = this.secondWave.joined$.pipe(
    switchMap(() => timer(this.isNative ? FIRST_SCREEN : 0)),
    shareReplay(1),
  );

  preload(route: Route, load: () => Observable<unknown>): Observable<unknown> {
    const isWanted = this.isNative || route.data?.['preload'] === true;
    return isWanted ? this.isTime$.pipe(switchMap(load)) : EMPTY;
  }
}
