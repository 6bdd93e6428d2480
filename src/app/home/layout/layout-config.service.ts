import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { CmsLocale } from '@vylo/core/content/cms';
import { logger } from '@vylo/core/logger/logger';
import { environment } from '@vylo/core/settings/environment';
import type { Language } from '@vylo/core/texts/language';
import { injectTexts } from '@vylo/core/texts/texts';
import { defaultLayout } from '@vylo/home/public/default-layout';
import type { LayoutConfig } from '@vylo/home/public/layout-config';
import { getInsurerName } from '@vylo/profile/public/insurer-lookup';
import { type Observable, of } from 'rxjs';
import { catchError, map, retry } from 'rxjs/operators';
import { buildLayoutConfig } from './build-layout-config';

/** Milliseconds for each try: home waits for it. */
const TIME_LIMIT = 8000;

/** Whom a layout is for. */
export interface LayoutRequest {
  insurerId: string;
  language: Language;
  isLoggedIn: boolean;
  trackingGroupId: number | undefined;
}

@Injectable({ providedIn: 'root' })
export class LayoutConfigService {
  private readonly http = inject(HttpClient);
  private readonly texts = injectTexts();
  private readonly address = `${environment.apiUrl}content/layout`;

  /** Never fails: the built-in layout takes the place of one that cannot be had. */
  fetchLayout({ insurerId, language, isLoggedIn, trackingGroupId }: LayoutRequest): Observable<LayoutConfig> {
    const params = {
      insurance: getInsurerName(insurerId) ?? '',
      locale: CmsLocale[language],
      ...(trackingGroupId !== undefined && { trackingGroupId }),
    };
    return this.http
      .get<LayoutConfig>(`${this.address}/${isLoggedIn ? 'user-config' : 'config'}`, {
        params,
        timeout: TIME_LIMIT,
      })
      .pipe(
        retry(2),
        map(buildLayoutConfig),
        catchError((error: unknown) => {
          logger.info('Layout can not be fetched or parsed. Apply default layout', error);
          return of(defaultLayout(this.texts()));
        }),
      );
  }

  hideSpotlight(id: string): Observable<unknown> {
    return this.http.put(`${this.address}/user-config/spotlights/hidden/${encodeURIComponent(id)}`, '');
  }
}
