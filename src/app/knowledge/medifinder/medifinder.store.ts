import { createFeature, createReducer, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestFailed,
  requestLoading,
  requestSucceeded,
  requestsOf,
} from '@vylo/core/request/request-state';
import type {
  Medicament,
  MedicamentDetails,
  MedicamentFilterCount,
  MedicamentSearchPage,
  MedicamentsFilter,
} from '../public/medicament';
import { loadMedicamentDetailsSuccess } from '../public/medifinder.actions';
import { type Bookmarks, bookmarksOf, initialBookmarks } from '../shared/bookmarks';
import type { TopSymptom } from '../shared/top-symptoms';
import { defaultMedicamentsFilter } from './medicaments-filter';
import { MedifinderActions, MedifinderApiActions } from './medifinder.actions';

type DetailsRequest = RequestState<MedicamentDetails | undefined>;

export interface MedifinderState {
  topSymptoms: RequestState<readonly TopSymptom[] | undefined>;
  /** Of the last search, without its short words. */
  searchTerm: string;
  /** All pages that have come so far, in one. */
  medicaments: RequestState<MedicamentSearchPage | undefined>;
  filter: MedicamentsFilter;
  /** What another filter would leave, while the user chooses one. */
  filterCount: RequestState<MedicamentFilterCount | undefined>;
  /** By product number: pages of several medicines may wait in the history. */
  medicamentDetails: Partial<Record<number, DetailsRequest>>;
  favorites: Bookmarks;
  /** The marked medicines as the backend told of them last. */
  favoriteMedicaments: readonly Medicament[];
  /** The search for a scanned code. */
  barcode: RequestState<undefined>;
}

const nothingAsked = initialRequestState<undefined>();

const initialState: MedifinderState = {
  topSymptoms: nothingAsked,
  searchTerm: '',
  medicaments: nothingAsked,
  filter: defaultMedicamentsFilter,
  filterCount: nothingAsked,
  medicamentDetails: {},
  favorites: initialBookmarks,
  favoriteMedicaments: [],
  barcode: nothingAsked,
};

function withDetails(
  state: MedifinderState,
  productNumber: number,
  update: (request: DetailsRequest) => DetailsRequest,
): MedifinderState {
  const { medicamentDetails } = state;
  const request = update(medicamentDetails[productNumber] ?? nothingAsked);
  return { ...state, medicamentDetails: { ...medicamentDetails, [productNumber]: request } };
}

/** The backend may have got a new medicine meanwhile, which moves one from the last page to this one. */
function append(known: MedicamentSearchPage | undefined, data: MedicamentSearchPage): MedicamentSearchPage {
  const content = known?.content ?? [];
  const numbers = new Set(content.map(({ productNumber }) => productNumber));
  const added = data.content.filter(({ productNumber }) => !numbers.has(productNumber));
  return { ...data, content: [...content, ...added] };
}

const request = requestsOf(initialState);
const favorites = bookmarksOf<MedifinderState>('favorites');

export const medifinderFeature = createFeature({
  name: 'medifinder',
  reducer: createReducer(
    initialState,
    on(
      MedifinderActions.medicamentsPageEntered,
      MedifinderActions.loadTopMedicamentsSymptoms,
      request.loading('topSymptoms'),
    ),
    on(MedifinderApiActions.loadTopMedicamentsSymptomsSuccess, request.succeeded('topSymptoms', 'symptoms')),
    on(MedifinderApiActions.loadTopMedicamentsSymptomsFailed, request.failed('topSymptoms')),

    on(MedifinderActions.searchMedicaments, (state, { term }): MedifinderState => ({
      ...state,
      searchTerm: term,
      medicaments: requestLoading(initialState.medicaments),
    })),
    on(MedifinderApiActions.searchMedicamentsSuccess, request.succeeded('medicaments', 'data')),
    on(MedifinderActions.loadNextPage, request.loading('medicaments')),
    on(MedifinderApiActions.loadNextPageSucceeded, (state, { data }): MedifinderState => ({
      ...state,
      medicaments: requestSucceeded(state.medicaments, append(state.medicaments.data, data)),
    })),
    on(
      MedifinderApiActions.searchMedicamentsFailed,
      MedifinderApiActions.loadNextPageFailed,
      (state): MedifinderState => ({ ...state, medicaments: requestFailed(initialState.medicaments) }),
    ),
    on(MedifinderActions.resetSearch, (state): MedifinderState => ({
      ...state,
      searchTerm: '',
      medicaments: initialState.medicaments,
      filter: defaultMedicamentsFilter,
    })),

    on(
      MedifinderActions.setFilter,
      MedifinderActions.setFilterFromQueryParam,
      (state, { filter }): MedifinderState => ({ ...state, filter }),
    ),
    on(MedifinderActions.removeFilter, (state, { filterKey }): MedifinderState => ({
      ...state,
      filter: { ...state.filter, [filterKey]: false },
    })),
    on(MedifinderActions.resetDefaultFilter, (state): MedifinderState => ({
      ...state,
      filter: defaultMedicamentsFilter,
    })),
    on(MedifinderActions.getFilterCount, request.loading('filterCount')),
    on(MedifinderApiActions.getFilterCountSuccess, request.succeeded('filterCount', 'data')),
    on(MedifinderApiActions.getFilterCountFailed, request.failed('filterCount')),
    on(MedifinderActions.filterClosed, (state): MedifinderState => ({
      ...state,
      filterCount: initialState.filterCount,
    })),

    on(MedifinderActions.loadMedicamentDetails, (state, { productNr }): MedifinderState =>
      withDetails(state, productNr, (request) => requestLoading(request)),
    ),
    on(loadMedicamentDetailsSuccess, (state, { data }): MedifinderState =>
      withDetails(state, data.productNumber, (request) => requestSucceeded(request, data)),
    ),
    on(MedifinderApiActions.loadMedicamentDetailsFailed, (state, { productNr, error }): MedifinderState =>
      withDetails(state, productNr, (request) => requestFailed(request, error)),
    ),

    on(
      MedifinderActions.medicamentsPageEntered,
      MedifinderActions.loadFavoriteMedicaments,
      favorites.loading,
    ),
    on(
      MedifinderApiActions.loadFavoriteMedicamentsSuccess,
      (state, { favoriteMedicaments }): MedifinderState => {
        const ids = favoriteMedicaments.map(({ productNumber }) => String(productNumber));
        return { ...favorites.loaded('ids')(state, { ids }), favoriteMedicaments };
      },
    ),
    on(MedifinderApiActions.loadFavoriteMedicamentsFailed, favorites.notLoaded),
    on(MedifinderActions.addFavoriteMedicament, favorites.tapped('productNumber', true)),
    on(MedifinderActions.removeFavoriteMedicament, favorites.tapped('productNumber', false)),
    on(
      MedifinderApiActions.addFavoriteMedicamentSuccess,
      MedifinderApiActions.removeFavoriteMedicamentSuccess,
      favorites.saved,
    ),
    on(
      MedifinderApiActions.addFavoriteMedicamentFailed,
      MedifinderApiActions.removeFavoriteMedicamentFailed,
      MedifinderApiActions.changeOfFavoritesUnanswered,
      favorites.refused,
    ),

    on(MedifinderActions.goMedicamentByBarcode, request.loading('barcode')),
    on(
      MedifinderActions.medicamentsPageLeft,
      MedifinderApiActions.goMedicamentByBarcodeFailedNotFound,
      MedifinderApiActions.goMedicamentByBarcodeFailedNetwork,
      (state): MedifinderState => ({ ...state, barcode: initialState.barcode }),
    ),
  ),
});
