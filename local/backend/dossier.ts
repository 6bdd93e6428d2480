import { Hono } from 'hono';
import type { PersonalLabel } from '../../src/app/dossier/public/personal-label.ts';
import { keptFor } from '../kept.ts';
import { recordKind, recordsOf } from './records.ts';
import { refuse } from './refuse.ts';
import type { Signed } from './signed.ts';

const labelsOf = keptFor((): PersonalLabel[] => []);

/** The entry that explains the dossier. */
const introductions = recordKind('EDUCATION', () => ({}));

/** Labels, and the list of what the dossier holds. */
export function dossier(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.get('/dossier-labels', (context) => context.json(labelsOf(context.get('account'))));
  app.post('/dossier-labels', async (context) => {
    const labels = labelsOf(context.get('account'));
    const { id, name, color } = await context.req.json<PersonalLabel>();
    if (!id || !name || name.length > 20 || !/^#[\da-f]{6}$/i.test(color))
      return refuse(context, 400, 'INVALID_LABEL');
    if (labels.length >= 10) return refuse(context, 409, 'TOO_MANY_LABELS');
    labels.push({ id, name, color });
    return context.json({ id, name, color }, 201);
  });

  app.get('/dossier', (context) =>
    context.json({ items: recordsOf(context.get('account')), notAllItemsLoaded: false }),
  );
  app.post('/dossier/education', (context) =>
    context.json(introductions.add(context.get('account'), { read: false }), 201),
  );
  app.put('/dossier/:id/labels', async (context) => {
    const item = recordsOf(context.get('account')).find(({ id }) => id === context.req.param('id'));
    if (!item) return refuse(context, 404, 'UNKNOWN_ITEM');
    item.labels = await context.req.json<PersonalLabel[]>();
    return context.body(null, 204);
  });
  return app;
}
