// Finds texts under "common" that several areas use, though they lie in the folder of one.
import { readFileSync } from 'node:fs';
import { filesBelow } from './files.mjs';

const areaOf = (file) => file.split(/[/\\]/)[2];
/** Everybody may use what lies there. */
const FOR_ALL = ['core', 'ui'];

/** @param {Map<string, string>} places the file of each text, by the text's path */
export function findStrayTexts(places) {
  const users = new Map();
  const isCode = (name) => /(?<!\.spec)\.(ts|html)$/.test(name) && name !== 'translations.ts';
  for (const file of filesBelow('src/app', isCode)) {
    for (const path of mentionedIn(readFileSync(file, 'utf8'))) {
      users.set(path, (users.get(path) ?? new Set()).add(areaOf(file)));
    }
  }
  return [...places].filter(([path, file]) => {
    const area = areaOf(file);
    return !FOR_ALL.includes(area) && [...(users.get(path) ?? [])].some((user) => user !== area);
  });
}

/** Paths that begin with "common", also where the code has a short name for their beginning. */
function mentionedIn(code) {
  const shortNames = new Map();
  const toPath = (root, rest) =>
    /\bcommon\..*/.exec(`${shortNames.get(root) ?? root}${rest}`.replace(/\(\)|\?/g, ''))?.[0];
  for (const [, target, root, rest] of code.matchAll(
    /(?:const|@let)\s+(\w+|\{[^{}]*\})\s*=\s*[^;{}]*?\b(\w+)((?:\.\w+)*);/g,
  )) {
    const path = toPath(root, `${rest}.`);
    if (!path) continue;
    if (!target.startsWith('{')) shortNames.set(target, path.slice(0, -1));
    for (const [, key, name = key] of target.matchAll(/(\w+)(?:\s*:\s*(\w+))?/g)) {
      if (target.startsWith('{')) shortNames.set(name, path + key);
    }
  }
  const mentions = code.matchAll(/(?<!\.)\b(\w+)((?:(?:\(\))?\??\.\w+)*)/g);
  return new Set([...mentions].map(([, root, rest]) => toPath(root, rest)).filter(Boolean));
}
