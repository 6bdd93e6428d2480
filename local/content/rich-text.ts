/*
 * Parses a small part of Markdown into rich text nodes. Blank lines cut the source into blocks,
 * toBlock decides the kind of each, and toInlines splits its text into links, emphasis and plain
 * text. Pictures and entries become links by id, to be resolved by whoever reads the document.
 */
import { readFileSync } from 'node:fs';
import type { Block, Document, Inline, Mark, Text } from '@contentful/rich-text-types';
import type { Language } from '../../src/app/core/texts/language.ts';
import { link } from './query.ts';

/**
 * Emphasis cannot hold another asterisk, so bold and italic do not nest.
 */
const INLINE = /\*\*(?<bold>[^*]+)\*\*|\*(?<italic>[^*]+)\*|\[(?<label>[^\]]+)\]\((?<uri>[^)]+)\)/;

/**
 * Turns headings, lists, paragraphs, pictures, links and emphasis of Markdown into what the content service delivers.
 * A paragraph "{id}" is another entry.
 */
export const richText = (markdown: string) =>
  ({
    nodeType: 'document',
    data: {},
    content: markdown
      .trim()
      .split(/\n{2,}/)
      .map(toBlock),
  }) as unknown as Document;

/** A document that lies beside this file, in one language. */
export const document = (name: string, language: Language) =>
  richText(readFileSync(new URL(`documents/${name}.${language}.md`, import.meta.url), 'utf8'));

function toBlock(source: string): Block {
  // "## Title" becomes heading-2. The dot stops at a line break, so a heading needs a blank line
  // after it.
  const [, marks, heading] = /^(#{1,4}) (.+)$/.exec(source) ?? [];
  if (marks && heading) return block(`heading-${marks.length}`, toInlines(heading));
  const picture = /^!\[\]\((.+)\)$/.exec(source)?.[1];
  if (picture) return block('embedded-asset-block', [], { target: link('Asset', picture) });
  const entry = /^\{(.+)\}$/.exec(source)?.[1];
  if (entry) return block('embedded-entry-block', [], { target: link('Entry', entry) });
  if (!source.startsWith('- ')) return block('paragraph', toInlines(source));
  // "- a\n- b" splits into an empty text, "a\n" and "b"; slice drops the first.
  const items = source.split(/^- /m).slice(1);
  return block(
    'unordered-list',
    items.map((item) => block('list-item', [block('paragraph', toInlines(item.trim()))])),
  );
}

function toInlines(source: string): (Inline | Text)[] {
  const match = INLINE.exec(source);
  // Empty text yields no node, so a match at either end adds nothing beside it.
  if (!match) return source ? [text(source)] : [];
  const { bold, italic, label = '', uri } = match.groups ?? {};
  const found = uri
    ? (block('hyperlink', [text(label)], { uri }) as unknown as Inline)
    : text(bold ?? italic ?? '', [{ type: bold ? 'bold' : 'italic' }]);
  // The text before and after the first match is parsed again: "a **b** c" gives "a ", bold "b"
  // and " c".
  const rest = source.slice(match.index + match[0].length);
  return [...toInlines(source.slice(0, match.index)), found, ...toInlines(rest)];
}

const text = (value: string, marks: Mark[] = []) => ({ nodeType: 'text', value, marks, data: {} }) as Text;

const block = (nodeType: string, content: (Block | Inline | Text)[], data = {}) =>
  ({ nodeType, data, content }) as unknown as Block;
