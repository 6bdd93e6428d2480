import { createAction, createActionGroup, emptyProps, props } from '@ngrx/store';
import type { HealthServiceType } from '@vylo/booking/public/health-service-type';
import type { LocationSearchValue } from '@vylo/core/places/location-search-value';
import { withReason } from '@vylo/core/request/gone';
import type { Pharmacy, PharmacySearchResponse } from './pharmacy';
import type { PharmacySearchForm, PharmacySearchParams, PhoneLocation } from './pharmacy-search';

interface OnePharmacy {
  pharmacyId: string;
}

export const PharmacyActions = {
  pharmacyDetailPageEntered: createAction('[Pharmacy] Detail Page Entered', props<OnePharmacy>()),
  currentLocationUpdated: createAction(
    '[Pharmacy] Search Nearest Pharmacies',
    props<{ location: PhoneLocation }>(),
  ),
  searchPharmaciesSucceeded: createAction(
    '[Pharmacy API] Search Pharmacies Success',
    props<{
      searchParams: PharmacySearchParams;
      append: boolean;
      pharmacySearchResponse: PharmacySearchResponse;
    }>(),
  ),
  searchClickAndCollectPharmaciesSucceeded: createAction(
    '[Pharmacy API] Search Click And Collect Pharmacies Success',
    props<{ pharmacySearchResponse: PharmacySearchResponse }>(),
  ),
  ...createActionGroup({
    source: 'Pharmacy',
    events: {
      'Pharmacy Search Page Entered': emptyProps(),
      /** What the preset holds cannot be taken away from the search. */
      'Pharmacy Search Modal Opened': props<{ preset?: Partial<PharmacySearchForm> }>(),
      'Pharmacy Card Clicked': props<OnePharmacy>(),
      'Pharmacy Service Detail Page Entered': props<{ pharmacyService: HealthServiceType }>(),
      'Call Pharmacy For Service': emptyProps(),
      'Load Pharmacy Retried': props<OnePharmacy>(),
      'Retry Loading My Pharmacies Clicked': emptyProps(),

      /** `append`: a further page of the same search. */
      'Search Pharmacies': props<{
        searchParams: PharmacySearchParams;
        append: boolean;
        location?: Pick<LocationSearchValue, 'lat' | 'lon' | 'isCurrentLocation'> | null;
      }>(),
      'Search Pharmacy Next Page': emptyProps(),
      'Search Form Updated': props<{ searchForm: Partial<PharmacySearchForm> }>(),
      /** Of a filter chip. */
      'Remove Active Filter': props<{ key: string }>(),
      'Retry Search Clicked': emptyProps(),
      /** Nothing is asked for, and nobody knows where the phone is. */
      'Search Cleared': emptyProps(),

      'Add Favorite Pharmacy': props<{ pharmacy: Pharmacy }>(),
      'Remove Favorite Pharmacy': props<{ pharmacy: Pharmacy }>(),
    },
  }),
  ...createActionGroup({
    source: 'Pharmacy API',
    events: {
      'Search Pharmacies Failed': emptyProps(),
      'Search Click And Collect Pharmacies Failed': emptyProps(),
      'Load Pharmacy Success': props<{ pharmacy: Pharmacy }>(),
      'Load Pharmacy Failed': withReason,
      'Load My Pharmacies Succeeded': props<{ myPharmacies: Pharmacy[] }>(),
      'Load My Pharmacies Failed': emptyProps(),
      'Add Favorite Pharmacy Succeeded': props<{ pharmacy: Pharmacy }>(),
      'Add Favorite Pharmacy Failed': emptyProps(),
      'Remove Favorite Pharmacy Succeeded': props<{ pharmacy: Pharmacy }>(),
      'Remove Favorite Pharmacy Failed': emptyProps(),
    },
  }),
};
