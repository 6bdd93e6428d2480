import {
  type TrackingBusinessObject,
  type TrackingSchema,
  trackUiEvent,
} from '@vylo/core/tracking/ui-event-tracking';

/** What happens in the search of a lexicon; `label` names the lexicon. */
export const trackSearch = (
  label: string,
  component_event: 'search_initiate' | 'search_result_display' | 'search_result_select',
  options: TrackingSchema['options'],
  businessObjects: TrackingBusinessObject[] = [],
): void =>
  trackUiEvent({
    element: null,
    schema: { trigger: 'select', label, component: 'search', component_event, options },
    businessObjects,
  });
