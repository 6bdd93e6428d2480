// npm run build: the production build. Its keys come from the environment of the build machine, never from the repository.
import { spawnSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { installWhatIsMissing } from './install.mjs';

const settings = readFileSync('src/app/core/settings/environment.production.ts', 'utf8');
const names = [...settings.matchAll(/\bkey\('([\w-]+)'\)/g)].map(([, name]) => name);
const variable = (name) => `VYLO_KEY_${name.toUpperCase().replaceAll('-', '_')}`;

const missing = names.map(variable).filter((key) => !process.env[key]);
if (missing.length > 0) {
  console.error(`The production build needs these environment variables:\n  ${missing.join('\n  ')}`);
  process.exit(1);
}

installWhatIsMissing();
const { prepare } = await import('./prepare.mjs');
prepare();

const keys = Object.fromEntries(names.map((name) => [name, process.env[variable(name)]]));
const { status } = spawnSync(
  process.execPath,
  ['node_modules/@angular/cli/bin/ng.js', 'build', '--define', `VYLO_KEYS=${JSON.stringify(keys)}`],
  { stdio: 'inherit' },
);
process.exit(status ?? 1);
