import { Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';

/** Where closing a feature leads. */
export const lastTabOf = (history: readonly string[]): string =>
  (history.findLast((url) => url.includes('page/')) ?? '/page/home').replace(/[?#].*/, '');

/** Where the user has been since the app started. */
@Injectable({ providedIn: 'root' })
export class RoutingStateService {
  private readonly router = inject(Router);
  private readonly history: string[] = [];

  startListen(): void {
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationEnd) this.history.push(event.urlAfterRedirects);
    });
  }

  /** Oldest first; the caller's own copy. */
  getHistory(): string[] {
    return [...this.history];
  }
}
