import {
  type TrackingBusinessObject,
  type TrackingSchema,
  trackUiEvent,
} from '@vylo/core/tracking/ui-event-tracking';

export const trackSearch = (
  component_event: string,
  options: TrackingSchema['options'],
  businessObjects: TrackingBusinessObject[] = [],
): void =>
  trackUiEvent({
    element: null,
    schema: { trigger: 'select', label: 'medical_conditions', component: 'search', component_event, options },
    businessObjects,
  });
