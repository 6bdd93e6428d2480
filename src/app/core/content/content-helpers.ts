import { normalizeForSearch } from '@vylo/core/texts/string-utils';
import type { ContentAsset, HausmittelSearchEntry, OptionalRichText } from './content.types';

interface RichTextNode {
  nodeType: string;
  value?: string;
  content?: RichTextNode[];
}

export interface TableOfContentsEntry {
  /** The id of the heading in the document. */
  ref: string;
  numbering: string;
  text: string;
}

export function assetImageUrl(asset: ContentAsset | undefined): string | undefined {
  // The service leaves the scheme to the page, but inside the phone's web view that is the app's own.
  return asset?.fields?.file?.url?.replace(/^\/\//, 'https://');
}

export function pickByIds<Item extends { id: string }>(
  items: readonly Item[] | undefined,
  ids: readonly string[] | undefined,
): Item[] {
  return items?.filter(({ id }) => ids?.includes(id)) ?? [];
}

/** Rows in which every word of the term occurs, as the start or a part of a word. */
export function filterBySearchTerm(
  rows: readonly HausmittelSearchEntry[] | undefined,
  term: string,
): HausmittelSearchEntry[] {
  const words = normalizeForSearch(term).split(/\s+/);
  const matches = ({ titel, synonyme, wirkt_gegen }: HausmittelSearchEntry) => {
    const text = normalizeForSearch([titel, ...synonyme, ...wirkt_gegen].join(' '));
    return words.every((word) => text.includes(word));
  };
  return rows?.filter(matches) ?? [];
}

export function toListItems(
  rows: readonly HausmittelSearchEntry[],
): { id: string; title: string; imageUrl: string | undefined }[] {
  return rows.map(({ id, titel, imageUrl }) => ({ id, title: titel, imageUrl }));
}

export function richTextPlainText(node: RichTextNode | readonly RichTextNode[]): string {
  if ('nodeType' in node) return node.value ?? richTextPlainText(node.content ?? []);
  return node.map(richTextPlainText).join('');
}

/** An anchor made from a heading. `taken` holds those of the same document, so that each leads to its own place. */
export function slugify(text: string, taken = new Set<string>()): string {
  const slug = text
    .normalize('NFD')
    .replace(/\p{Mark}/gu, '')
    .toLowerCase()
    .replace(/[^\p{Letter}\p{Number}]+/gu, '-')
    .replace(/^-|-$/g, '');
  let unique = slug;
  for (let count = 2; slug && taken.has(unique); count++) unique = `${slug}-${count}`;
  taken.add(unique);
  return unique;
}

/** The headings below the title, numbered "1", "1.1", down to the heading level `depth`. */
export function tableOfContents(document: OptionalRichText, depth = 3): TableOfContentsEntry[] {
  const taken = new Set<string>();
  const numbers: number[] = [];
  const entries: TableOfContentsEntry[] = [];
  for (const node of document.content ?? []) {
    const level = Number(/^heading-([2-4])$/.exec(node.nodeType)?.[1]);
    if (!level) continue;
    const text = richTextPlainText(node);
    const ref = slugify(text, taken);
    numbers.length = level - 1;
    numbers[level - 2] = (numbers[level - 2] ?? 0) + 1;
    if (level <= depth && text)
      entries.push({ ref, numbering: Array.from(numbers, (n) => n ?? 0).join('.'), text });
  }
  return entries;
}

/** What the heading of the first level says. */
export function contentTitle(document: OptionalRichText): string {
  const title = document.content?.find(({ nodeType }) => nodeType === 'heading-1');
  return title ? richTextPlainText(title) : '';
}

/** Editors break lines inside a paragraph; markup has to say so. */
export const richTextHtmlFix = (html: string): string => html.replaceAll('\n', '<br>');
