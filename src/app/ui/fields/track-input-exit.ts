import { trackUiEvent } from '@vylo/core/tracking/ui-event-tracking';

export function trackInputExit(element: Element, label: string | undefined): void {
  trackUiEvent({
    element,
    schema: {
      trigger: 'select',
      label: label || 'unknown',
      component: 'input',
      component_event: 'input_exit',
    },
  });
}
