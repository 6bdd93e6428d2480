import { PRIMARY_OUTLET, type Router } from '@angular/router';
import { RedirectKey, type RedirectRoute } from '@vylo/core/store/redirects';

/** Leads back to the page that shows now. What the service still needs then comes up there. */
export function routeFromUrl(router: Router, serviceFeature?: string): RedirectRoute {
  const { root, queryParams } = router.parseUrl(router.url);
  const segments = root.children[PRIMARY_OUTLET]?.segments ?? [];
  return {
    path: ['/', ...segments.map(({ path }) => path)],
    query: serviceFeature
      ? { ...queryParams, [RedirectKey.START_ACCESS_CHECK]: serviceFeature }
      : queryParams,
  };
}
