import { type EntityState, createEntityAdapter } from '@ngrx/entity';
import { createAction, createFeature, createReducer, createSelector, on, props } from '@ngrx/store';
import { normalizeForSearch } from '@vylo/core/texts/string-utils';

/** As the backend knows it. */
export interface CityRecord {
  id: number;
  city: string;
  zipcode: string;
  latitude: number;
  longitude: number;
}

export interface City extends CityRecord {
  /** Place and post code. */
  label: string;
  cityNormalized: string;
}

export const citiesRequested = createAction('[Shared City] Cities Requested');
export const citiesLoaded = createAction(
  '[Shared City API] Cities Loaded',
  props<{ cities: CityRecord[] }>(),
);
export const loadCitiesFailed = createAction('[Shared City API] Load Cities Failed');

export interface CitiesState extends EntityState<CityRecord> {
  loading: boolean;
  /** Once true, the cities are not asked for again. */
  success: boolean;
}

const adapter = createEntityAdapter<CityRecord>();
const initialState: CitiesState = adapter.getInitialState({ loading: false, success: false });

export const citiesFeature = createFeature({
  name: 'cities',
  reducer: createReducer(
    initialState,
    // Every place picker asks when it opens; cities that are there stay.
    on(citiesRequested, (state): CitiesState => (state.success ? state : { ...state, loading: true })),
    on(citiesLoaded, (state, { cities }): CitiesState =>
      adapter.setAll(cities, { ...state, loading: false, success: true }),
    ),
    on(loadCitiesFailed, (state): CitiesState => ({ ...state, loading: false })),
  ),
});

export const { selectCitiesState } = citiesFeature;

const { selectAll } = adapter.getSelectors();

export const selectCities = createSelector(selectCitiesState, (state): City[] =>
  selectAll(state)
    .map((city) => ({
      ...city,
      label: `${city.city}, ${city.zipcode}`,
      cityNormalized: normalizeForSearch(city.city),
    }))
    .sort((a, b) => a.label.localeCompare(b.label)),
);
