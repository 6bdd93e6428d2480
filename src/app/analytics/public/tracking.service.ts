import { Injectable } from '@angular/core';
import type { RouterNavigatedPayload } from '@ngrx/router-store';
import { logger } from '@vylo/core/logger/logger';
import { environment } from '@vylo/core/settings/environment';
import { trackingPageIds } from './tracking-pages';

export interface TrackingPage {
  /** Absent where analytics has no name for the route. */
  pageId?: string;
}

interface RouteLevel {
  routeConfig: { path?: string } | null;
  firstChild?: RouteLevel | null;
}

/** Knows by which name analytics calls the page that the user sees. */
@Injectable({ providedIn: 'root' })
export class TrackingService {
  private currentPage: TrackingPage = { pageId: trackingPageIds.get('/') };

  getActualPage(): TrackingPage {
    return this.currentPage;
  }

  /** Gives the new page; null, while the app is developed, for a route that the table lacks. */
  triggerPageViewEvent(payload: RouterNavigatedPayload): TrackingPage | null {
    const path = this.getRouteSegments(payload.routerState.root.firstChild);
    const pageId = trackingPageIds.get(path);
    if (!pageId && !environment.production) {
      logger.error('Missing tracking page', new Error(`Missing tracking page name for route '${path}'`));
      return null;
    }
    return (this.currentPage = { pageId });
  }

  /** The address as the routes are configured, such as /doctor/list/:id. */
  private getRouteSegments(route: RouteLevel | null | undefined): string {
    if (!route) return '';
    const path = route.routeConfig?.path;
    return (path ? `/${path}` : '') + this.getRouteSegments(route.firstChild);
  }
}
