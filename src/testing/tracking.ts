import { TRACKING_EVENT, type UiTrackingEvent } from '@vylo/core/tracking/ui-event-tracking';

/** What the collector is told from now on, as one text. */
export function listenToTracking(): () => string {
  const told: unknown[] = [];
  const listen = (event: Event) => told.push((event as CustomEvent<UiTrackingEvent>).detail.schema);
  document.addEventListener(TRACKING_EVENT, listen);
  onTestFinished(() => document.removeEventListener(TRACKING_EVENT, listen));
  return () => JSON.stringify(told);
}
