import type { NgZone } from '@angular/core';
import type { PluginListenerHandle } from '@capacitor/core';
import { Observable } from 'rxjs';

/** A plugin's events as a stream that screens notice: they arrive from outside the zone. */
export function pluginEvents<T>(
  zone: NgZone,
  listen: (listener: (event: T) => void) => Promise<PluginListenerHandle>,
): Observable<T> {
  return new Observable<T>((subscriber) => {
    const registration = listen((event) => zone.run(() => subscriber.next(event)));
    registration.catch((error: unknown) => zone.run(() => subscriber.error(error)));
    return () =>
      void registration.then(
        (handle) => handle.remove(),
        () => undefined,
      );
  });
}
