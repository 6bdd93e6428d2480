import { Injectable, inject } from '@angular/core';
import { type Observable, Subject, defer, from, fromEvent, interval, merge } from 'rxjs';
import { filter, first, ignoreElements } from 'rxjs/operators';
import { NativeAppService } from './native-app.service';
import { PLATFORM } from './platform';

export interface BrowserFinished {
  /** Seconds the browser was open. */
  duration: number;
}

/** What the plugin says when it has nothing to close. */
export const NOTHING_OPEN = 'No active window to close!';

/** Shows web pages above the app; in a browser in a window of their own. */
@Injectable({ providedIn: 'root' })
export class InAppBrowserService {
  private readonly platform = inject(PLATFORM);
  private readonly isNative = this.platform !== 'web';
  private openedAt = 0;
  private isOpen = false;

  /** Every closing, whoever opened the browser. */
  readonly browserFinishedSubject$ = new Subject<BrowserFinished>();

  constructor() {
    if (this.isNative) void this.listenToPhone();
    // Android closes the page for whoever comes back by the app's icon, and the plugin doesn't tell.
    if (this.platform !== 'android') return;
    inject(NativeAppService)
      .resumed$.pipe(filter(() => this.isOpen))
      .subscribe(() => this.finish());
  }

  /** Emits when the user has closed the page. Fails when it cannot open. */
  open(url: string): Observable<BrowserFinished> {
    if (!url.startsWith('http')) throw new Error(`Invalid URL: ${url}`);
    return defer(() => {
      this.openedAt = Date.now();
      this.isOpen = true;
      const opening = this.isNative ? openOnPhone(url) : this.openWindow(url);
      return merge(this.browserFinishedSubject$, from(opening).pipe(ignoreElements()));
    }).pipe(first());
  }

  /** For a page that leads back into the app by a link. Done when it shows; a phone only. */
  async openSheet(url: string): Promise<void> {
    const { Browser } = await import('@capacitor/browser');
    this.isOpen = true;
    await Browser.open({ url, windowName: '_self', presentationStyle: 'popover' });
  }

  /** Only an iPhone can. */
  async close(): Promise<void> {
    if (this.platform !== 'ios') return;
    const { Browser } = await import('@capacitor/browser');
    await Browser.close().catch((error: Error) => {
      if (error.message !== NOTHING_OPEN) throw error;
    });
  }

  private async listenToPhone(): Promise<void> {
    const { Browser } = await import('@capacitor/browser');
    await Browser.addListener('browserFinished', () => this.finish());
  }

  private async openWindow(url: string): Promise<void> {
    const page = window.open(url, '_blank');
    // Safari allows a window only at the tap itself, not when the address had to be asked for first.
    if (!page) window.open(url, '_self');
    else page.opener = null;
    // A page may cut the tie to its opener and then counts as closed; the user is only back when the app shows.
    const isBack$: Observable<unknown> = page
      ? interval(500).pipe(filter(() => page.closed && !document.hidden))
      : fromEvent(window, 'pageshow');
    isBack$.pipe(first()).subscribe(() => this.finish());
  }

  private finish(): void {
    this.isOpen = false;
    const duration = Math.round((Date.now() - this.openedAt) / 1000);
    this.browserFinishedSubject$.next({ duration });
  }
}

async function openOnPhone(url: string): Promise<void> {
  const { Browser } = await import('@capacitor/browser');
  await Browser.open({
    url,
    windowName: '_blank',
    toolbarColor: '#ffffff',
    presentationStyle: 'fullscreen',
  });
}
