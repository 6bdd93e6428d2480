import { Injectable } from '@angular/core';
import { Capacitor, type PluginListenerHandle, registerPlugin } from '@capacitor/core';
import { NEVER, type Observable } from 'rxjs';
import { map } from 'rxjs/operators';
import { pluginEvents } from './plugin-events';

interface LinkPlugin<Event extends string> {
  addListener(event: Event, listener: (event: { url: string }) => void): Promise<PluginListenerHandle>;
}

/** Links that reach the app by other ways than the phone's own. Where such a way is missing, nothing comes. */
@Injectable({ providedIn: 'root' })
export class IncomingLinksService {
  readonly dynamicLinkOpened$ = this.linksOf('DynamicLinks', 'deepLinkOpen');

  /** A file that another Android app shares with this one. */
  readonly fileShared$ = this.linksOf('VyloShareTarget', 'shareFileTarget');

  private linksOf<Event extends string>(name: string, event: Event): Observable<string> {
    if (!Capacitor.isPluginAvailable(name)) return NEVER;
    const plugin = registerPlugin<LinkPlugin<Event>>(name);
    return pluginEvents<{ url: string }>((listener) => plugin.addListener(event, listener)).pipe(
      map(({ url }) => url),
    );
  }
}
