/**
 * Takes pictures of screens at phone size, from the build that `npm run journeys` leaves in dist/journeys:
 *   npm run look -- /onboarding/hello /page/home --lang fr --out /tmp/looks --size 360x640 --text 200
 * With --as and a case of local/accounts.json, such as "insured", somebody like that is logged in.
 */
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { serve } from '@hono/node-server';
import { chromium } from '@playwright/test';
import { browserPath } from '../e2e/browser.ts';
import { logIn } from '../e2e/world.ts';
import { addAccount, namedAccounts } from '../local/accounts.ts';
import { appServer } from '../local/app-server.ts';
import { world } from '../local/world.ts';
import { normalizeLanguage } from '../src/app/core/texts/language.ts';
import { findFreePort } from './ports.mjs';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    lang: { type: 'string', default: 'de' },
    out: { type: 'string', default: 'test-results/looks' },
    size: { type: 'string', default: '390x844' },
    text: { type: 'string', default: '100' },
    as: { type: 'string' },
  },
});
const port = await findFreePort();
const [width = 390, height = 844] = values.size.split('x').map(Number);
const servers = [
  serve({ fetch: world(port).fetch, hostname: '127.0.0.1', port: port + 1 }),
  serve({ fetch: appServer('dist/journeys/browser').fetch, port }),
];

const browser = await chromium.launch({ executablePath: browserPath(), args: ['--no-sandbox'] });
const page = await browser.newPage({
  viewport: { width, height },
  locale: `${values.lang}-CH`,
  timezoneId: 'Europe/Zurich',
  isMobile: true,
  hasTouch: true,
});
page.on('console', (message) => {
  if (message.type() === 'error') console.error(`  console: ${message.text()}`);
});
page.on('pageerror', (error) => console.error(`  error: ${error.message}`));

if (values.as) {
  const details = namedAccounts.find((account) => account.case === values.as)?.details;
  const profile = { ...details?.profile, language: normalizeLanguage(values.lang) };
  const { email, password = '' } = addAccount({ ...details, profile });
  await page.goto(`http://localhost:${port}/auth/login`);
  const opened = page.waitForEvent('popup');
  await page.locator('vylo-button').first().click();
  await logIn(await opened, { email, password });
  await page.waitForURL('**/page/home');
}

mkdirSync(values.out, { recursive: true });
for (const path of positionals) {
  await page.goto(`http://localhost:${port}${path}`);
  await page.addStyleTag({ content: `html { font-size: ${values.text}% }` });
  await page.waitForLoadState('networkidle');
  await page.waitForTimeout(600);
  const file = join(values.out, `${path.replace(/\W+/g, '-').replace(/^-|-$/g, '')}.${values.lang}.png`);
  await page.screenshot({ path: file });
  console.log(`${file}  (${new URL(page.url()).pathname})`);
}
await browser.close();
servers.forEach((server) => server.close());
