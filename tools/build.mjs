// npm run build: the production build. Its keys come from the environment of the build machine, never from the repository.
// With names behind it, such as "journeys", it makes those builds of angular.json instead, which need no keys.
import { spawnSync } from 'node:child_process';
import { readFileSync, readdirSync, writeFileSync } from 'node:fs';
import { installWhatIsMissing } from './install.mjs';

const configurations = process.argv.slice(2);
const keys = configurations.length > 0 ? undefined : readKeys();
const define = keys ? ['--define', `VYLO_KEYS=${JSON.stringify(keys)}`] : [];

installWhatIsMissing();
const { prepare } = await import('./prepare.mjs');
prepare();

const { writeEnvironmentName } = await import('./build-info.mjs');
for (const configuration of configurations.length > 0 ? configurations : ['production']) {
  if (configuration === 'production') writeEnvironmentName('environment.production.ts');
  const { status } = spawnSync(
    process.execPath,
    ['node_modules/@angular/cli/bin/ng.js', 'build', '--configuration', configuration, ...define],
    // Many small files would keep a slow line waiting.
    { stdio: 'inherit', env: { ...process.env, NG_BUILD_OPTIMIZE_CHUNKS: '1' } },
  );
  if (status !== 0) process.exit(status ?? 1);
  const folder = { production: 'dist/app', journeys: 'dist/journeys' }[configuration];
  if (folder) compileAhead(`${folder}/browser`);
}
if (keys) fillWidgetPage(keys['booking-widget-host']);

/** Nearly all of the first file runs at the start. Chrome and Android compile it while it is still coming when told so. */
function compileAhead(folder) {
  const [file] = readdirSync(folder).filter((name) => /^main-\w+\.js$/.test(name));
  const path = `${folder}/${file}`;
  writeFileSync(path, `//# allFunctionsCalledOnLoad\n${readFileSync(path, 'utf8')}`);
}

/** A page of its own, which reads no settings. */
function fillWidgetPage(host) {
  const file = 'dist/app/browser/assets/widgets/medico-search-widget/index.html';
  writeFileSync(
    file,
    readFileSync(file, 'utf8').replace('#booking-widget-host#', () => host),
  );
}

function readKeys() {
  const settings = readFileSync('src/app/core/settings/environment.production.ts', 'utf8');
  const names = [...settings.matchAll(/\bkey\('([\w-]+)'\)/g)].map(([, name]) => name);
  names.push('booking-widget-host');
  const variable = (name) => `VYLO_KEY_${name.toUpperCase().replaceAll('-', '_')}`;
  const missing = names.map(variable).filter((key) => !process.env[key]);
  if (missing.length > 0) {
    console.error(`The production build needs these environment variables:\n  ${missing.join('\n  ')}`);
    process.exit(1);
  }
  refuseOwnHost(variable('booking-widget-page'), settings);
  return Object.fromEntries(names.map((name) => [name, process.env[variable(name)]]));
}

/** A partner's script runs on that page. On the app's own host, which phones call "localhost", it could read the tokens. */
function refuseOwnHost(key, settings) {
  const [, appHost] = /appHost: '([^']+)'/.exec(settings);
  const address = process.env[key];
  if (URL.canParse(address) && ![appHost, 'localhost'].includes(new URL(address).hostname)) return;
  console.error(`${key} must be a whole address, and on another host than the app`);
  process.exit(1);
}
