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

const rows = [
  await firstScreen(browser, 'new'),
  await firstScreen(browser, 'known'),
  await longList(browser),
  await memory(browser),
];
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
    if (user === 'known') {
      const before = await context.newPage();
      await becomeKnown(before);
      await before.close();
    }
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

/** A guest who has chosen an insurer: home has everything to show. */
async function becomeKnown(page: Page): Promise<void> {
  await page.goto(`${address}/?trackingGroup=80`);
  await page.getByRole('button', { name: 'Zuerst umsehen' }).click();
  await page.getByRole('button', { name: 'Andere Krankenkasse' }).click();
  await page.getByRole('button', { name: 'Agrisano', exact: true }).click();
  await page.locator('ion-modal ion-header').getByRole('button', { name: 'Überspringen' }).click();
  await page.locator('ion-modal').waitFor({ state: 'detached' });
  await page.waitForLoadState('networkidle');
}

/** A picker over four thousand places: how long until a letter shows its effect, and whether its list scrolls smoothly. */
async function longList(browser: Browser): Promise<[string, string][]> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, locale: 'de-CH' });
  const page = await slowPage(context);
  const cities = Array.from({ length: 4000 }, (_, id) => ({
    id,
    city: `${'ABCDEFGHIJ'[id % 10]}${'aeiou'[id % 5]}${'nrst'[id % 4]}ingen ${id % 50}`,
    zipcode: String(1000 + id),
    latitude: 47,
    longitude: 8,
  }));
  await page.route('**/content/cities', (route) => route.fulfill({ json: cities }));
  await page.goto(`${address}/debug/components`);
  const pickers = page.locator('vylo-debug-pickers');
  // Some of the other controls on this page never rest.
  await pickers.evaluate((section) => section.parentElement?.replaceChildren(section));
  await pickers.getByRole('button', { name: 'Alle Orte' }).click();
  const list = page.locator('ion-modal');
  await list.locator('vylo-list-item').first().waitFor();
  await page.waitForTimeout(2000);

  const answers = await page.evaluateHandle(() => {
    const times: number[] = [];
    addEventListener('keydown', () => {
      const pressed = performance.now();
      requestAnimationFrame(() => setTimeout(() => times.push(performance.now() - pressed)));
    });
    return times;
  });
  for (let run = 0; run < RUNS; run++) {
    for (const key of ['b', 'e', 'r', 'Backspace', 'Backspace', 'Backspace']) {
      await page.keyboard.press(key);
      await page.waitForTimeout(150);
    }
  }

  const longFrames = await page.evaluateHandle(() => {
    const times: number[] = [];
    new PerformanceObserver((found) =>
      times.push(...found.getEntries().map(({ duration }) => duration)),
    ).observe({ type: 'long-animation-frame' });
    return times;
  });
  await page.mouse.move(200, 500);
  while ((await list.locator('vylo-list-item').count()) < 1000) await page.mouse.wheel(0, 150);
  const frames = await longFrames.jsonValue();
  const result: [string, string][] = [
    ['letter in a search among 4000 places', `${Math.round(median(await answers.jsonValue()))} ms`],
    ['scrolling 1000 rows', `${frames.length} frames over 50 ms, the longest ${Math.max(0, ...frames)} ms`],
  ];
  await context.close();
  return result;
}

/** What stays in memory after many changes of tab. */
async function memory(browser: Browser): Promise<[string, string][]> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, locale: 'de-CH' });
  const page = await context.newPage();
  await becomeKnown(page);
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
