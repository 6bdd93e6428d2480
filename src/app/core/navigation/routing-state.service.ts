import { Injectable, inject } from '@angular/core';
import { NavigationEnd, NavigationStart, Router } from '@angular/router';
import { type RedirectRoute, toRedirectRoute } from '@vylo/core/store/redirects';

/** Where closing a feature leads. */
export const lastTabOf = (history: readonly string[]): string =>
  (history.findLast((url) => url.includes('page/')) ?? '/page/home').replace(/[?#].*/, '');

/** Where the user has been since the app started. */
@Injectable({ providedIn: 'root' })
export class RoutingStateService {
  private readonly router = inject(Router);
  private readonly history: string[] = [];
  private firstWish: string | undefined;

  startListen(): void {
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationStart) this.firstWish ??= event.url;
      if (event instanceof NavigationEnd) this.history.push(event.urlAfterRedirects);
    });
  }

  /** Oldest first; the caller's own copy. */
  getHistory(): string[] {
    return [...this.history];
  }

  /**
   * What a link into the browser asked for, as long as the user is still on the first page, which came instead.
   * What a browser only loads again may have been somebody else's.
   */
  getMissedPage(): RedirectRoute | undefined {
    const [start] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
    if (!this.firstWish || this.history.length !== 1 || this.history[0] === this.firstWish) return undefined;
    const wish = this.router.parseUrl(this.firstWish);
    // A phone starts at the bare address, whatever link it was tapped for.
    return start?.type === 'navigate' && wish.root.hasChildren() ? toRedirectRoute(wish) : undefined;
  }
}
