// Fails when files import each other in a circle. Imports of types alone do not count.
import { existsSync, readFileSync } from 'node:fs';
import { dirname, join, normalize } from 'node:path';
import { filesBelow } from './files.mjs';

const IMPORT = /^(?:import|export)\s+(?!type\b)([^;'"]*?from\s+)?['"]([^'"]+)['"]/gm;
const onlyTypes = (clause) => {
  const names = /\{([^}]*)\}/.exec(clause ?? '')?.[1];
  const isPlain = /^\s*\{/.test(clause ?? '');
  return isPlain && names.split(',').every((name) => !name.trim() || name.trim().startsWith('type '));
};

const isCode = (name) => name.endsWith('.ts') && !name.endsWith('.spec.ts');
const files = ['src/app', 'local'].flatMap((folder) => filesBelow(folder, isCode));
const graph = new Map(files.map((file) => [file, importsOf(file)]));
const done = new Set();
const circles = [];
for (const file of files) visit(file, []);

if (circles.length > 0) {
  console.error(`Files import each other in a circle:\n${circles.join('\n')}`);
  process.exit(1);
}

function importsOf(file) {
  return [...readFileSync(file, 'utf8').matchAll(IMPORT)]
    .filter(([, clause]) => !onlyTypes(clause))
    .map(([, , target]) => resolve(file, target))
    .filter(Boolean);
}

function resolve(from, target) {
  if (!target.startsWith('.') && !target.startsWith('@vylo/')) return undefined;
  const path = target.startsWith('.') ? join(dirname(from), target) : target.replace('@vylo/', 'src/app/');
  const candidates = [`${normalize(path)}.ts`, join(path, 'index.ts'), normalize(path)];
  return candidates.find((candidate) => existsSync(candidate));
}

function visit(file, path) {
  const start = path.indexOf(file);
  if (start >= 0) circles.push(`  ${[...path.slice(start), file].join('\n    -> ')}`);
  if (start >= 0 || done.has(file)) return;
  for (const next of graph.get(file) ?? []) visit(next, [...path, file]);
  done.add(file);
}
