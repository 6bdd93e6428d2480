import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { type RequestState, initialRequestState, requestsOf } from '@vylo/core/request/request-state';
import { MedicalConditionPageActions } from '../public/medical-condition.actions';
import { type Bookmarks, bookmarkedIds, bookmarksOf, initialBookmarks } from '../shared/bookmarks';
import type { MedicalConditionItem } from './medical-condition';
import { MedicalConditionActions } from './medical-condition.actions';

type Items = RequestState<readonly MedicalConditionItem[] | undefined>;

export interface MedicalConditionItemState {
  /** All conditions, by title. */
  entitiesRequestState: Items;
  searchResultsRequestState: Items;
  favorites: Bookmarks;
}

const initialState: MedicalConditionItemState = {
  entitiesRequestState: initialRequestState(),
  searchResultsRequestState: initialRequestState(),
  favorites: initialBookmarks,
};

const request = requestsOf(initialState);
const favorites = bookmarksOf<MedicalConditionItemState>('favorites');

export const medicalConditionItemFeature = createFeature({
  name: 'medicalConditionItem',
  reducer: createReducer(
    initialState,
    on(
      MedicalConditionPageActions.dashboardComponentLoaded,
      MedicalConditionPageActions.loadCommonSymptomsRetried,
      MedicalConditionPageActions.listComponentLoaded,
      MedicalConditionPageActions.loadListRetried,
      request.loading('entitiesRequestState'),
    ),
    on(
      MedicalConditionActions.loadItemsSucceeded,
      request.succeeded('entitiesRequestState', 'medicalConditions'),
    ),
    on(MedicalConditionActions.loadItemsFailed, request.failed('entitiesRequestState')),

    on(MedicalConditionActions.searchedByTerm, (state): MedicalConditionItemState => ({
      ...state,
      searchResultsRequestState: initialRequestState(),
    })),
    on(
      MedicalConditionActions.searchedByTermSucceeded,
      request.succeeded('searchResultsRequestState', 'medicalConditions'),
    ),
    on(MedicalConditionActions.searchedByTermFailed, request.failed('searchResultsRequestState')),

    on(
      MedicalConditionPageActions.dashboardComponentLoaded,
      MedicalConditionPageActions.loadCommonSymptomsRetried,
      favorites.loading,
    ),
    on(MedicalConditionActions.loadFavoritesSucceeded, favorites.loaded('favorites')),
    on(MedicalConditionActions.loadFavoritesFailed, favorites.notLoaded),
    on(MedicalConditionActions.markedAsFavorite, favorites.tapped('medicalConditionId', true)),
    on(MedicalConditionActions.unmarkedAsFavorite, favorites.tapped('medicalConditionId', false)),
    on(MedicalConditionActions.changeFavoritesSucceeded, favorites.saved),
    on(MedicalConditionActions.changeFavoritesFailed, favorites.refused),
  ),
});

export const { selectEntitiesRequestState, selectSearchResultsRequestState } = medicalConditionItemFeature;

const selectFavorites = medicalConditionItemFeature.selectFavorites;
const selectFavoriteIds = createSelector(selectFavorites, bookmarkedIds);

export const selectIsFavoriteMedicalCondition = (id: string) =>
  createSelector(selectFavoriteIds, (ids) => ids.includes(id));

/** Ids say nothing without the list of all conditions: it takes both. Articles that are gone are left out. */
export const selectFavoriteMedicalConditions = createSelector(
  selectEntitiesRequestState,
  selectFavorites,
  selectFavoriteIds,
  ({ data: items, error }, { list }, ids) => ({
    data: list.data && items && ids.flatMap((wanted) => items.find(({ id }) => id === wanted) ?? []),
    error: error ?? list.error,
  }),
);
