import { HttpTestingController } from '@angular/common/http/testing';
import { importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { DoctorPageActions } from '@vylo/doctors/public/doctor-page.actions';
import { PharmacyActions } from '@vylo/pharmacy/public/pharmacy.actions';
import { setUpApp } from '../../../testing/app';
import { CitiesStoreModule } from './cities-store.module';
import { citiesRequested, selectCities } from '@vylo/core/places/cities.store';

it('loads the cities when a search needs them, again after a failure, and then no more', () => {
  const { store } = setUpApp([importProvidersFrom(CitiesStoreModule)]);
  const backend = TestBed.inject(HttpTestingController);
  const request = () => backend.expectOne(({ url }) => url.endsWith('content/cities'));

  store.dispatch(DoctorPageActions.doctorSearchPageEntered());
  store.dispatch(citiesRequested());
  request().flush('', { status: 500, statusText: 'Broken' });

  store.dispatch(PharmacyActions.pharmacySearchPageEntered());
  request().flush([{ id: 1, city: 'Bern', zipcode: '3000', latitude: 46.9, longitude: 7.4 }]);

  store.dispatch(DoctorPageActions.doctorSearchPageEntered());
  backend.verify();
  expect(
    store
      .selectSignal(selectCities)()
      .map(({ label }) => label),
  ).toEqual(['Bern, 3000']);
});
