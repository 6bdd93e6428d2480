import { ChangeDetectionStrategy, Component, importProvidersFrom } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { StoreModule } from '@ngrx/store';
import { GeolocationService } from '@vylo/core/device/geolocation.service';
import { type City, citiesFeature, citiesLoaded, selectCities } from '@vylo/core/places/cities.store';
import type { LocationSearchValue } from '@vylo/core/places/location-search-value';
import { TEXTS, setUpApp } from '../../../testing/app';
import { typeInto } from '../../../testing/fields';
import { Subject, firstValueFrom } from 'rxjs';
import { findPlaces } from './find-places';
import { TypeaheadLocationComponent } from './typeahead-location.component';

const city = (id: number, name: string, zipcode: string) => ({
  id,
  city: name,
  zipcode,
  latitude: id,
  longitude: 8,
});

@Component({
  imports: [ReactiveFormsModule, TypeaheadLocationComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<vylo-typeahead-location [formControl]="place" (vyloChange)="told.push($event)" />',
})
class HostComponent {
  readonly place = new FormControl<LocationSearchValue | null>(null);
  readonly told: unknown[] = [];
}

describe('place picker', () => {
  const setUp = async (currentPosition = () => Promise.resolve({ lat: 47, lon: 7 })) => {
    const { store } = setUpApp([
      importProvidersFrom(StoreModule.forFeature(citiesFeature)),
      { provide: GeolocationService, useValue: { currentPosition } },
    ]);
    store.dispatch(
      citiesLoaded({ cities: [city(1, 'Zürich', '8001'), city(2, 'Bern', '3000'), city(3, 'Zug', '6300')] }),
    );
    const cities = store.selectSignal(selectCities)();
    const fixture = TestBed.createComponent(HostComponent);
    const page = fixture.nativeElement as HTMLElement;
    document.body.append(page);
    await fixture.whenStable();
    const { place, told } = fixture.componentInstance;
    const valueOf = (wanted: City | undefined, radius: number): LocationSearchValue | null =>
      wanted
        ? { city: wanted, lat: wanted.latitude, lon: wanted.longitude, isCurrentLocation: false, radius }
        : null;
    const open = async () => {
      page.querySelector<HTMLElement>('[aria-haspopup]')?.click();
      await expect.poll(() => document.querySelector('ion-modal.show-modal vylo-list-item')).toBeTruthy();
    };
    const useCurrentLocation = async () => {
      await open();
      document.querySelector<HTMLElement>('ion-modal vylo-list-item')?.click();
      await fixture.whenStable();
    };
    const slideTo = async (radius: number) => {
      const slider = page.querySelector<HTMLInputElement>('input[type=range]');
      if (!slider) throw new Error('There is no slider');
      slider.value = String(radius);
      slider.dispatchEvent(new Event('change'));
      await fixture.whenStable();
    };
    return { store, fixture, page, place, told, cities, valueOf, useCurrentLocation, slideTo };
  };

  it('finds a place by the beginning of its name or post code', async () => {
    const { cities } = await setUp();
    const found = (text: string) => findPlaces(text, cities).map(({ label }) => label);
    expect(found('')).toEqual([]);
    expect(found('ZU')).toEqual(['Zug, 6300', 'Zürich, 8001']);
    expect(found('zürich, 8')).toEqual(['Zürich, 8001']);
    expect(found('30')).toEqual(['Bern, 3000']);
    expect(found('ern')).toEqual([]);
    const many = Array.from({ length: 30 }, () => cities[0] as City);
    expect(findPlaces('b', many)).toHaveLength(20);
  });

  it('searches around the place that the form has set last', async () => {
    const { fixture, page, place, told, cities, valueOf, slideTo } = await setUp();
    const [bern, zug] = cities;
    place.setValue(valueOf(bern, 15_000));
    place.setValue(valueOf(zug, 20_000));
    await fixture.whenStable();
    expect(told).toEqual([]);
    expect(place.dirty).toBe(false);

    await slideTo(25);
    expect(told).toEqual([valueOf(zug, 25_000)]);
    expect(place.value).toEqual(valueOf(zug, 25_000));

    page.querySelector<HTMLElement>('[aria-label="Eingabe löschen"]')?.click();
    await fixture.whenStable();
    expect(place.value).toBeNull();
    expect(page.querySelector('vylo-range')).toBeNull();
    place.setValue(null);
    place.setValue(valueOf(zug, 0));
    await fixture.whenStable();
    expect(page.querySelector('vylo-range')?.textContent).toContain('10 km');
  });

  it('takes the place where the phone is', async () => {
    const { place, useCurrentLocation } = await setUp();
    await useCurrentLocation();
    expect(place.value).toMatchObject({
      city: { id: null, label: TEXTS.common.components.locationSearch.currentLocation },
      lat: 47,
      lon: 7,
      isCurrentLocation: true,
      radius: 10_000,
    });
  });

  it('lets nobody wait for the position who types a town meanwhile', async () => {
    const position = new Subject<{ lat: number; lon: number }>();
    const { fixture, place, useCurrentLocation } = await setUp(() => firstValueFrom(position));
    await useCurrentLocation();
    const search = document.querySelector<HTMLInputElement>('ion-modal input');
    if (!search) throw new Error('There is no search');
    typeInto(search, 'Be');
    position.next({ lat: 47, lon: 7 });
    await fixture.whenStable();
    expect(place.value).toBeNull();
  });

  it('keeps its place when the phone does not tell where it is', async () => {
    const { store, fixture, place, cities, valueOf, useCurrentLocation } = await setUp(() =>
      Promise.reject(new Error('refused')),
    );
    const dispatched = vi.spyOn(store, 'dispatch');
    place.setValue(valueOf(cities[0], 10_000));
    await fixture.whenStable();
    await useCurrentLocation();
    expect(place.value).toEqual(valueOf(cities[0], 10_000));
    expect(dispatched).toHaveBeenCalledWith(
      expect.objectContaining({ message: TEXTS.common.error.noAccessToLocation }),
    );
  });
});
