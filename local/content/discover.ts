import { CmsContentType } from '../../src/app/core/content/cms.ts';
import { type Text, say } from '../texts.ts';
import rows from './discover.json' with { type: 'json' };
import type { Entry } from './entries.ts';
import { link } from './query.ts';

interface Row {
  action: Text;
  /** More words that find it, with commas between them. */
  tags?: Text;
  icon: string;
  routerLink?: string;
  query?: Record<string, string>;
  service?: string;
  children?: string[];
  recommended?: boolean;
}

/** What the app can do, as people look for it. */
export const SEARCH_ENTRIES: Entry[] = Object.entries<Row>(rows).map(([id, row]) => ({
  id,
  type: CmsContentType.SEARCH_ENTRY,
  fields: (language) => ({
    action: say(row.action, language),
    icon: row.icon,
    routerLink: row.routerLink,
    queryParameters: row.query && Object.entries(row.query).map(([key, value]) => ({ key, value })),
    children: row.children?.map((child) => link('Entry', child)),
    tags: row.tags && say(row.tags, language).split(','),
    initialRecommendations: row.recommended ?? false,
    serviceForAccessCheck: row.service,
  }),
}));
