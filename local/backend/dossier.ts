/*
 * Serves the whole dossier of an account, the personal labels on its entries and the records that
 * introduce it. Records keep only label ids, while names and colours live in a list of their own,
 * and toEntry joins the two each time an entry goes out. That is why renaming or deleting a label
 * needs no change to the records. The label routes alter that list in place.
 */
import { Hono } from 'hono';
import type { PersonalLabel } from '../../src/app/dossier/public/personal-label.ts';
import type { Account } from '../accounts.ts';
import { fromNow } from '../from-now.ts';
import { keptFor } from '../kept.ts';
import { type HealthRecord, recordKind, recordsOf } from './records.ts';
import { refuse } from './refuse.ts';
import type { Signed } from './signed.ts';

const MAX_LABELS = 10;

/**
 * The label routes push into, splice and edit what this returns, so they depend on getting the
 * same array again for the same account.
 */
const labelsOf = keptFor(({ labels, profile }) => fromNow(labels, profile.language));

/** The entry that explains the dossier. */
const introductions = recordKind('EDUCATION', () => ({}));

/** As the app gets it: with the labels as they are called now, and without those that are gone. */
export const toEntry = <Kept extends HealthRecord>(account: Account, record: Kept) => ({
  ...record,
  labels: labelsOf(account).filter(({ id }) => record.labels.includes(id)),
});

/** The list of all that the dossier holds, and the labels to mark it with. */
export function dossier(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.get('/dossier', (context) => {
    const account = context.get('account');
    const items = recordsOf(account).map((record) => toEntry(account, record));
    return context.json({ items, notAllItemsLoaded: false });
  });
  app.put('/dossier/:id/labels', async (context) => {
    const item = recordsOf(context.get('account')).find(({ id }) => id === context.req.param('id'));
    if (!item) return refuse(context, 404, 'UNKNOWN_ITEM');
    // Replaces all labels of the entry; an empty list takes them off. Ids that match no label are
    // kept here but don't show, and the order sent doesn't matter, because toEntry goes by the
    // order of the account's list.
    item.labels = (await context.req.json<PersonalLabel[]>()).map(({ id }) => id);
    return context.body(null, 204);
  });

  app.post('/dossier/education', (context) =>
    context.json(introductions.add(context.get('account'), { read: false }), 201),
  );
  app.post('/dossier/education/:id/read', (context) => {
    const introduction = introductions.find(context.get('account'), context.req.param('id'));
    if (!introduction) return refuse(context, 404, 'UNKNOWN_ITEM');
    introduction.read = true;
    return context.body(null, 204);
  });
  app.delete('/dossier/education/:id', (context) =>
    introductions.remove(context.get('account'), context.req.param('id'))
      ? context.body(null, 204)
      : refuse(context, 404, 'UNKNOWN_ITEM'),
  );

  return app.route('/dossier-labels', labels());
}

/**
 * Holds for "#1A2b3C" and a name of 20 characters, not for "#abc" or an empty name.
 */
const isLabel = ({ id, name, color }: PersonalLabel) =>
  id && name && name.length <= 20 && /^#[\da-f]{6}$/i.test(color);

function labels(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.get('/', (context) => context.json(labelsOf(context.get('account'))));
  app.post('/', async (context) => {
    const kept = labelsOf(context.get('account'));
    const label = await context.req.json<PersonalLabel>();
    const known = kept.find(({ id }) => id === label.id);
    // Comes before the checks, so sending the same new label twice gives back the kept one with
    // status 200, adds no duplicate and works even when the list is full.
    if (known) return context.json(known);
    if (!isLabel(label)) return refuse(context, 400, 'INVALID_LABEL');
    if (kept.length >= MAX_LABELS) return refuse(context, 409, 'TOO_MANY_LABELS');
    const { id, name, color } = label;
    kept.push({ id, name, color });
    return context.json({ id, name, color }, 201);
  });
  app.put('/:id', async (context) => {
    const known = labelsOf(context.get('account')).find(({ id }) => id === context.req.param('id'));
    if (!known) return refuse(context, 404, 'UNKNOWN_LABEL');
    const label = await context.req.json<PersonalLabel>();
    if (!isLabel(label)) return refuse(context, 400, 'INVALID_LABEL');
    Object.assign(known, { name: label.name, color: label.color });
    return context.body(null, 204);
  });
  app.delete('/:id', (context) => {
    const kept = labelsOf(context.get('account'));
    const index = kept.findIndex(({ id }) => id === context.req.param('id'));
    // findIndex gives -1 when nothing matches, and splice(-1, 1) would take off the last label.
    if (index < 0) return refuse(context, 404, 'UNKNOWN_LABEL');
    kept.splice(index, 1);
    return context.body(null, 204);
  });
  return app;
}
