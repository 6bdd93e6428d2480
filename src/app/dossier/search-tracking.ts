import { trackUiEvent } from '@vylo/core/tracking/ui-event-tracking';
import { afterPaint } from './after-paint';

const track = (component_event: string, options: Record<string, string | number | null>): void =>
  trackUiEvent({
    element: null,
    schema: { trigger: 'select', label: 'dossier_search', component: 'search', component_event, options },
  });

/** How the user looks for something. What is typed stays here. */
export const trackDossierSearchInitiate = (
  text: string | null,
  search_category: string | null,
  search_label_quantity: number,
): void =>
  track('search_initiate', {
    search_text: text && 'dossier_term',
    search_category,
    search_label_quantity,
  });

/** How many entries show. Who types does not wait for it. */
export const trackDossierSearchResultDisplay = (results_total: number): void =>
  void afterPaint(() => track('search_result_display', { results_total }));
