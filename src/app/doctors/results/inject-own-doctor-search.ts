import { createSelector } from '@ngrx/store';
import { injectOwnSearch } from '@vylo/core/request/inject-own-search';
import { DoctorItemActions } from '../public/doctor-item.actions';
import { selectSearchParams, selectSearchType } from '../public/doctor-item.store';

const selectCurrent = createSelector(
  selectSearchParams,
  selectSearchType,
  (params, searchType) => params && { searchParams: { ...params, page: 0 }, searchType },
);

export const injectOwnDoctorSearch = (): ReturnType<typeof injectOwnSearch> =>
  injectOwnSearch(selectCurrent, (search) => DoctorItemActions.searchDoctors({ ...search, redirect: false }));
