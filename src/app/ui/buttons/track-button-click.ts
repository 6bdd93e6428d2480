import { trackUiEvent } from '@vylo/core/tracking/ui-event-tracking';

export function trackButtonClick(element: Element, label: string): void {
  trackUiEvent({
    element,
    schema: { trigger: 'select', label, component: 'button', component_event: 'button_click' },
  });
}
