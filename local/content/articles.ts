import { readFileSync, readdirSync } from 'node:fs';
import { LANGUAGES, type Language } from '../../src/app/core/texts/language.ts';
import { richText } from './rich-text.ts';

interface Article {
  titel: string;
  synonyme: string[];
  [section: string]: unknown;
}

/** The articles of a folder: one file for each of them and language. */
export const articlesIn = (folder: string): { id: string; texts: Record<Language, Article> }[] =>
  readdirSync(new URL(`${folder}/`, import.meta.url))
    .filter((name) => name.endsWith('.de.md'))
    .map((name) => {
      const id = name.replace('.de.md', '');
      const texts = LANGUAGES.map((language) => [language, read(`${folder}/${id}.${language}.md`)]);
      return { id, texts: Object.fromEntries(texts) as Record<Language, Article> };
    });

/** Title, other names in one line, then the sections, each below the name of its field. */
function read(file: string): Article {
  const source = readFileSync(new URL(file, import.meta.url), 'utf8');
  const [head = '', ...sections] = source.split(/^## /m);
  const [titel = '', names = ''] = head.replace('# ', '').trim().split('\n\n');
  const fields = sections.map((section) => {
    const [name = '', ...text] = section.split('\n');
    return [name, richText(text.join('\n'))];
  });
  return { titel, synonyme: names.split(', '), ...Object.fromEntries(fields) };
}
