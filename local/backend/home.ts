import { type Context, Hono } from 'hono';
import { normalizeLanguage } from '../../src/app/core/texts/language.ts';
import { keptFor } from '../kept.ts';
import { type Signed, refuse } from './backend.ts';
import { CITIES } from './cities.ts';
import { layoutOf } from './layouts.ts';
import { CARDS, type CardName, toSpotlight } from './spotlights.ts';

const hiddenCardsOf = keptFor(() => new Set<string>());

/** What home, guide and doctors show. */
export function home(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.get('/cities', (context) => context.json(CITIES));
  app.get('/layout/config', (context) => answer(context, false));
  app.get('/layout/user-config', (context) => answer(context, true, hiddenCardsOf(context.get('account'))));
  app.put('/layout/user-config/spotlights/hidden/:id', (context) => {
    const id = context.req.param('id');
    if (!(id in CARDS)) return refuse(context, 404, 'UNKNOWN_SPOTLIGHT');
    hiddenCardsOf(context.get('account')).add(id);
    return context.body(null, 204);
  });
  return app;
}

function answer(context: Context, isUser: boolean, hidden = new Set<string>()) {
  const { insurance = '', locale } = context.req.query();
  const layout = layoutOf(insurance);
  if (!layout) return refuse(context, 400, 'UNKNOWN_INSURER');
  const { cards, reminders, activeServices, teaserCards, shortcutItems, featureCards } = layout;
  const names: CardName[] = isUser ? [...reminders, ...cards] : cards;
  return context.json({
    id: `${insurance.toLowerCase()}-${isUser ? 'user' : 'guest'}`,
    version: '2026.1',
    spotlights: names
      .filter((name) => !hidden.has(name))
      .map((name) =>
        toSpotlight(name, isUser && cards.includes(name), normalizeLanguage(locale), context.req.url),
      ),
    teaserCards,
    shortcutItems,
    featureCards,
    activeServices,
  });
}
