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
import { type Observable, defer, of } from 'rxjs';
import { delay, filter, finalize, map, switchMap } from 'rxjs/operators';

/** Milliseconds that feel like at once. */
const A_BLINK = 300;
const ENDS = [RouteConfigLoadEnd, NavigationEnd, NavigationCancel, NavigationError];

/** Knows when a tap was heard but what it leads to still has to come over the network. */
@Injectable({ providedIn: 'root' })
export class WaitingService {
  private readonly router = inject(Router);
  private readonly others = signal(0);
  private readonly isPageComing = toSignal(
    this.router.events.pipe(
      filter((event) => event instanceof RouteConfigLoadStart || ENDS.some((end) => event instanceof end)),
      // Pages are also fetched ahead, when nobody waits for them.
      map((event) => event instanceof RouteConfigLoadStart && this.router.currentNavigation() !== null),
    ),
    { initialValue: false },
  );

  readonly isWaiting = toSignal(
    toObservable(computed(() => this.isPageComing() || this.others() > 0)).pipe(
      switchMap((isWaiting) => (isWaiting ? of(true).pipe(delay(A_BLINK)) : of(false))),
    ),
    { initialValue: false },
  );

  /** For what a dialog is made of. */
  async during<T>(load: Promise<T>): Promise<T> {
    this.others.update((count) => count + 1);
    try {
      return await load;
    } finally {
      this.others.update((count) => count - 1);
    }
  }

  /** For a request that no page shows by itself. */
  until<T>(answer: Observable<T>): Observable<T> {
    return defer(() => {
      this.others.update((count) => count + 1);
      return answer.pipe(finalize(() => this.others.update((count) => count - 1)));
    });
  }
}
