// npm run build: the production build. Its keys come from the environment of the build machine, never from the repository.
// With names behind it, such as "journeys", it makes those builds of angular.json instead, which need no keys.
import { spawnSync } from 'node:child_process';
import { mkdirSync, readFileSync, readdirSync, renameSync, writeFileSync } from 'node:fs';
import { installWhatIsMissing } from './install.mjs';
import { inventedHosts, readKeys } from './keys.mjs';
import { writeLicences } from './licences.mjs';

const configurations = process.argv.slice(2);
const keys = configurations.length > 0 ? undefined : checkedKeys();

installWhatIsMissing();
const { prepare } = await import('./prepare.mjs');
prepare();

const { nameFilesFolder, writeEnvironmentName } = await import('./build-info.mjs');
const filesFolder = nameFilesFolder();
const define = Object.entries({ VYLO_FILES_FOLDER: filesFolder, ...(keys && { VYLO_KEYS: keys }) }).flatMap(
  ([name, value]) => ['--define', `${name}=${JSON.stringify(value)}`],
);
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
  if (folder) {
    compileAhead(`${folder}/browser`);
    moveVersioned(`${folder}/browser`);
    writeLicences(folder);
    // They run programs of partners, which could read the tokens on the app's own host.
    renameSync(`${folder}/browser/assets/widgets`, `${folder}/widgets`);
  }
}
if (keys) {
  const widgetPage = 'dist/app/widgets/medico-search-widget/index.html';
  fillIn(widgetPage, '#booking-widget-host#', keys['booking-widget-host']);
}

/** Nearly all of the first file runs at the start. Chrome and Android compile it while it is still coming when told so. */
function compileAhead(folder) {
  const [file] = readdirSync(folder).filter((name) => /^main-\w+\.js$/.test(name));
  const path = `${folder}/${file}`;
  writeFileSync(path, `//# allFunctionsCalledOnLoad\n${readFileSync(path, 'utf8')}`);
}

/** What the app asks for by `versioned`. */
function moveVersioned(folder) {
  mkdirSync(`${folder}/assets/${filesFolder}`);
  for (const kind of ['i18n', 'countries', 'prevention']) {
    renameSync(`${folder}/assets/${kind}`, `${folder}/assets/${filesFolder}${kind}`);
  }
  fillIn(`${folder}/index.html`, 'assets/i18n/', `assets/${filesFolder}i18n/`);
}

/** Pages of their own, which read no settings. */
function fillIn(page, placeholder, value) {
  writeFileSync(
    page,
    readFileSync(page, 'utf8').replace(placeholder, () => value),
  );
}

function checkedKeys() {
  const settings = readFileSync('src/app/core/settings/environment.production.ts', 'utf8');
  const { keys, problems } = readKeys(settings, process.env);
  if (problems.length > 0) {
    console.error(`The production build needs these environment variables:\n  ${problems.join('\n  ')}`);
    process.exit(1);
  }
  console.warn(`Nobody can reach these hosts of the settings yet: ${inventedHosts(settings).join(', ')}`);
  return keys;
}
