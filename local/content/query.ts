/** An entry in one locale, as the content service delivers it. */
export interface Item {
  sys: { id: string; type: 'Entry'; contentType: { sys: { id: string } } };
  fields: Record<string, unknown>;
}

/** Of what it knows about itself an entry tells only what was selected. */
export interface Picked extends Pick<Item, 'fields'> {
  sys?: Partial<Item['sys']>;
}

interface Found {
  items: Picked[];
  total: number;
  problem?: string;
}

/**
 * These names steer the search, and any other name in a query counts as a filter. locale and
 * include are accepted without effect in this search.
 */
const NOT_A_FILTER = ['content_type', 'locale', 'order', 'select', 'limit', 'skip', 'include'];

/** The part of the service's query language that the app uses. What it does not know, it refuses. */
export function find(published: Item[], query: Record<string, string>): Found {
  const { content_type: type, order, select, limit = '100', skip = '0' } = query;
  const filters = Object.entries(query).filter(([name]) => !NOT_A_FILTER.includes(name));
  // Field names mean something within one content type, so ordering, selecting or filtering by
  // fields needs content_type. A filter on sys.id works without it.
  const needsType = Boolean(order ?? select) || filters.some(([name]) => name.startsWith('fields.'));
  // "fields.title[match]" passes, "fields.title[lte]" and the nested "fields.a.b" are refused.
  const isReadable = filters.every(([name]) => /^(sys\.id|fields\.\w+)(\[(match|in|ne)\])?$/.test(name));
  // The negated comparison also refuses a limit that is no number: NaN <= 1000 is false, but so
  // would be NaN > 1000.
  if (!isReadable || (needsType && !type) || !(Number(limit) <= 1000)) {
    return { items: [], total: 0, problem: 'InvalidQuery' };
  }
  const matching = published
    .filter((item) => !type || item.sys.contentType.sys.id === type)
    .filter((item) => filters.every(([name, wanted]) => matches(item, name, wanted)));
  const ordered = order ? matching.toSorted((one, other) => compare(one, other, order)) : matching;
  const page = ordered.slice(Number(skip), Number(skip) + Number(limit));
  // total counts the matches before paging: of 30 matches, skip 20 and limit 20 deliver 10 items
  // and a total of 30.
  return { items: page.map((item) => pick(item, select)), total: matching.length };
}

const valueOf = ({ sys, fields }: Item, path: string) =>
  path === 'sys.id' ? sys.id : fields[path.replace('fields.', '')];

function matches(item: Item, name: string, wanted: string): boolean {
  // "fields.tags[in]" splits into "fields.tags", "in" and an empty rest. Without brackets the
  // operator is undefined.
  const [path = '', operator] = name.split(/[[\]]/);
  // A single value becomes a list of one, so that lists and single values compare alike, as text.
  const values = [valueOf(item, path)].flat().map(String);
  if (operator === 'in') return wanted.split(',').some((each) => values.includes(each));
  if (operator === 'ne') return !values.includes(wanted);
  if (!operator) return values.includes(wanted);
  // For match, each wanted word must begin some word of the value, in whatever order: "kopf schm"
  // finds "Schmerzen im Kopf".
  const words = values.join(' ').toLowerCase().split(/\s+/);
  return wanted
    .toLowerCase()
    .split(/\s+/)
    .every((each) => words.some((word) => word.startsWith(each)));
}

function compare(one: Item, other: Item, order: string): number {
  const path = order.replace(/^-/, '');
  // numeric sorts "2" before "10".
  const result = String(valueOf(one, path)).localeCompare(String(valueOf(other, path)), 'de', {
    numeric: true,
  });
  return order.startsWith('-') ? -result : result;
}

function pick(item: Item, select?: string): Picked {
  if (!select) return item;
  const paths = select.split(',');
  const chosen = Object.entries(item.fields).filter(([name]) => paths.includes(`fields.${name}`));
  const { id } = item.sys;
  return { ...(paths.includes('sys.id') && { sys: { id } }), fields: Object.fromEntries(chosen) };
}

/** The ids that a value links to, however deep it holds the link. */
export function linksOf(value: unknown, linkType: 'Entry' | 'Asset'): string[] {
  if (typeof value !== 'object' || value === null) return [];
  const { sys } = value as { sys?: { type?: string; linkType?: string; id?: string } };
  // A link ends the descent, whether or not it has the wanted type.
  if (sys?.type === 'Link') return sys.linkType === linkType && sys.id ? [sys.id] : [];
  return Object.values(value).flatMap((child) => linksOf(child, linkType));
}

export const link = (linkType: 'Entry' | 'Asset', id: string) => ({ sys: { type: 'Link', linkType, id } });
