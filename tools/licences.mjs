// Nearly all licences ask for their text to go along with each copy. Angular's own list lacks the font, the icons and
// what only phones run, and lies where neither the host nor the phone apps find it.
import { readFileSync, readdirSync, rmSync, writeFileSync } from 'node:fs';

const FILE = '3rdpartylicenses.txt';

/** Takes the place of Angular's list in the build at this folder. */
export function writeLicences(folder) {
  const { packages } = JSON.parse(readFileSync('package-lock.json', 'utf8'));
  const parts = Object.entries(packages)
    .filter(([path, { dev, optional }]) => path && !dev && !optional)
    .map(([path, { license }]) => ({
      name: path.split('node_modules/').at(-1),
      license,
      text: textIn(path),
    }));
  const sections = parts.map((part) => {
    const { text = '' } = part.text ? part : (parts.find((other) => canSpeakFor(other, part)) ?? part);
    return `${part.name} (${part.license})\n\n${text.trim()}\n`;
  });
  writeFileSync(`${folder}/browser/${FILE}`, sections.join(`\n${'-'.repeat(80)}\n`));
  rmSync(`${folder}/${FILE}`);
}

function textIn(path) {
  const file = readdirSync(path).find((name) => /^licen[cs]e/i.test(name));
  return file && readFileSync(`${path}/${file}`, 'utf8');
}

/** Some packages come without the text. Apache's is the same for all; others name the owner, as a sister package does. */
const canSpeakFor = (other, { name, license }) =>
  other.text &&
  other.license === license &&
  (license === 'Apache-2.0' || other.name.split('/')[0] === name.split('/')[0]);
