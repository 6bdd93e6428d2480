import { importProvidersFrom } from '@angular/core';
import { StoreModule } from '@ngrx/store';
import { setUpApp } from '../../../testing/app';
import {
  citiesFeature,
  citiesLoaded,
  citiesRequested,
  loadCitiesFailed,
  selectCities,
  selectCitiesState,
} from './cities.store';

const city = (id: number, name: string, zipcode: string) => ({
  id,
  city: name,
  zipcode,
  latitude: 47,
  longitude: 8,
});

describe('cities', () => {
  it('are in the order of their labels and stay once they are there', () => {
    const { store } = setUpApp([importProvidersFrom(StoreModule.forFeature(citiesFeature))]);
    const cities = store.selectSignal(selectCities);
    const state = store.selectSignal(selectCitiesState);

    store.dispatch(citiesRequested());
    store.dispatch(loadCitiesFailed());
    expect(state()).toMatchObject({ loading: false, success: false });

    store.dispatch(
      citiesLoaded({
        cities: [city(1, 'Zürich', '8050'), city(2, 'Aarau', '5000'), city(3, 'Zürich', '8001')],
      }),
    );
    store.dispatch(citiesRequested());
    expect(state().success).toBe(true);
    expect(cities().map(({ label }) => label)).toEqual(['Aarau, 5000', 'Zürich, 8001', 'Zürich, 8050']);
    expect(cities()[1]?.cityNormalized).toBe('zurich');
  });
});
