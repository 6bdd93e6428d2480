import { inject } from '@angular/core';
import { type Action, Store } from '@ngrx/store';
import { isEqual } from '@vylo/core/store/is-equal';

/**
 * Whoever picks something in a form searches in the place where the results of a page lie. A page that still lives
 * below such a form searches anew when the user comes back to it.
 */
export function injectOwnSearch<Search>(
  selectCurrent: (state: object) => Search | null,
  searchAgain: (search: Search) => Action,
): { leave: () => void; enter: () => void } {
  const store = inject(Store);
  const current = store.selectSignal(selectCurrent);
  let own: Search | null = null;
  return {
    leave: () => void (own = current()),
    enter: () => {
      if (own && !isEqual(own, current())) store.dispatch(searchAgain(own));
    },
  };
}
