// npm run unit: all unit tests. With files behind it, only those, and only what they need is built:
//   npm run unit -- src/app/profile/profile.effects.spec.ts
import { spawnSync } from 'node:child_process';
import { mkdirSync, writeFileSync } from 'node:fs';
import { relative } from 'node:path';
import { prepare } from './prepare.mjs';

const files = process.argv.slice(2).map((file) => relative('.', file));
const only = files.flatMap((file) => ['--include', file]);
if (files.length > 0) only.push('--ts-config', writeConfig());

prepare();
const { status } = spawnSync(
  process.execPath,
  ['node_modules/@angular/cli/bin/ng.js', 'test', '--watch', 'false', '--progress', 'false', ...only],
  { stdio: 'inherit' },
);
process.exit(status ?? 1);

/** The slices declare parts of the state that the tests set up. */
function writeConfig() {
  const folder = '.angular/unit';
  const include = [...files, 'src/testing/**/*.ts', 'src/**/*.store.ts', 'src/**/*.d.ts'];
  mkdirSync(folder, { recursive: true });
  writeFileSync(
    `${folder}/tsconfig.json`,
    JSON.stringify({
      extends: '../../tsconfig.spec.json',
      include: include.map((path) => `../../${path}`),
    }),
  );
  return `${folder}/tsconfig.json`;
}
