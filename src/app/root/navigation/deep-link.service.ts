import { Injectable, inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { IncomingLinksService } from '@vylo/core/device/incoming-links.service';
import { NativeAppService } from '@vylo/core/device/native-app.service';
import { isPageLink } from '@vylo/core/navigation/app-links';
import { handleDeepLink } from '@vylo/core/store/core.actions';
import { filter } from 'rxjs/operators';

interface DeepLink {
  scheme: string;
  /** Empty for the app's own scheme. */
  host: string;
  /** Begins with "/". */
  path: string;
  query: Record<string, string>;
}

/** How long an iPhone may take to tell of the launch link a second time. Milliseconds. */
const ECHO = 1000;

/** Links from outside that open a page of the app. */
@Injectable({ providedIn: 'root' })
export class DeepLinkService {
  private readonly app = inject(NativeAppService);
  private readonly links = inject(IncomingLinksService);
  private readonly store = inject(Store);

  /** Done when the link that opened the app has been followed. */
  async registerListeners(): Promise<void> {
    this.links.dynamicLinkOpened$.subscribe((url) => this.handleDeepLink(url, true));
    this.links.fileShared$.subscribe((url) => this.handleDeepLink(url));

    const launchUrl = await this.app.launchUrl();
    const launchedAt = Date.now();
    this.app.urlOpened$
      .pipe(
        filter((url) => url !== launchUrl || Date.now() - launchedAt > ECHO),
        filter((url) => this.isDeepLink(url)),
      )
      .subscribe((url) => this.handleDeepLink(url));
    if (this.isDeepLink(launchUrl)) this.handleDeepLink(launchUrl);
  }

  isDeepLink(url: string | undefined): url is string {
    return url !== undefined && isPageLink(url);
  }

  handleDeepLink(url: string, fromDynamicLink = false): void {
    const { path, query } = this.parseDeepLink(url);
    if (path.length > 1) {
      const parameters = { ...query, fromDynamicLink: String(fromDynamicLink) };
      this.store.dispatch(handleDeepLink({ url: path, parameters }));
    }
  }

  parseDeepLink(url: string): DeepLink {
    const { protocol, host, pathname, searchParams } = new URL(url);
    const scheme = protocol.slice(0, -1);
    const query = Object.fromEntries(searchParams);
    const isWebLink = scheme === 'https' || scheme === 'http';
    // Older web views count the host of the app's scheme to the path, with both slashes.
    const path = `${isWebLink ? '' : `/${host}`}${pathname}`.replace(/\/{2,}/, '/');
    return {
      scheme,
      host: isWebLink ? host : '',
      // The router encodes it again.
      path: decodeURIComponent(path),
      query,
    };
  }
}
