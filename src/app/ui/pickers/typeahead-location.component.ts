import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { Store } from '@ngrx/store';
import { GeolocationService } from '@vylo/core/device/geolocation.service';
import { citiesRequested, selectCities, selectCitiesState } from '@vylo/core/places/cities.store';
import type { LocationSearchValue, SearchPlace } from '@vylo/core/places/location-search-value';
import { notifyError } from '@vylo/core/store/core.actions';
import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { injectTexts } from '@vylo/core/texts/texts';
import { RangeComponent } from '@vylo/ui/choices/range/range.component';
import { FieldControl } from '@vylo/ui/fields/field-control';
import { ListItemComponent } from '@vylo/ui/lists/list-item.component';
import { findPlaces } from './find-places';
import { TypeaheadComponent } from './typeahead.component';

/** Kilometres. */
const DEFAULT_RANGE = 10;

/** Takes a Swiss place, or the one where the phone is, and how far around it to search. */
@Component({
  selector: 'vylo-typeahead-location',
  imports: [ListItemComponent, RangeComponent, TypeaheadComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './typeahead-location.component.html',
  styleUrl: './typeahead-location.component.scss',
  hostDirectives: [{ directive: FieldControl, inputs: ['disabled'] }],
})
export class TypeaheadLocationComponent {
  private readonly store = inject(Store);
  private readonly geolocation = inject(GeolocationService);
  private readonly picker = viewChild.required(TypeaheadComponent);
  private readonly citiesState = this.store.selectSignal(selectCitiesState);
  protected readonly field = inject<FieldControl<LocationSearchValue | null>>(FieldControl);
  protected readonly texts = injectTexts();

  readonly vyloChange = output<LocationSearchValue | null>();

  protected readonly findPlaces = findPlaces;
  protected readonly kilometres = (value: number): string => `${value}km`;
  protected readonly cities = this.store.selectSignal<readonly SearchPlace[]>(selectCities);
  protected readonly selectedCity = signal<SearchPlace | null>(null);
  /** Kilometres. */
  protected readonly currentRangeValue = signal(DEFAULT_RANGE);
  protected readonly isLocating = signal(false);
  protected readonly radiusLabel = computed(() =>
    fillPlaceholders(this.texts().common.components.locationSearch.radius, {
      radius: this.currentRangeValue(),
    }),
  );
  protected readonly notFoundText = computed(() => {
    const { success, loading } = this.citiesState();
    const { form, messages, error } = this.texts().common;
    if (success) return form.error.notValidItem;
    return loading ? messages.loading : error.dataLoadingError;
  });

  constructor() {
    this.requestCities();
    this.field.written.subscribe((value) => this.show(value));
  }

  /** Those that are there stay; those that failed to come get another chance. */
  protected requestCities(): void {
    this.store.dispatch(citiesRequested());
  }

  protected choose(place: SearchPlace | null): void {
    // The picker also tells what it starts with.
    if (place === this.selectedCity()) return;
    this.selectedCity.set(place);
    this.field.touch();
    this.report();
  }

  protected changeRadius(kilometres: number): void {
    this.currentRangeValue.set(kilometres);
    this.report();
  }

  protected async useCurrentLocation(): Promise<void> {
    this.isLocating.set(true);
    const { isOpen, searchControl } = this.picker();
    const searchText = searchControl.value;
    const position = await this.geolocation.currentPosition().catch(() => undefined);
    this.isLocating.set(false);
    // Who has closed the list meanwhile, or types a town, has decided otherwise.
    if (!isOpen() || searchControl.value !== searchText) return;
    if (position) this.picker().onSelectItem(this.currentLocation(position.lat, position.lon));
    else this.store.dispatch(notifyError({ message: this.texts().common.error.noAccessToLocation }));
  }

  private show(value: LocationSearchValue | null): void {
    const place = value?.isCurrentLocation ? this.currentLocation(value.lat, value.lon) : value?.city;
    this.selectedCity.set(place ?? null);
    this.currentRangeValue.set(value?.radius ? value.radius / 1000 : DEFAULT_RANGE);
  }

  private report(): void {
    const city = this.selectedCity();
    const value = city && {
      city,
      lat: city.latitude,
      lon: city.longitude,
      isCurrentLocation: city.id === null,
      radius: this.currentRangeValue() * 1000,
    };
    this.field.report(value);
    this.vyloChange.emit(value);
  }

  private currentLocation(latitude: number, longitude: number): SearchPlace {
    const label = this.texts().common.components.locationSearch.currentLocation;
    return { id: null, latitude, longitude, label, city: '', zipcode: '', cityNormalized: '' };
  }
}
