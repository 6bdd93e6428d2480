import { Injectable, inject } from '@angular/core';
// Not loaded lazily as the other plugins: the control kit asks for Android's back button when the first
// screen appears, and gets it only from a plugin that is there by then.
import { App, type AppInfo, type RestoredListenerEvent } from '@capacitor/app';
import { BuildInfo } from '@vylo/core/settings/build-info';
import { NEVER, type Observable } from 'rxjs';
import { map } from 'rxjs/operators';
import { PLATFORM } from './platform';
import { pluginEvents } from './plugin-events';

/** The app as the phone runs it. A browser neither pauses it nor opens it by a link. */
@Injectable({ providedIn: 'root' })
export class NativeAppService {
  private readonly isNative = inject(PLATFORM) !== 'web';

  readonly paused$ = this.onPhone<void>((listener) => App.addListener('pause', listener));
  readonly resumed$ = this.onPhone<void>((listener) => App.addListener('resume', listener));

  /** Links that were opened while the app was running. */
  readonly urlOpened$ = this.onPhone<{ url: string }>((listener) =>
    App.addListener('appUrlOpen', listener),
  ).pipe(map(({ url }) => url));

  /** What a plugin would have answered if Android had not ended the app behind the camera. A phone keeps it until asked. */
  readonly resultRestored$ = this.onPhone<RestoredListenerEvent>((listener) =>
    App.addListener('appRestoredResult', listener),
  );

  /** The link that started the app. */
  async launchUrl(): Promise<string | undefined> {
    return this.isNative ? (await App.getLaunchUrl())?.url : undefined;
  }

  /** What the phone's store knows of it; undefined in a browser. */
  async info(): Promise<AppInfo | undefined> {
    return this.isNative ? App.getInfo() : undefined;
  }

  async installedVersion(): Promise<string> {
    return (await this.info())?.version ?? BuildInfo.appVersion;
  }

  async exit(): Promise<void> {
    if (this.isNative) await App.exitApp();
  }

  private onPhone<T>(listen: Parameters<typeof pluginEvents<T>>[0]): Observable<T> {
    return this.isNative ? pluginEvents(listen) : NEVER;
  }
}
