import { ElementRef, type Signal, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { ASK_AGAIN_AFTER } from '@vylo/core/request/ask-again';
import { isRefused } from '@vylo/core/request/failure';
import { appResumed, setConnectionStatusOnline } from '@vylo/core/store/core.actions';
import { selectIsAwake } from '@vylo/core/store/core.store';
import {
  EMPTY,
  type MonoTypeOperatorFunction,
  type Observable,
  fromEvent,
  merge,
  throwError,
  timer,
} from 'rxjs';
import { filter, retry } from 'rxjs/operators';
import { PLATFORM } from './platform';

/** Each time the user comes back to the app, or to its tab in a browser. A locked app is unlocked by then. */
export function injectReturns(): Observable<unknown> {
  const isShownAgain$ =
    inject(PLATFORM) === 'web'
      ? fromEvent(document, 'visibilitychange').pipe(filter(() => !document.hidden))
      : EMPTY;
  return merge(inject(Actions).pipe(ofType(appResumed)), isShownAgain$);
}

/** Changes each time the user comes back: by then it may be another day. */
export const injectResumed = (): Signal<unknown> => toSignal(injectReturns());

/** When to load anew what may have changed elsewhere: at each return, and when the device is online again. */
export function injectReloads(): Observable<unknown> {
  const isAwake = inject(Store).selectSignal(selectIsAwake);
  // Behind the lock screen nothing loads: unlocking is a return.
  const isOnlineAgain$ = inject(Actions).pipe(ofType(setConnectionStatusOnline), filter(isAwake));
  return merge(injectReturns(), isOnlineAgain$);
}

/**
 * For these loads: a phone that has just woken up has no line at first. Who opens a page, or asks for another try, hears
 * at once that it failed.
 */
export const tryAgainLater = <T>(isReload = true): MonoTypeOperatorFunction<T> =>
  retry({
    count: isReload ? 1 : 0,
    delay: (error) => (isRefused(error) ? throwError(() => error) : timer(ASK_AGAIN_AFTER)),
  });

/**
 * For pages: what they show may have changed elsewhere meanwhile. One that lies below another loads when it is entered.
 * Without an answer, what is there stays: the load must not empty the page first.
 */
export function whenReturned(load: () => void): void {
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  injectReloads()
    .pipe(
      filter(() => !page.classList.contains('ion-page-hidden')),
      takeUntilDestroyed(),
    )
    .subscribe(load);
}
