import type { Context } from 'hono';
import type { Account } from '../accounts.ts';
import { keptFor } from '../kept.ts';
import type { Signed } from './signed.ts';

type Lexicon = 'conditions' | 'remedies' | 'medicines';

/** In accounts.json: what somebody has marked in each lexicon, by id. */
export type Bookmarks = Partial<Record<Lexicon, string[]>>;

const bookmarksOf = keptFor(({ bookmarks }) => ({
  conditions: new Set(bookmarks.conditions),
  remedies: new Set(bookmarks.remedies),
  medicines: new Set(bookmarks.medicines),
}));

export const idsOfBookmarks = (account: Account, lexicon: Lexicon): string[] => [
  ...bookmarksOf(account)[lexicon],
];

/** Marks the entry `id` of the address, or with DELETE no longer. Twice the same is one bookmark. */
export const changeBookmark = (lexicon: Lexicon) => (context: Context<Signed, `${string}/:id`>) => {
  const bookmarks = bookmarksOf(context.get('account'))[lexicon];
  const id = context.req.param('id');
  if (context.req.method === 'DELETE') bookmarks.delete(id);
  else bookmarks.add(id);
  return context.body(null, 204);
};
