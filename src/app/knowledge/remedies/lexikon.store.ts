import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { filterBySearchTerm, pickByIds, toListItems } from '@vylo/core/content/content-helpers';
import type { HausmittelEntry, HausmittelSearchEntry } from '@vylo/core/content/content.types';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
  requestsOf,
} from '@vylo/core/request/request-state';
import { type Bookmarks, bookmarkedIds, bookmarksOf, initialBookmarks } from '../shared/bookmarks';
import type { LexikonEntry } from '../shared/lexikon-entries.component';
import type { TopSymptom } from '../shared/top-symptoms';
import { LexikonActions, LexikonApiActions } from './lexikon.actions';

type HausmittelRequest = RequestState<HausmittelEntry | undefined>;

interface LexikonState {
  hausmittelTopSymptoms: RequestState<readonly TopSymptom[] | undefined>;
  /** All remedies, by title. */
  hausmittelList: RequestState<readonly HausmittelSearchEntry[] | undefined>;
  hausmittelFavorites: Bookmarks;
  /** By id: pages of several remedies may wait in the history. */
  hausmittel: Partial<Record<string, HausmittelRequest>>;
}

const initialState: LexikonState = {
  hausmittelTopSymptoms: initialRequestState(),
  hausmittelList: initialRequestState(),
  hausmittelFavorites: initialBookmarks,
  hausmittel: {},
};
const notAskedYet = initialRequestState<HausmittelEntry>();

const withHausmittel = (
  state: LexikonState,
  id: string,
  update: (request: HausmittelRequest) => HausmittelRequest,
): LexikonState => ({
  ...state,
  hausmittel: { ...state.hausmittel, [id]: update(state.hausmittel[id] ?? notAskedYet) },
});

const request = requestsOf(initialState);
const favorites = bookmarksOf<LexikonState>('hausmittelFavorites');

export const lexikonFeature = createFeature({
  name: 'lexikon',
  reducer: createReducer(
    initialState,
    on(LexikonActions.hausmittelPageEntered, request.loading('hausmittelTopSymptoms')),
    on(
      LexikonApiActions.loadTopHausmittelSymptomsSuccess,
      request.succeeded('hausmittelTopSymptoms', 'symptoms'),
    ),
    on(LexikonApiActions.loadTopHausmittelSymptomsFailed, request.failed('hausmittelTopSymptoms')),

    on(
      LexikonActions.hausmittelPageEntered,
      LexikonActions.loadHausmittelList,
      request.loading('hausmittelList'),
    ),
    on(LexikonApiActions.loadHausmittelListSuccess, request.succeeded('hausmittelList', 'response')),
    on(LexikonApiActions.loadHausmittelListFailed, request.failed('hausmittelList')),

    on(LexikonActions.loadHausmittel, (state, { id }): LexikonState =>
      withHausmittel(state, id, (request) => requestLoading(request)),
    ),
    on(LexikonApiActions.loadHausmittelSuccess, (state, { id, response }): LexikonState =>
      withHausmittel(state, id, (request) => requestSucceeded(request, response)),
    ),
    on(LexikonApiActions.loadHausmittelFailed, (state, { id }): LexikonState =>
      withHausmittel(state, id, (request) => requestFailed(request)),
    ),

    on(LexikonActions.hausmittelPageEntered, favorites.loading),
    on(LexikonActions.loadFavoriteHausmittelSuccess, favorites.loaded('favorites')),
    on(LexikonActions.loadFavoriteHausmittelFailed, favorites.notLoaded),
    on(LexikonActions.addFavoriteHausmittel, favorites.tapped('hausmittelId', true)),
    on(LexikonActions.removeFavoriteHausmittel, favorites.tapped('hausmittelId', false)),
    on(
      LexikonActions.addFavoriteHausmittelSuccess,
      LexikonActions.removeFavoriteHausmittelSuccess,
      favorites.saved,
    ),
    on(
      LexikonActions.addFavoriteHausmittelFailed,
      LexikonActions.removeFavoriteHausmittelFailed,
      favorites.refused,
    ),
  ),
});

export const { selectHausmittelTopSymptoms, selectHausmittelList } = lexikonFeature;

/** Nothing when nobody has asked for it. */
export const selectHausmittelById = (id: string) =>
  createSelector(lexikonFeature.selectHausmittel, ({ [id]: request }) => request);

export const selectHausmittelByIds = (ids: readonly string[]) =>
  createSelector(selectHausmittelList, ({ data, error }) => ({
    data: data && toListItems(pickByIds(data, ids)),
    error,
  }));

/** Whoever searches sees why a remedy was found; the empty term finds all. */
export const selectHausmittelByTerm = (term: string) =>
  createSelector(selectHausmittelList, ({ data, error }) => ({
    data:
      data &&
      filterBySearchTerm(data, term).map(({ id, titel, imageUrl, synonyme, wirkt_gegen }): LexikonEntry => ({
        id,
        title: titel,
        imageUrl,
        subtitle: term && [...synonyme, ...wirkt_gegen].join(', '),
      })),
    error,
  }));

const selectFavoriteIds = createSelector(lexikonFeature.selectHausmittelFavorites, bookmarkedIds);

export const selectIsFavorite = (id: string) => createSelector(selectFavoriteIds, (ids) => ids.includes(id));

/** Ids say nothing without the list of all remedies: it takes both. Remedies that are gone are left out. */
export const selectHausmittelFavorites = createSelector(
  selectHausmittelList,
  lexikonFeature.selectHausmittelFavorites,
  selectFavoriteIds,
  ({ data, error }, { list }, ids) => ({
    data: list.data && data && toListItems(pickByIds(data, ids)),
    error: error ?? list.error,
  }),
);
