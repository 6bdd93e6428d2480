import type { Context } from 'hono';
import type { Account } from '../accounts.ts';
import { keptFor } from '../kept.ts';
import type { Signed } from './signed.ts';

type Kind = 'conditions' | 'remedies' | 'medicines' | 'pharmacies';

/** In accounts.json: what somebody has marked, by id. */
export type Bookmarks = Partial<Record<Kind, string[]>>;

const bookmarksOf = keptFor(({ bookmarks }) => ({
  conditions: new Set(bookmarks.conditions),
  remedies: new Set(bookmarks.remedies),
  medicines: new Set(bookmarks.medicines),
  pharmacies: new Set(bookmarks.pharmacies),
}));

export const idsOfBookmarks = (account: Account, kind: Kind): string[] => [...bookmarksOf(account)[kind]];

/** Marks the entry `id` of the address, or with DELETE no longer. Twice the same is one bookmark. */
export const changeBookmark = (kind: Kind) => (context: Context<Signed, `${string}/:id${string}`>) => {
  const bookmarks = bookmarksOf(context.get('account'))[kind];
  const id = context.req.param('id');
  if (context.req.method === 'DELETE') bookmarks.delete(id);
  else bookmarks.add(id);
  return context.body(null, 204);
};
