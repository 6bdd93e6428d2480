import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestLoading,
  requestsOf,
} from '@vylo/core/request/request-state';
import { MedicalConditionPageActions } from '../public/medical-condition.actions';
import {
  type Bookmarks,
  bookmarkRefused,
  bookmarkSaved,
  bookmarkTapped,
  bookmarkedIds,
  bookmarksLoaded,
  bookmarksLoading,
  bookmarksNotLoaded,
  initialBookmarks,
} from '../shared/bookmarks';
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

export const medicalConditionItemFeature = createFeature({
  name: 'medicalConditionItem',
  reducer: createReducer(
    initialState,
    on(
      MedicalConditionPageActions.dashboardComponentLoaded,
      MedicalConditionPageActions.loadCommonSymptomsRetried,
      (state): MedicalConditionItemState => ({
        ...state,
        entitiesRequestState: requestLoading(state.entitiesRequestState),
        favorites: bookmarksLoading(state.favorites),
      }),
    ),
    on(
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

    on(MedicalConditionActions.loadFavoritesSucceeded, (state, { favorites }): MedicalConditionItemState => ({
      ...state,
      favorites: bookmarksLoaded(state.favorites, favorites),
    })),
    on(MedicalConditionActions.loadFavoritesFailed, (state): MedicalConditionItemState => ({
      ...state,
      favorites: bookmarksNotLoaded(state.favorites),
    })),
    on(
      MedicalConditionActions.markedAsFavorite,
      (state, { medicalConditionId }): MedicalConditionItemState => ({
        ...state,
        favorites: bookmarkTapped(state.favorites, medicalConditionId, true),
      }),
    ),
    on(
      MedicalConditionActions.unmarkedAsFavorite,
      (state, { medicalConditionId }): MedicalConditionItemState => ({
        ...state,
        favorites: bookmarkTapped(state.favorites, medicalConditionId, false),
      }),
    ),
    on(MedicalConditionActions.changeFavoritesSucceeded, (state): MedicalConditionItemState => ({
      ...state,
      favorites: bookmarkSaved(state.favorites),
    })),
    on(MedicalConditionActions.changeFavoritesFailed, (state): MedicalConditionItemState => ({
      ...state,
      favorites: bookmarkRefused(state.favorites),
    })),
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
