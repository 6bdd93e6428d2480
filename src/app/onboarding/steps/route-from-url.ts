import type { Router } from '@angular/router';
import { RedirectKey, type RedirectRoute, toRedirectRoute } from '@vylo/core/store/redirects';

/** Leads back to the page that shows now. What the service still needs then comes up there. */
export function routeFromUrl(router: Router, serviceFeature?: string): RedirectRoute {
  const { path, query } = toRedirectRoute(router.parseUrl(router.url));
  return {
    path,
    query: serviceFeature ? { ...query, [RedirectKey.START_ACCESS_CHECK]: serviceFeature } : query,
  };
}
