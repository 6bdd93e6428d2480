/**
 * npm run bench: how quick the production build is on a slow phone (processor slowed four times, median of nine).
 * For comparison: an empty page built with the same frameworks shows after 1.2 s and loads 143 kB compressed.
 */
import { serve } from '@hono/node-server';
import { type Browser, type Page, chromium } from '@playwright/test';
import { browserPath } from '../e2e/browser.ts';
import { appServer } from '../local/app-server.ts';
import { world } from '../local/world.ts';

const RUNS = 9;
const port = Number(process.env['BENCH_PORT'] ?? 4900);
const address = `http://localhost:${port}`;

const servers = [
  serve({ fetch: world(port).fetch, hostname: '127.0.0.1', port: port + 1 }),
  serve({ fetch: appServer('dist/journeys/browser').fetch, port }),
];
const browser = await chromium.launch({ executablePath: await browserPath(), args: ['--no-sandbox'] });

const rows = [await firstScreen(browser, 'new'), await firstScreen(browser, 'known'), await memory(browser)];
console.table(Object.fromEntries(rows.flat()));

await browser.close();
servers.forEach((server) => server.close());

async function slowPage(context: Awaited<ReturnType<Browser['newContext']>>): Promise<Page> {
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  return page;
}

/** From the request to the first heading that can be read. */
async function firstScreen(browser: Browser, user: 'new' | 'known'): Promise<[string, string][]> {
  const times: number[] = [];
  let bytes = 0;
  for (let run = 0; run < RUNS; run++) {
    const context = await browser.newContext({ viewport: { width: 390, height: 844 }, locale: 'de-CH' });
    if (user === 'known') await becomeKnown(await context.newPage());
    const page = await slowPage(context);
    bytes = 0;
    page.on('response', (response) => {
      void response
        .request()
        .sizes()
        .then(
          ({ responseBodySize }) => (bytes += responseBodySize),
          () => undefined,
        );
    });
    const started = Date.now();
    await page.goto(address, { waitUntil: 'commit' });
    await page.locator('.ion-page:not(.ion-page-hidden) h1').first().waitFor();
    times.push(Date.now() - started);
    if (run === RUNS - 1) await page.waitForLoadState('networkidle');
    await context.close();
  }
  return [
    [`first screen, ${user} user`, `${median(times)} ms`],
    [`first load, ${user} user`, `${Math.round(bytes / 1000)} kB compressed`],
  ];
}

async function becomeKnown(page: Page): Promise<void> {
  await page.goto(`${address}/?trackingGroup=80`);
  await page.getByRole('button', { name: 'Zuerst umsehen' }).click();
  await page.waitForURL('**/page/home');
  await page.waitForLoadState('networkidle');
  await page.close();
}

/** What stays in memory after many changes of tab. */
async function memory(browser: Browser): Promise<[string, string][]> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, locale: 'de-CH' });
  const page = await context.newPage();
  await page.goto(`${address}/?trackingGroup=80`);
  await page.getByRole('button', { name: 'Zuerst umsehen' }).click();
  await page.waitForURL('**/page/home');
  const tabs = page.getByRole('tab');
  const session = await context.newCDPSession(page);
  const used = async (): Promise<number> => {
    await session.send('HeapProfiler.collectGarbage');
    const { usedSize } = await session.send('Runtime.getHeapUsage');
    return usedSize / 1_000_000;
  };
  const visitTabs = async (changes: number): Promise<void> => {
    const count = await tabs.count();
    for (let change = 0; change < changes && count > 0; change++) await tabs.nth(change % count).click();
  };
  await visitTabs(8);
  const before = await used();
  await visitTabs(50);
  const after = await used();
  await context.close();
  return [['memory after 50 changes of tab', `${after.toFixed(1)} MB (before: ${before.toFixed(1)} MB)`]];
}

function median(values: number[]): number {
  return values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? 0;
}
