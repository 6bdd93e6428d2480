import { inject } from '@angular/core';
import { Store } from '@ngrx/store';
import { isEqual } from '@vylo/core/store/is-equal';
import { DoctorItemActions } from '../public/doctor-item.actions';
import { selectSearchParams, selectSearchType } from '../public/doctor-item.store';

/**
 * Whoever chooses a doctor in a form searches in the place where these results lie. A page that still lives below
 * such a form searches anew when the user comes back to it.
 */
export function injectOwnSearch(): { leave: () => void; enter: () => void } {
  const store = inject(Store);
  const params = store.selectSignal(selectSearchParams);
  const searchType = store.selectSignal(selectSearchType);
  const current = () => {
    const searchParams = params();
    return searchParams && { searchParams: { ...searchParams, page: 0 }, searchType: searchType() };
  };
  let own: ReturnType<typeof current> = null;
  return {
    leave: () => void (own = current()),
    enter: () => {
      if (!own || isEqual(own, current())) return;
      store.dispatch(DoctorItemActions.searchDoctors({ ...own, redirect: false }));
    },
  };
}
