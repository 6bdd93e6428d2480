import {
  type TrackingBusinessObject,
  toTrackingDegrees,
  trackUiEvent,
} from '@vylo/core/tracking/ui-event-tracking';
import type { Pharmacy } from './pharmacy';
import type { PharmacySearchParams } from './pharmacy-search';
import type { PharmacyServiceFilter } from './pharmacy-service-catalogue';

/** A result that somebody chose. */
export interface PharmacySearchSelection {
  pharmacy: Pharmacy;
  /** From 1. */
  result_position: number;
  results_total: number;
}

const SERVICE_OPTIONS: Readonly<Record<string, PharmacyServiceFilter>> = {
  search_service_allergy_check: 'ALLERGY_CHECK',
  search_service_cardiovascular_check: 'CARDIOVASCULAR_CHECK',
  search_service_diabetes_check: 'DIABETES_CHECK',
  search_service_vaccinations: 'VACCINATIONS',
  search_service_primary_care: 'PRIMARY_CARE',
  search_service_colon_cancer_check: 'COLON_CANCER_SCREENING',
  search_service_skin_check: 'SKIN_CHECK',
};

const track = (
  component_event: string,
  options: Record<string, string | number | boolean | null>,
  label = 'pharmacy_search',
  businessObjects?: TrackingBusinessObject[],
) =>
  trackUiEvent({
    element: null,
    schema: { trigger: 'select', label, component: 'search', component_event, options },
    businessObjects,
  });

export function trackPharmacySearchInitiated(params: PharmacySearchParams): void {
  const { geolocation, name, openOn, serviceFilters } = params;
  track('search_initiate', {
    search_latitude: toTrackingDegrees(geolocation?.latitude),
    search_longitude: toTrackingDegrees(geolocation?.longitude),
    search_radius: geolocation?.radius ?? null,
    search_text: name && 'pharmacy_name',
    search_is_open_now: Boolean(openOn),
    ...Object.fromEntries(
      Object.entries(SERVICE_OPTIONS).map(([option, filter]) => [
        option,
        serviceFilters.includes(filter) || null,
      ]),
    ),
  });
}

export const trackPharmacySearchResultDisplay = (results_total: number): void =>
  track('search_result_display', { results_total });

export const trackPharmacySearchResultSelect = ({
  pharmacy,
  result_position,
  results_total,
}: PharmacySearchSelection): void =>
  track('search_result_select', { results_total, result_position }, 'pharmacy', [
    { entity_id: pharmacy.id, entity_type: 'pharmacy' },
  ]);
