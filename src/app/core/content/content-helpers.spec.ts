import { contentTitle, filterBySearchTerm, slugify, tableOfContents } from './content-helpers';
import type { OptionalRichText } from './content.types';

const heading = (level: number, value: string) => ({
  nodeType: `heading-${level}`,
  content: [{ nodeType: 'text', value }],
});
const terms = {
  nodeType: 'document',
  content: [
    heading(1, 'Nutzungsbedingungen'),
    heading(2, 'Geltung & Änderungen'),
    heading(3, 'Übersicht'),
    heading(2, 'Daten'),
    heading(3, 'Übersicht'),
    heading(4, 'Einzelheiten'),
  ],
} as unknown as OptionalRichText;

describe('documents', () => {
  it('have a title and a numbered table of contents, whose anchors differ', () => {
    expect(contentTitle(terms)).toBe('Nutzungsbedingungen');
    expect(tableOfContents(terms)).toEqual([
      { ref: 'geltung-anderungen', numbering: '1', text: 'Geltung & Änderungen' },
      { ref: 'ubersicht', numbering: '1.1', text: 'Übersicht' },
      { ref: 'daten', numbering: '2', text: 'Daten' },
      { ref: 'ubersicht-2', numbering: '2.1', text: 'Übersicht' },
    ]);
    expect(tableOfContents(terms, 2).map(({ numbering }) => numbering)).toEqual(['1', '2']);
    expect(slugify('')).toBe('');
  });

  it('may be missing', () => {
    expect([contentTitle({}), tableOfContents({})]).toEqual(['', []]);
  });
});

it.each([
  ['', ['1', '2']],
  ['thym', ['1']],
  ['HALSWEH  tee', ['2']],
  ['quendel', ['1']],
  ['hälsweh', ['1', '2']],
  ['zwiebel', []],
])('home remedies for "%s"', (term, ids) => {
  const remedy = { imageUrl: undefined, wirkt_gegen: ['Halsweh'] };
  const rows = [
    { ...remedy, id: '1', titel: 'Thymian', synonyme: ['Quendel'] },
    { ...remedy, id: '2', titel: 'Salbeitee', synonyme: [] },
  ];
  expect(filterBySearchTerm(rows, term).map(({ id }) => id)).toEqual(ids);
});
