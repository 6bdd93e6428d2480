import { type Context, Hono } from 'hono';
import { CmsLocale } from '../../src/app/core/content/cms.ts';
import { environment } from '../../src/app/core/settings/environment.ts';
import { LANGUAGES } from '../../src/app/core/texts/language.ts';
import { type Tone, pictureUrl } from '../pictures.ts';
import { type Entry, entries } from './entries.ts';
import { type Item, type Picked, find, linksOf } from './query.ts';

/** The content service's delivery interface. */
export const content = () =>
  new Hono().get('/spaces/:space/environments/master/entries', (context) => {
    const { spaceId, token } = environment.contentful;
    if (context.req.header('authorization') !== `Bearer ${token}`)
      return refuse(context, 401, 'AccessTokenInvalid');
    if (context.req.param('space') !== spaceId) return refuse(context, 404, 'NotFound');
    const query = context.req.query();
    const { locale = CmsLocale.de, include = '1' } = query;
    const language = LANGUAGES.find((each) => CmsLocale[each] === locale);
    if (!language && locale !== '*') return refuse(context, 400, 'UnknownLocale');

    const published = entries().map((entry) =>
      toItem(entry, language ? entry.fields(language) : inAll(entry)),
    );
    const { items, total, problem } = find(published, query);
    if (problem) return refuse(context, 400, problem);
    const linked = linkedFrom(items, published, Number(include));
    const pictures = [...new Set(linksOf([items, linked], 'Asset'))];
    const Asset = Number(include) > 0 ? pictures.map((id) => toAsset(id, context.req.url)) : [];
    return context.json({ sys: { type: 'Array' }, total, items, includes: { Entry: linked, Asset } });
  });

const refuse = (context: Context, status: 400 | 401 | 404, id: string) =>
  context.json({ sys: { type: 'Error', id } }, status);

const toItem = ({ id, type }: Entry, fields: Record<string, unknown>): Item => ({
  sys: { id, type: 'Entry', contentType: { sys: { id: type } } },
  fields,
});

/** Each field with its value in every locale. */
function inAll({ fields }: Entry): Record<string, unknown> {
  const names = Object.keys(fields('de'));
  const valuesOf = (name: string) =>
    LANGUAGES.map((language) => [CmsLocale[language], fields(language)[name]]);
  return Object.fromEntries(names.map((name) => [name, Object.fromEntries(valuesOf(name))]));
}

/** What the found entries link to, step by step, without the entries themselves. */
function linkedFrom(items: Picked[], published: Item[], depth: number): Item[] {
  const found = new Set(items.map(({ sys }) => sys?.id));
  const linked: Item[] = [];
  let last: Picked[] = items;
  for (let level = 0; level < depth && last.length > 0; level++) {
    const ids = linksOf(last, 'Entry').filter((id) => !found.has(id));
    const next = published.filter(({ sys }) => ids.includes(sys.id));
    next.forEach(({ sys }) => found.add(sys.id));
    linked.push(...next);
    last = next;
  }
  return linked;
}

/** Pictures are named by their tone and symbol. */
function toAsset(id: string, requestUrl: string) {
  const [tone, symbol = ''] = id.split('.');
  const url = pictureUrl(requestUrl, symbol, tone as Tone);
  const file = { url, contentType: 'image/svg+xml', details: { image: { width: 640, height: 400 } } };
  // Pictures only adorn: there is nothing to read out.
  return { sys: { id, type: 'Asset' }, fields: { title: '', file } };
}
