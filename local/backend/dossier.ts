import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import { keptFor } from '../kept.ts';
import { refuse } from './refuse.ts';
import type { Signed } from './signed.ts';

interface Label {
  id: string;
  name: string;
  color: string;
}

interface DossierItem {
  id: string;
  type: string;
  dateTime: string;
  labels: Label[];
  read: boolean;
}

const dossierOf = keptFor(() => ({ labels: [] as Label[], items: [] as DossierItem[] }));

/** Labels, and the list of what the dossier holds. */
export function dossier(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.get('/dossier-labels', (context) => context.json(dossierOf(context.get('account')).labels));
  app.post('/dossier-labels', async (context) => {
    const { labels } = dossierOf(context.get('account'));
    const { id, name, color } = await context.req.json<Label>();
    if (!id || !name || name.length > 20 || !/^#[\da-f]{6}$/i.test(color))
      return refuse(context, 400, 'INVALID_LABEL');
    if (labels.length >= 10) return refuse(context, 409, 'TOO_MANY_LABELS');
    labels.push({ id, name, color });
    return context.json({ id, name, color }, 201);
  });

  app.get('/dossier', (context) =>
    context.json({ items: dossierOf(context.get('account')).items, notAllItemsLoaded: false }),
  );
  /** The entry that explains the dossier. */
  app.post('/dossier/education', (context) => {
    const item = {
      id: randomUUID(),
      type: 'EDUCATION',
      dateTime: new Date().toISOString(),
      labels: [],
      read: false,
    };
    dossierOf(context.get('account')).items.push(item);
    return context.json(item, 201);
  });
  app.put('/dossier/:id/labels', async (context) => {
    const item = dossierOf(context.get('account')).items.find(({ id }) => id === context.req.param('id'));
    if (!item) return refuse(context, 404, 'UNKNOWN_ITEM');
    item.labels = await context.req.json<Label[]>();
    return context.body(null, 204);
  });
  return app;
}
