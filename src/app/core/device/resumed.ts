import { ElementRef, type Signal, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Actions, ofType } from '@ngrx/effects';
import { appResumed } from '@vylo/core/store/core.actions';
import { EMPTY, type Observable, fromEvent, merge } from 'rxjs';
import { filter } from 'rxjs/operators';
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

/**
 * For pages: what they show may have changed elsewhere meanwhile. One that lies below another loads when it is entered.
 * Without an answer, what is there stays: the load must not empty the page first.
 */
export function whenReturned(load: () => void): void {
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  injectReturns()
    .pipe(
      filter(() => !page.classList.contains('ion-page-hidden')),
      takeUntilDestroyed(),
    )
    .subscribe(load);
}
