import { labelOfAnswer, trackUiEvent } from '@vylo/core/tracking/ui-event-tracking';

/** The caption tells what was asked, which may tell what was answered before. */
export function trackInputExit(element: Element, caption: string | undefined, label?: string): void {
  trackUiEvent({
    element,
    schema: {
      trigger: 'select',
      label: label || labelOfAnswer(element, caption || 'unknown'),
      component: 'input',
      component_event: 'input_exit',
    },
  });
}
