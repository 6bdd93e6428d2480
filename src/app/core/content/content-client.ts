import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { environment } from '@vylo/core/settings/environment';
import type { Observable } from 'rxjs';
import { map } from 'rxjs/operators';
import type { ContentAsset, ContentCollection, ContentEntry } from './content.types';

/** `content_type`, `locale`, `order`, `limit`, `select`, `include`, and filters such as `fields.slug`. */
export type ContentQuery = Record<string, string | number>;

/** Reads what editors have published. */
@Injectable({ providedIn: 'root' })
export class ContentClient {
  private readonly http = inject(HttpClient);

  /** Links in the answer are replaced by what they lead to, as deep as `include` says. */
  getEntries<Fields = Record<string, unknown>>(query: ContentQuery): Observable<ContentCollection<Fields>> {
    const { host, spaceId, token } = environment.contentful;
    return this.http
      .get<ContentCollection<Fields>>(`${host}/spaces/${spaceId}/environments/master/entries`, {
        params: query,
        headers: { Authorization: `Bearer ${token}` },
      })
      .pipe(map((answer) => resolveLinks(answer, Number(query['include'] ?? 1))));
  }
}

/** The depth has an end because entries may link to each other in a circle, which the store cannot keep. */
function resolveLinks<Fields>(answer: ContentCollection<Fields>, depth: number): ContentCollection<Fields> {
  const { items, includes } = answer;
  const linked: (ContentEntry<unknown> | ContentAsset)[] = [
    ...items,
    ...(includes?.Entry ?? []),
    ...(includes?.Asset ?? []),
  ];
  const targets = new Map(linked.map((target) => [`${target.sys.type} ${target.sys.id}`, target]));

  const resolve = (value: unknown, levels: number): unknown => {
    if (Array.isArray(value)) return value.map((item) => resolve(item, levels));
    if (typeof value !== 'object' || value === null) return value;
    const { sys } = value as { sys?: { type?: string; linkType?: string; id?: string } };
    if (sys?.type === 'Link') {
      const target = levels > 0 ? targets.get(`${sys.linkType} ${sys.id}`) : undefined;
      return target ? { ...target, fields: resolve(target.fields, levels - 1) } : value;
    }
    return Object.fromEntries(Object.entries(value).map(([key, field]) => [key, resolve(field, levels)]));
  };

  return {
    ...answer,
    items: items.map((item) => ({ ...item, fields: resolve(item.fields, depth) as Fields })),
  };
}
