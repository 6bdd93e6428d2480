// npm run webkit: one short way through the built app in WebKit, the engine of every iPhone and of Safari. The journeys
// run in Chromium, which is more patient with windows, files and storage.
import { spawn } from 'node:child_process';
import { setTimeout as pause } from 'node:timers/promises';
import { serve } from '@hono/node-server';
import { appServer } from '../local/app-server.ts';
import { world } from '../local/world.ts';
import { findFreePort } from './ports.mjs';

const port = await findFreePort();
const [app, control, driver] = [0, 1, 2].map((step) => `http://127.0.0.1:${port + step}`);
serve({ fetch: appServer('dist/journeys/browser').fetch, port }).on('error', giveUp);
serve({ fetch: world(port).fetch, hostname: '127.0.0.1', port: port + 1 }).on('error', giveUp);

// In a group of its own, which ends as a whole: the driver starts browsers.
const { pid } = spawn('xvfb-run', ['-a', 'WebKitWebDriver', `--port=${port + 2}`], {
  detached: true,
  stdio: 'ignore',
})
  .on('error', giveUp)
  .on('exit', () => giveUp('Its driver has ended'));
process.on('exit', () => {
  try {
    process.kill(-pid);
  } catch {
    // Gone already.
  }
});
for (const signal of ['SIGHUP', 'SIGINT', 'SIGTERM']) process.on(signal, () => process.exit(1));

const { sessionId } = await until(() => send(`${driver}/session`, { capabilities: {} })).catch(giveUp);
const session = `${driver}/session/${sessionId}`;
await tryApp();
console.log('The app works in WebKit.');
process.exit();

/** A machine where WebKit doesn't run is no fault of the app. */
function giveUp(reason) {
  console.log(`Not tried in WebKit (Debian: apt-get install webkit2gtk-driver xvfb). ${reason}`);
  process.exit();
}

async function tryApp() {
  const person = await send(`${control}/control/accounts`, { case: 'insured', dossier: [] });
  await open('/?language=de');
  const own = await ask(`${session}/window`);
  // A login's files come last. Who taps before is told to do it once more.
  const last = `return performance.getEntriesByType('resource').some(({ name }) => name.includes('auth0'))`;
  await until(async () => {
    if (!(await send(`${session}/execute/sync`, { script: last, args: [] })))
      throw new Error('No login comes');
  });
  await tap('Hier anmelden');
  const login = await until(async () => {
    const opened = (await ask(`${session}/window/handles`)).find((window) => window !== own);
    if (!opened) throw new Error('The first tap opened no window for the login');
    return opened;
  });
  await send(`${session}/window`, { handle: login });
  await type('email', person.email);
  await type('password', `${person.password}\uE007`);
  await send(`${session}/window`, { handle: own });
  await find('Dokument hochladen');

  await open('/symptomchecker');
  await find('Beschwerden abklären');
  await send(`${session}/refresh`, {});
  await find('Beschwerden abklären');

  await open('/page/dossier');
  // The driver gives up a file chooser as soon as it opens. The field that asked is to wait for a file all the same.
  const script = `addEventListener('cancel', (event) => {
    event.stopPropagation();
    event.target.name = 'chosen';
  }, true)`;
  await send(`${session}/execute/sync`, { script, args: [] });
  await tap('Dokument hinzufügen');
  await tap('Datei auswählen');
  await type('chosen', `${process.cwd()}/android/app/src/main/res/mipmap-mdpi/ic_launcher.png`);
  await tap('Speichern');
  await find('ic_launcher.png');
}

function open(path) {
  return send(`${session}/url`, { url: app + path });
}

/** The newest element with a text or label: pages that were left lie below. */
function find(name, value = `//button[normalize-space()="${name}" or starts-with(@aria-label, "${name}")]`) {
  return until(async () => {
    const found = await send(`${session}/elements`, { using: 'xpath', value });
    if (found.length === 0) throw new Error(`Not found: ${name}`);
    return `${session}/element/${Object.values(found.at(-1))[0]}`;
  });
}

/** Nobody taps at once: by then a menu has risen, and what a login needs is here. */
async function tap(name) {
  await find(name);
  await pause(2000);
  await until(async () => send(`${await find(name)}/click`, {}));
}

async function type(field, text) {
  await send(`${await find(field, `//input[@name="${field}"]`)}/value`, { text });
}

async function until(step) {
  const end = Date.now() + 30_000;
  for (;;) {
    try {
      return await step();
    } catch (error) {
      if (Date.now() > end) throw error;
      await pause(200);
    }
  }
}

async function ask(url, options) {
  const answer = await fetch(url, { ...options, signal: AbortSignal.timeout(60_000) });
  const body = await answer.json();
  if (!answer.ok) throw new Error(`${url} ${JSON.stringify(body)}`);
  return 'value' in body ? body.value : body;
}

function send(url, body) {
  return ask(url, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
  });
}
