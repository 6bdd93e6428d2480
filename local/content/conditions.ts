import { readFileSync, readdirSync } from 'node:fs';
import { CmsContentType } from '../../src/app/core/content/cms.ts';
import { LANGUAGES, type Language } from '../../src/app/core/texts/language.ts';
import type { Entry } from './entries.ts';
import { richText } from './rich-text.ts';

const folder = new URL('conditions/', import.meta.url);

/** Title, other names in one line, then the sections, each below the name of its field. */
function article(id: string, language: Language): Record<string, unknown> {
  const source = readFileSync(new URL(`${id}.${language}.md`, folder), 'utf8');
  const [head = '', ...sections] = source.split(/^## /m);
  const [titel = '', names = ''] = head.replace('# ', '').trim().split('\n\n');
  const fields = sections.map((section) => {
    const [name = '', ...text] = section.split('\n');
    return [name, richText(text.join('\n'))];
  });
  // The search looks at the other names alone.
  return { titel, synonyme: [titel, ...names.split(', ')], ...Object.fromEntries(fields) };
}

/** The articles on medical conditions: one file for each condition and language. */
export const CONDITIONS = readdirSync(folder)
  .filter((name) => name.endsWith('.de.md'))
  .map((name): Entry => {
    const id = name.replace('.de.md', '');
    const articles = new Map(LANGUAGES.map((language) => [language, article(id, language)]));
    return { id, type: CmsContentType.KRANKHEITSBILD, fields: (language) => articles.get(language) ?? {} };
  });
