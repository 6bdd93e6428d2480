import { Injectable, computed, inject, signal } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import {
  NavigationCancel,
  NavigationEnd,
  NavigationError,
  RouteConfigLoadEnd,
  RouteConfigLoadStart,
  Router,
} from '@angular/router';
import { of } from 'rxjs';
import { delay, filter, map, switchMap } from 'rxjs/operators';

/** Milliseconds that feel like at once. */
const A_BLINK = 300;
const ENDS = [RouteConfigLoadEnd, NavigationEnd, NavigationCancel, NavigationError];

/** Knows when a tap was heard but its page or dialog still has to come over the network. */
@Injectable({ providedIn: 'root' })
export class WaitingService {
  private readonly router = inject(Router);
  private readonly dialogs = signal(0);
  private readonly isPageComing = toSignal(
    this.router.events.pipe(
      filter((event) => event instanceof RouteConfigLoadStart || ENDS.some((end) => event instanceof end)),
      // Pages are also fetched ahead, when nobody waits for them.
      map((event) => event instanceof RouteConfigLoadStart && this.router.currentNavigation() !== null),
    ),
    { initialValue: false },
  );

  readonly isWaiting = toSignal(
    toObservable(computed(() => this.isPageComing() || this.dialogs() > 0)).pipe(
      switchMap((isWaiting) => (isWaiting ? of(true).pipe(delay(A_BLINK)) : of(false))),
    ),
    { initialValue: false },
  );

  /** For what a dialog is made of. */
  async during<T>(load: Promise<T>): Promise<T> {
    this.dialogs.update((count) => count + 1);
    try {
      return await load;
    } finally {
      this.dialogs.update((count) => count - 1);
    }
  }
}
