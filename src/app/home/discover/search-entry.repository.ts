import { Injectable, inject } from '@angular/core';
import { CmsContentType, CmsLocale } from '@vylo/core/content/cms';
import { ContentClient } from '@vylo/core/content/content-client';
import type { IconName } from '@vylo/ui/icon/icon.component';
import type { Observable } from 'rxjs';
import { map } from 'rxjs/operators';
import type { SearchEntry } from './search-entry';

interface SearchEntryFields {
  action?: string;
  icon?: IconName;
  routerLink?: string;
  queryParameters?: { key: string; value: string }[];
  children?: { sys: { id: string } }[];
  tags?: string[];
  initialRecommendations?: boolean;
  serviceForAccessCheck?: string;
}

/** More than there will ever be; without a limit only the first hundred would come. */
const LIMIT = 1000;

@Injectable({ providedIn: 'root' })
export class SearchEntryRepository {
  private readonly client = inject(ContentClient);

  getSearchEntries(locale: CmsLocale = CmsLocale.de): Observable<SearchEntry[]> {
    const query = { content_type: CmsContentType.SEARCH_ENTRY, locale, limit: LIMIT, include: 0 };
    return this.client
      .getEntries<SearchEntryFields>(query)
      .pipe(map(({ items }) => items.map(({ sys, fields }) => mapSearchEntry(sys.id, fields))));
  }
}

function mapSearchEntry(id: string, fields: SearchEntryFields): SearchEntry {
  const { queryParameters } = fields;
  return {
    id,
    action: fields.action ?? '',
    icon: fields.icon,
    routerLink: fields.routerLink,
    queryParams: queryParameters && Object.fromEntries(queryParameters.map(({ key, value }) => [key, value])),
    subItems: (fields.children ?? []).map(({ sys }) => sys.id),
    searchTags: fields.tags ?? [],
    initialRecommendations: fields.initialRecommendations ?? false,
    serviceForAccessCheck: fields.serviceForAccessCheck,
  };
}
