import { inject } from '@angular/core';
import { type ActivatedRouteSnapshot, Router } from '@angular/router';
import { injectTexts, textAt } from '@vylo/core/texts/texts';
import { serviceFeatureRegistry } from '@vylo/services/public/service-feature-registry';

const hasId = ({ routeConfig, children }: ActivatedRouteSnapshot): boolean =>
  Boolean(routeConfig?.path?.includes(':')) || children.some(hasId);

const areaOf = (address = ''): string | undefined => address.split(/[/?#]/)[1];

/** Of an area with several services, the one that begins at its shortest address has given it its name. */
const SERVICES = serviceFeatureRegistry.all
  .filter(({ startUrl }) => startUrl)
  .sort((one, other) => (one.startUrl ?? '').length - (other.startUrl ?? '').length);

/** Their headings name the user. */
const PERSONAL_PAGES: Readonly<Record<string, string>> = {
  '/page/home': 'layout.tabs.home',
  '/auth/profile/overview': 'layout.common.profile',
};

/**
 * What the window is called while a page shows. The browser's history keeps it, for whoever uses the computer next:
 * a page whose address holds an id is about a person or an illness, and is called like its service.
 */
export function injectWindowName(): (heading: string | undefined) => string | undefined {
  const router = inject(Router);
  const texts = injectTexts();
  return (heading) => {
    const [path = ''] = router.url.split(/[?#]/);
    const ownName = PERSONAL_PAGES[path];
    if (ownName) return textAt(texts(), ownName);
    if (!hasId(router.routerState.snapshot.root)) return heading;
    const area = areaOf(router.url);
    const service = SERVICES.find(({ startUrl }) => areaOf(startUrl) === area);
    return service && textAt(texts(), `services.${service.layoutKey}.title`);
  };
}
