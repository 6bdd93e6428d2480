import { environment } from '@vylo/core/settings/environment';
import type { ReportingClient } from './reporting-client';

/** Milliseconds that belong to the first screen alone. */
const HEAD_START = 3000;

const client = environment.sentryEnabled
  ? new Promise((resolve) => setTimeout(resolve, HEAD_START))
      .then(() => import('./reporting-client'))
      .then(({ connect }) => connect())
  : undefined;

/**
 * Speaks to the client of the error reports, when they are on; what comes before it is loaded waits.
 * Whatever goes wrong here must not be logged, or it would go round in circles.
 */
export function toErrorReports(send: (client: ReportingClient) => void): void {
  client?.then(send).catch(() => undefined);
}
