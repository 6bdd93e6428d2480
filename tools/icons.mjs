// Writes every icon named in tools/icons.tsv: app icon name, then the symbol it is drawn with.
// The app draws them from one file; controls that are not its own take the address of an SVG.
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { writeIfChanged } from './files.mjs';

export function writeIcons() {
  const { icons, width, height } = createRequire(import.meta.url)(
    '@iconify-json/material-symbols/icons.json',
  );
  const rows = readFileSync('tools/icons.tsv', 'utf8').trim().split('\n').slice(1);
  const drawings = {};
  for (const row of rows) {
    const [name, symbol] = row.split('\t');
    const body = findSymbol(icons, symbol);
    if (!body) throw new Error(`Icon ${name}: there is no symbol "${symbol}"`);
    const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width ?? 24} ${height ?? 24}">${body}</svg>`;
    writeIfChanged(`src/generated/assets/icons/${name}.svg`, svg);
    drawings[name] = /^<path fill="currentColor" d="([^"]+)"\/>$/.exec(body)[1];
  }
  writeIfChanged(
    'src/generated/icon-drawings.ts',
    `// Written by tools/icons.mjs from tools/icons.tsv. Do not edit.
export const drawings: Partial<Record<string, string>> = ${JSON.stringify(drawings, null, 2)};
`,
  );
  const union = Object.keys(drawings)
    .sort()
    .map((name) => `  | 'vylo-${name}'`);
  writeIfChanged(
    'src/generated/icon-name.ts',
    `// Written by tools/icons.mjs from tools/icons.tsv. Do not edit.
type Drawing =
${union.join('\n')};

/** A name may end in the size it is meant for; the drawing is the same. */
export type IconName = Drawing | \`\${Drawing}-s\` | \`\${Drawing}-l\`;
`,
  );
}

function findSymbol(icons, symbol) {
  const base = symbol.replaceAll('_', '-').replace(/-fill$/, '');
  const filled = symbol.endsWith('-fill');
  const names = filled
    ? [`${base}-rounded`, base]
    : [`${base}-outline-rounded`, `${base}-outline`, `${base}-rounded`, base];
  return names.map((name) => icons[name]?.body).find(Boolean);
}
