import { type Signal, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Actions, ofType } from '@ngrx/effects';
import { appResumed } from '@vylo/core/store/core.actions';
import { EMPTY, fromEvent, merge } from 'rxjs';
import { filter } from 'rxjs/operators';
import { PLATFORM } from './platform';

/** Changes each time the user comes back to the app, or to its tab in a browser: by then it may be another day. */
export function injectResumed(): Signal<unknown> {
  const isShownAgain$ =
    inject(PLATFORM) === 'web'
      ? fromEvent(document, 'visibilitychange').pipe(filter(() => !document.hidden))
      : EMPTY;
  return toSignal(merge(inject(Actions).pipe(ofType(appResumed)), isShownAgain$));
}
