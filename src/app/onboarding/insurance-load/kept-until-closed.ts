import { type Signal, inject, linkedSignal } from '@angular/core';
import { type Selector, Store } from '@ngrx/store';

/** What a page shows stays while the modal closes; the slice has started over by then. */
export function injectKeptUntilClosed<T>(selector: Selector<object, T | undefined>): Signal<T | undefined> {
  return linkedSignal<T | undefined, T | undefined>({
    source: inject(Store).selectSignal(selector),
    computation: (current, previous) => current ?? previous?.value,
  });
}
