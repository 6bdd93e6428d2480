import { trackUiEvent } from '@vylo/core/tracking/ui-event-tracking';

interface Selection {
  element: Element;
  event: 'checkbox_select' | 'radio_select' | 'toggle_select';
  label: string;
  isActive?: boolean;
}

/** A box, an answer or a switch went on, or off. */
export function trackSelection({ element, event, label, isActive = true }: Selection): void {
  trackUiEvent({
    element,
    schema: {
      trigger: 'select',
      label,
      component: 'selection_control',
      component_event: event,
      start_state: isActive ? 'inactive' : 'active',
      end_state: isActive ? 'active' : 'inactive',
    },
  });
}
