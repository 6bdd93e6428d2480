// Joins every texts.json into the language files that the app loads, and writes the type of the tree.
// A leaf holds the four languages side by side: { "de": "…", "fr": "…", "it": "…", "en": "…" }.
import { mkdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { findStrayTexts } from './common-texts.mjs';
import { filesBelow, writeIfChanged } from './files.mjs';

const LANGUAGES = ['de', 'fr', 'it', 'en'];
const isLeaf = (node) => LANGUAGES.some((language) => typeof node[language] === 'string');
const placeholders = (text) => [...new Set(text.match(/#\w+#/g) ?? [])].sort().join();

/** What no text of a language may say, and what it says in its place. */
const WORDING = [
  ['de', /ß/, 'Swiss German writes "ss"'],
  ['de', /\bPush-/, 'say "Mitteilungen"'],
  ['de', /\bnochmals?\b/, 'say "noch einmal"'],
  ['fr', /\bl’application\b/, 'say "l’app"'],
  ['it', /\b(un|il Suo) conto\b/, 'say "account"'],
  ['it', /\b[Vv]ostr[aeio]\b/, 'say "Suo"'],
  ...LANGUAGES.map((language) => [language, /\p{L}'\p{L}/u, 'the apostrophe is ’']),
];

/** French keeps its punctuation on the line of the word that it belongs to. */
const keepTogether = (text) =>
  text
    .replace(/(?<!&\w+)[ \u00a0\u202f]?([?!;:»])(?=[\s<.,)]|$)/g, '\u00a0$1')
    .replace(/«[ \u00a0\u202f]?/g, '«\u00a0');

/** Sentences end no line with "E-". Such a sign may not stand in a text that is searched, stored or sent. */
const breakWell = (text) => (/[.:<]/.test(text) ? text.replace(/(?<=\be)-(?=mail)/gi, '\u2011') : text);

/** No first screen belongs to them. Their texts come right after it, but for those that the others mention. */
const LATER_AREAS =
  /^src.app.(analytics.(feedback|survey)|booking|doctors|dossier|knowledge|pharmacy|prevention|symptomchecker|telemedicine)\b/;

/** In a room of such an area that the others do not look into. */
const isInside = (file) =>
  LATER_AREAS.test(file) && !['texts.json', 'public', 'widgets'].includes(file.split(/[/\\]/)[3]);

export function writeTexts() {
  const problems = [];
  const tree = {};
  const firstTree = {};
  const sharedTree = {};
  const sources = filesBelow('src/app', (name) => name === 'texts.json').map((file) => [
    file,
    JSON.parse(readFileSync(file, 'utf8')),
  ]);
  for (const [file, texts] of sources) {
    merge(tree, texts, [], file, problems);
    if (!LATER_AREAS.test(file)) merge(firstTree, texts, [], file, []);
    if (!isInside(file)) merge(sharedTree, texts, [], file, []);
  }
  if (problems.length === 0) {
    const places = new Map(sources.flatMap(([file, texts]) => pathsOf(texts).map((path) => [path, file])));
    for (const [path, file] of findStrayTexts(places)) {
      problems.push(`${path} (${file}): other areas use it, so its place is src/app/core/texts.json`);
    }
  }
  if (problems.length > 0) throw new Error(`Texts:\n  ${problems.join('\n  ')}`);
  addMentioned(firstTree, tree, sharedTree);

  const folder = 'src/generated/assets/i18n';
  mkdirSync(folder, { recursive: true });
  for (const language of LANGUAGES) {
    writeIfChanged(join(folder, `${language}_CH.json`), JSON.stringify(pick(tree, language)));
    writeIfChanged(join(folder, `${language}_CH.first.json`), JSON.stringify(pick(firstTree, language)));
  }
  writeIfChanged(
    'src/app/core/texts/translations.ts',
    `// Written by tools/texts.mjs from every texts.json. Do not edit.\nexport interface Translations ${typeOf(tree, '')}\n`,
  );
}

/** Groups such as "pharmacy.services", without what only the pages of a feature say. */
function addMentioned(firstTree, tree, sharedTree) {
  const isCode = (name) => /(?<!\.spec)\.(ts|html)$/.test(name) && name !== 'translations.ts';
  const files = filesBelow('src/app', isCode).filter((file) => !LATER_AREAS.test(file));
  const code = files.map((file) => readFileSync(file, 'utf8')).join('\n');
  // The pairs overlap: "texts.pharmacy.services" mentions "pharmacy.services", too.
  const mentioned = new Set(
    [...code.matchAll(/\b\w+(?=\.(\w+))/g)].map(([area, group]) => `${area}.${group}`),
  );
  // "const { date } = texts().common" mentions "common.date".
  for (const [, names, area] of code.matchAll(/\{([^{}]+)\} = [^;]*\.(\w+);/g)) {
    for (const [name] of names.matchAll(/\w+/g)) mentioned.add(`${area}.${name}`);
  }
  for (const [area, groups] of Object.entries(tree)) {
    for (const group of Object.keys(groups).filter((group) => mentioned.has(`${area}.${group}`))) {
      (firstTree[area] ??= {})[group] = sharedTree[area]?.[group] ?? groups[group];
    }
  }
}

function merge(target, source, path, file, problems) {
  for (const [key, node] of Object.entries(source)) {
    const here = [...path, key];
    const at = `${here.join('.')} (${file})`;
    if (typeof node !== 'object' || node === null) {
      problems.push(`${at}: a text needs its four languages`);
    } else if (isLeaf(node)) {
      // What editors have not decided yet, such as a film, is empty everywhere.
      const isToCome = LANGUAGES.every((language) => node[language] === '');
      const missing = LANGUAGES.filter((language) => !isToCome && !node[language]?.trim());
      const extra = Object.keys(node).filter((language) => !LANGUAGES.includes(language));
      if (missing.length > 0) problems.push(`${at}: missing ${missing.join(', ')}`);
      if (extra.length > 0) problems.push(`${at}: unknown ${extra.join(', ')}`);
      if (key in target) problems.push(`${at}: stands in two files`);
      if (missing.length === 0 && new Set(LANGUAGES.map((l) => placeholders(node[l]))).size > 1) {
        problems.push(`${at}: the languages name different placeholders`);
      }
      if (!/\p{L}/u.test(node.de) && LANGUAGES.some((l) => node[l] !== node.de)) {
        problems.push(`${at}: a number is the same in all languages`);
      }
      for (const [language, word, advice] of WORDING) {
        if (word.test(node[language])) problems.push(`${at}: ${advice}`);
      }
      const texts = { ...node, fr: keepTogether(node.fr ?? '') };
      target[key] = Object.fromEntries(LANGUAGES.map((l) => [l, breakWell(texts[l] ?? '')]));
    } else {
      if (key in target && isLeaf(target[key])) problems.push(`${at}: is a text elsewhere`);
      merge((target[key] ??= {}), node, here, file, problems);
    }
  }
}

const pathsOf = (node, path = '') =>
  Object.entries(node).flatMap(([key, child]) =>
    isLeaf(child) ? [path + key] : pathsOf(child, `${path}${key}.`),
  );

function pick(node, language) {
  const entries = Object.entries(node).map(([key, child]) => [
    key,
    isLeaf(child) ? child[language] : pick(child, language),
  ]);
  return Object.fromEntries(entries);
}

function typeOf(node, indent) {
  const inner = `${indent}  `;
  const lines = Object.entries(node).map(
    ([key, child]) => `${inner}${JSON.stringify(key)}: ${isLeaf(child) ? 'string' : typeOf(child, inner)};`,
  );
  return `{\n${lines.join('\n')}\n${indent}}`;
}
