import { createSelector } from '@ngrx/store';
import { isLastPage } from '@vylo/core/request/page';
import type { RequestState } from '@vylo/core/request/request-state';
import { selectTranslations } from '@vylo/core/store/core.store';
import type { Pharmacy } from './pharmacy';
import {
  selectClickAndCollectSearch,
  selectEntities,
  selectMyPharmacies,
  selectPreset,
  selectSearch,
  selectSearchForm,
  selectSelected,
} from './pharmacy.store';
import { activePharmacyFilterChips, pharmacySearchFormDiffers } from './pharmacy-search-form';

type Entities = Partial<Record<string, Pharmacy>>;

const withRecords = (request: RequestState<string[]>, entities: Entities): RequestState<Pharmacy[]> => ({
  ...request,
  data: request.data.flatMap((id) => entities[id] ?? []),
});

// Search

/** The results of all pages so far, with the bookmarks of now. */
export const selectPharmacySearch = createSelector(selectSearch, selectEntities, (search, entities) => ({
  ...search,
  data: search.data && {
    ...search.data,
    content: search.data.content.map((found) => entities[found.id] ?? found),
  },
}));
export const selectPharmacySearchResults = createSelector(
  selectPharmacySearch,
  ({ data }) => data?.content ?? [],
);
export const selectIsLastPageOrError = createSelector(
  selectSearch,
  ({ data, error }) => Boolean(error) || isLastPage(data?.page),
);
/** There are more hits than the server gives away. */
export const selectHasOmittedResults = createSelector(
  selectSearch,
  ({ data }) => isLastPage(data?.page) && (data?.metadata.omittedResults ?? 0) > 0,
);
export const selectActivePharmacyFilterChips = createSelector(
  selectSearchForm,
  selectPreset,
  selectTranslations,
  activePharmacyFilterChips,
);
/** The user has changed the search: results are shown, not the own pharmacies. */
export const selectSearchFormDiffersFromPreset = createSelector(
  selectSearchForm,
  selectPreset,
  pharmacySearchFormDiffers,
);
/** Where a prescription can be picked up. */
export const selectClickAndCollectPharmacies = createSelector(
  selectClickAndCollectSearch,
  selectEntities,
  withRecords,
);

export const selectMyPharmacyList = createSelector(selectMyPharmacies, selectEntities, withRecords);

/** The record is there as soon as it is known, also while the request runs. */
export const selectSelectedPharmacy = createSelector(
  selectSelected,
  selectEntities,
  ({ data, ...request }, entities): RequestState<Pharmacy | undefined> => {
    const known = data && entities[data.pharmacyId];
    return { ...request, data: known && { ...known, bookableServices: data.bookableServices } };
  },
);
