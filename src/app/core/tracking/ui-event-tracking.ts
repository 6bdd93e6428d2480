export interface TrackingBusinessObject {
  entity_id: string;
  entity_type: string;
}

export interface TrackingSchema {
  trigger: 'select' | 'display';
  /** What was touched; sent in lower case. */
  label: string;
  component: string;
  component_event: string;
  start_state?: string;
  end_state?: string;
  options?: Record<string, string | number | boolean | null>;
  media_type?: string;
  media_interaction_type?: string;
}

export interface UiTrackingEvent {
  /** Only tells whether it happened inside a modal; null when no element took part. */
  element: Element | null;
  schema: TrackingSchema;
  businessObjects?: readonly TrackingBusinessObject[];
}

/** Raised on the document, so that no component needs the tracker. */
export const TRACKING_EVENT = 'tracking:custom';

export function trackUiEvent(event: UiTrackingEvent): void {
  document.dispatchEvent(new CustomEvent(TRACKING_EVENT, { bubbles: true, detail: event }));
}

/** One line, without the indentation of a template. The empty text stays empty. */
export const toTrackingLabel = (text = ''): string => text.trim().replace(/\s+/g, ' ');

/** For what has no label of its own: what it says on the screen, with a blank between its lines. */
export const trackingLabelFromElement = (element: HTMLElement): string => toTrackingLabel(element.innerText);

/**
 * What people choose or fill in is theirs. The caption is sent only from within an element that says it may be:
 * where nobody can tell anything of themselves, or is asked on behalf of analytics.
 */
export const labelOfAnswer = (element: Element, caption: string): string =>
  element.closest('[data-tracking-allowed]') ? caption : 'answer';

/** Of latitude and longitude as much as names a part of a town, but no house. */
export const toTrackingDegrees = (degrees: number | undefined): number | null =>
  degrees === undefined ? null : Number(degrees.toFixed(2));

/** Stands for a value without showing it: the same text for the same value. */
export async function obfuscateTrackingValue(value: string): Promise<string> {
  const digest = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(value));
  return [...new Uint8Array(digest)].map((byte) => byte.toString(16).padStart(2, '0')).join('');
}
