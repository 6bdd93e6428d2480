import { toTrackingDegrees, trackUiEvent } from '@vylo/core/tracking/ui-event-tracking';
import type { DoctorSearchParams } from './doctor-search';

const track = (component_event: string, options: Record<string, string | number | null>) =>
  trackUiEvent({
    element: null,
    schema: { trigger: 'select', label: 'doctor_search', component: 'search', component_event, options },
  });

export function trackDoctorSearch({ name, specialties, geolocation, ...flags }: DoctorSearchParams): void {
  track('search_initiate', {
    search_text: name && 'doctor_name',
    search_specialities: specialties?.[0] ?? null,
    search_longitude: toTrackingDegrees(geolocation?.longitude),
    search_latitude: toTrackingDegrees(geolocation?.latitude),
    search_radius: geolocation?.radius ?? null,
    search_connectable: String(flags.connectable),
    search_appointment_bookable: String(flags.appointmentsBookable),
  });
}

export const trackDoctorSearchResults = (total: number): void =>
  track('search_result_display', { results_total: total });
