import { createSelector } from '@ngrx/store';
import { injectOwnSearch } from '@vylo/core/request/inject-own-search';
import { PharmacyActions } from '../public/pharmacy.actions';
import { selectCurrentLocation, selectSearch, selectSearchParams } from '../public/pharmacy.store';

const selectCurrent = createSelector(
  selectSearch,
  selectSearchParams,
  selectCurrentLocation,
  ({ data }, params, location) =>
    data &&
    params && {
      searchParams: { ...params, page: 0 },
      location: location && { ...location, isCurrentLocation: true },
    },
);

export const injectOwnPharmacySearch = (): ReturnType<typeof injectOwnSearch> =>
  injectOwnSearch(selectCurrent, (search) => PharmacyActions.searchPharmacies({ ...search, append: false }));
