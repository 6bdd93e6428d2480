import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { CmsLocale } from '@vylo/core/content/cms';
import { logger } from '@vylo/core/logger/logger';
import { ASK_AGAIN_AFTER } from '@vylo/core/request/ask-again';
import { environment } from '@vylo/core/settings/environment';
import { injectTexts } from '@vylo/core/texts/texts';
import { defaultLayout } from '@vylo/home/public/default-layout';
import type { LayoutConfig, LayoutRequest } from '@vylo/home/public/layout-config';
import { getInsurerName } from '@vylo/profile/public/insurer-lookup';
import { EMPTY, type Observable, concat, of, timer } from 'rxjs';
import { catchError, map, retry, switchMap } from 'rxjs/operators';
import { buildLayoutConfig } from './build-layout-config';

/** Milliseconds for each try: home waits for it. */
const TIME_LIMIT = 8000;

@Injectable({ providedIn: 'root' })
export class LayoutConfigService {
  private readonly http = inject(HttpClient);
  private readonly texts = injectTexts();
  private readonly address = `${environment.apiUrl}content/layout`;

  /** Never fails: the built-in layout takes the place of one that cannot be had, until a last try. */
  fetchLayout(request: LayoutRequest): Observable<LayoutConfig> {
    const { insurerId, language, accountId, trackingGroupId } = request;
    const params = {
      insurance: getInsurerName(insurerId) ?? '',
      locale: CmsLocale[language],
      ...(trackingGroupId !== null && { trackingGroupId }),
    };
    const answer$ = this.http
      .get<LayoutConfig>(`${this.address}/${accountId === null ? 'config' : 'user-config'}`, {
        params,
        timeout: TIME_LIMIT,
      })
      .pipe(
        retry(2),
        map((layout) => ({ ...buildLayoutConfig(layout), askedFor: request })),
      );
    // A phone that has just woken up has no line at first.
    const later$ = timer(ASK_AGAIN_AFTER).pipe(
      switchMap(() => answer$),
      catchError(() => EMPTY),
    );
    return answer$.pipe(
      catchError((error: unknown) => {
        logger.info('Layout can not be fetched or parsed. Apply default layout', error);
        return concat(of(defaultLayout(this.texts())), later$);
      }),
    );
  }

  hideSpotlight(id: string): Observable<unknown> {
    return this.http.put(`${this.address}/user-config/spotlights/hidden/${encodeURIComponent(id)}`, '');
  }
}
