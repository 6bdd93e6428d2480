import { Injectable, inject } from '@angular/core';
import type { PreloadingStrategy, Route } from '@angular/router';
import { PLATFORM } from '@vylo/core/device/platform';
import { type Observable, of } from 'rxjs';

/** A phone has every file at hand and fetches them all after the start; a browser only what is marked. */
@Injectable({ providedIn: 'root' })
export class NativePreloadingStrategy implements PreloadingStrategy {
  private readonly isNative = inject(PLATFORM) !== 'web';

  preload(route: Route, load: () => Observable<unknown>): Observable<unknown> {
    return this.isNative || route.data?.['preload'] === true ? load() : of(null);
  }
}
