import type { PluginListenerHandle } from '@capacitor/core';
import { Observable } from 'rxjs';

/** A plugin's events as a stream. */
export function pluginEvents<T>(
  listen: (listener: (event: T) => void) => Promise<PluginListenerHandle>,
): Observable<T> {
  return new Observable<T>((subscriber) => {
    const registration = listen((event) => subscriber.next(event));
    registration.catch((error: unknown) => subscriber.error(error));
    return () =>
      void registration.then(
        (handle) => handle.remove(),
        () => undefined,
      );
  });
}
