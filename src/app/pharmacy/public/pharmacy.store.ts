import { type EntityState, createEntityAdapter } from '@ngrx/entity';
import { createFeature, createReducer, on } from '@ngrx/store';
import {
  type RequestState,
  initialRequestState,
  requestLoading,
  requestSucceeded,
  requestsOf,
} from '@vylo/core/request/request-state';
import type { BookableService, Pharmacy, PharmacySearchResponse } from './pharmacy';
import { PharmacyActions } from './pharmacy.actions';
import {
  type PharmacySearchForm,
  type PharmacySearchParams,
  type PhoneLocation,
  defaultPharmacySearchForm,
} from './pharmacy-search';
import { toCompleteSearchForm, withoutFilter } from './pharmacy-search-form';
import { PrescriptionActions } from './prescription.actions';

interface SelectedPharmacy {
  pharmacyId: string;
  /** Absent as long as nobody asked for them. */
  bookableServices?: BookableService[];
}

/** Every pharmacy that the app has read, by id, and which of them belong where. */
export interface PharmacyState extends EntityState<Pharmacy> {
  /** All pages so far. */
  search: RequestState<PharmacySearchResponse | null>;
  /** Of the last page that arrived. */
  searchParams: PharmacySearchParams | null;
  searchForm: PharmacySearchForm;
  /** What the search began with. */
  preset: PharmacySearchForm;
  /** Where the phone is, as long as a pharmacy is being picked. */
  location: PhoneLocation | null;
  /** Where the phone was, if the search began there. */
  currentLocation: { lat: number; lon: number } | null;
  /** The ids of those where a prescription can be picked up. */
  clickAndCollectSearch: RequestState<string[]>;
  /** What that search asked for, so that it can be tried again. */
  clickAndCollectParams: PharmacySearchParams | null;
  /** The ids of the bookmarked ones. */
  myPharmacies: RequestState<string[]>;
  /** One for all pages: whoever shows it looks whether it is the pharmacy of the own address. */
  selected: RequestState<SelectedPharmacy | undefined>;
}

const adapter = createEntityAdapter<Pharmacy>();

const initialState: PharmacyState = adapter.getInitialState({
  search: initialRequestState<PharmacySearchResponse | null>(null),
  searchParams: null,
  searchForm: defaultPharmacySearchForm,
  preset: defaultPharmacySearchForm,
  location: null,
  currentLocation: null,
  clickAndCollectSearch: initialRequestState<string[]>([]),
  clickAndCollectParams: null,
  myPharmacies: initialRequestState<string[]>([]),
  selected: initialRequestState<SelectedPharmacy>(),
});

const idsOf = (pharmacies: Pharmacy[]): string[] => pharmacies.map(({ id }) => id);

function withFavorite(state: PharmacyState, { id }: Pharmacy, favorite: boolean): PharmacyState {
  const others = state.myPharmacies.data.filter((each) => each !== id);
  const myPharmacies = { ...state.myPharmacies, data: favorite ? [...others, id] : others };
  return adapter.updateOne({ id, changes: { favorite } }, { ...state, myPharmacies });
}

const request = requestsOf(initialState);

export const pharmacyFeature = createFeature({
  name: 'pharmacy',
  reducer: createReducer(
    initialState,

    // Search
    on(PharmacyActions.searchPharmacies, (state, { append, location }): PharmacyState => {
      if (append) return { ...state, search: requestLoading(state.search) };
      const currentLocation = location?.isCurrentLocation ? { lat: location.lat, lon: location.lon } : null;
      return { ...state, search: requestLoading(state.search, null), currentLocation };
    }),
    on(
      PharmacyActions.searchPharmaciesSucceeded,
      (state, { searchParams, append, pharmacySearchResponse }): PharmacyState => {
        const before = (append && state.search.data?.content) || [];
        const known = new Set(idsOf(before));
        // Results move between pages, so that one may come twice.
        const content = [...before, ...pharmacySearchResponse.content.filter(({ id }) => !known.has(id))];
        return adapter.setMany(pharmacySearchResponse.content, {
          ...state,
          searchParams,
          search: requestSucceeded(state.search, { ...pharmacySearchResponse, content }),
        });
      },
    ),
    on(PharmacyActions.searchPharmaciesFailed, request.failed('search')),
    on(PharmacyActions.searchCleared, (state): PharmacyState => ({ ...state, search: initialState.search })),
    on(PharmacyActions.pharmacySearchModalOpened, (state, { preset }): PharmacyState => {
      const form = toCompleteSearchForm(preset);
      return { ...state, searchForm: form, preset: form, search: initialState.search, location: null };
    }),
    on(PharmacyActions.searchFormUpdated, (state, { searchForm }): PharmacyState => ({
      ...state,
      searchForm: { ...state.searchForm, ...searchForm },
    })),
    on(PharmacyActions.removeActiveFilter, (state, { key }): PharmacyState => ({
      ...state,
      searchForm: withoutFilter(state.searchForm, key),
    })),
    on(PharmacyActions.currentLocationUpdated, (state, { location }): PharmacyState => ({
      ...state,
      location,
    })),

    // Where a prescription can be picked up
    on(PrescriptionActions.searchPharmaciesClicked, (state, { searchParams }): PharmacyState => ({
      ...state,
      clickAndCollectParams: searchParams,
      clickAndCollectSearch: requestLoading(state.clickAndCollectSearch, []),
    })),
    on(
      PharmacyActions.searchClickAndCollectPharmaciesSucceeded,
      (state, { pharmacySearchResponse: { content } }): PharmacyState =>
        adapter.setMany(content, {
          ...state,
          clickAndCollectSearch: requestSucceeded(state.clickAndCollectSearch, idsOf(content)),
        }),
    ),
    on(PharmacyActions.searchClickAndCollectPharmaciesFailed, request.failed('clickAndCollectSearch')),

    // One pharmacy
    on(
      PharmacyActions.pharmacyDetailPageEntered,
      PharmacyActions.loadPharmacyRetried,
      PrescriptionActions.detailPharmacyPageEntered,
      PrescriptionActions.pharmacyChooseClicked,
      (state, { pharmacyId }): PharmacyState => ({
        ...state,
        selected: requestLoading(
          state.selected,
          state.selected.data?.pharmacyId === pharmacyId ? state.selected.data : { pharmacyId },
        ),
      }),
    ),
    on(PharmacyActions.loadPharmacySuccess, (state, { pharmacy }): PharmacyState => {
      // The bookmark may have changed while the details were on their way.
      const favorite = state.entities[pharmacy.id]?.favorite ?? pharmacy.favorite;
      return adapter.setOne(
        { ...pharmacy, favorite },
        {
          ...state,
          selected: requestSucceeded(state.selected, {
            pharmacyId: pharmacy.id,
            bookableServices: pharmacy.bookableServices,
          }),
        },
      );
    }),
    on(PharmacyActions.loadPharmacyFailed, request.failed('selected', 'error')),

    // The bookmarked ones
    on(
      PharmacyActions.pharmacySearchPageEntered,
      PharmacyActions.pharmacySearchModalOpened,
      PharmacyActions.retryLoadingMyPharmaciesClicked,
      PrescriptionActions.searchPharmacyPageEntered,
      (state): PharmacyState => ({ ...state, myPharmacies: requestLoading(state.myPharmacies, []) }),
    ),
    on(PharmacyActions.loadMyPharmaciesSucceeded, (state, { myPharmacies }): PharmacyState =>
      adapter.setMany(myPharmacies, {
        ...state,
        myPharmacies: requestSucceeded(state.myPharmacies, idsOf(myPharmacies)),
      }),
    ),
    on(PharmacyActions.loadMyPharmaciesFailed, request.failed('myPharmacies')),
    on(PharmacyActions.addFavoritePharmacySucceeded, (state, { pharmacy }): PharmacyState =>
      withFavorite(state, pharmacy, true),
    ),
    on(PharmacyActions.removeFavoritePharmacySucceeded, (state, { pharmacy }): PharmacyState =>
      withFavorite(state, pharmacy, false),
    ),
  ),
});

export const {
  selectPharmacyState,
  selectEntities,
  selectSearch,
  selectSearchParams,
  selectSearchForm,
  selectPreset,
  selectCurrentLocation,
  selectClickAndCollectSearch,
  selectClickAndCollectParams,
  selectMyPharmacies,
  selectSelected,
} = pharmacyFeature;
