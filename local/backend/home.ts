/*
 * Serves the city list and the layout of cards, for guests and for people with an account. Both
 * layout routes share answer, which picks the layout by insurer, leaves out the cards that the
 * account has hidden and puts its reminders first. Hidden cards are kept per account as a set of
 * names.
 */
import { type Context, Hono } from 'hono';
import { normalizeLanguage } from '../../src/app/core/texts/language.ts';
import type { Account } from '../accounts.ts';
import { keptFor } from '../kept.ts';
import { refuse } from './refuse.ts';
import type { Signed } from './signed.ts';
import { CITIES } from './cities.ts';
import { layoutOf } from './layouts.ts';
import { remindersOf } from './reminders.ts';
import { CARDS, toSpotlight } from './spotlights.ts';

const hiddenCardsOf = keptFor(() => new Set<string>());

/** What home, guide and doctors show. */
export function home(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.get('/cities', (context) => context.json(CITIES));
  app.get('/layout/config', (context) => answer(context));
  app.get('/layout/user-config', (context) => answer(context, context.get('account')));
  app.put('/layout/user-config/spotlights/hidden/:id', (context) => {
    const id = context.req.param('id');
    if (!(id in CARDS)) return refuse(context, 404, 'UNKNOWN_SPOTLIGHT');
    // Hiding a card twice changes nothing, since the set holds each name once.
    hiddenCardsOf(context.get('account')).add(id);
    return context.body(null, 204);
  });
  return app;
}

/** Guests cannot hide cards: nobody would remember it. */
function answer(context: Context, account?: Account) {
  const { insurance = '', locale } = context.req.query();
  const layout = layoutOf(insurance);
  if (!layout) return refuse(context, 400, 'UNKNOWN_INSURER');
  const { cards, ...rest } = layout;
  // Undefined for guests, so the filter below lets every card through. The cards stay in the order
  // of the layout.
  const hidden = account && hiddenCardsOf(account);
  const names = cards.filter((name) => !hidden?.has(name));
  return context.json({
    id: `${insurance.toLowerCase()}-${account ? 'user' : 'guest'}`,
    version: '2026.1',
    spotlights: [
      ...(account ? remindersOf(account) : []),
      ...names.map((name) =>
        toSpotlight(name, account !== undefined, normalizeLanguage(locale), context.req.url),
      ),
    ],
    ...rest,
  });
}
