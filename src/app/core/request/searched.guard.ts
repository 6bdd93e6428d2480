import type { CanActivateFn } from '@angular/router';
import { onlyIf } from '@vylo/core/navigation/only-if';
import type { RequestState } from './request-state';

/** Who opens the results of a search by a link, or after a reload, has not searched yet: the form comes first. */
export const searchedGuard = (
  selectSearch: (state: object) => RequestState<unknown>,
  searchPage: string,
): CanActivateFn =>
  onlyIf((state) => {
    const { loading, success, error } = selectSearch(state);
    return loading || success || error;
  }, searchPage);
