/**
 * npm run bench: how quick the production build is on a slow phone (processor slowed four times, median of nine),
 * and how much longer its first heading takes than that of an empty page on the same frameworks.
 * That ratio holds on every machine: `TODAY` says what it is, so that it is noticed when it gets worse.
 * With names, such as `npm run bench -- dossier lexicons`, it measures only those.
 */
import { serve } from '@hono/node-server';
import { type Browser, type BrowserContext, type Page, chromium } from '@playwright/test';
import { browserPath } from '../e2e/browser.ts';
import { appServer } from '../local/app-server.ts';
import { world } from '../local/world.ts';
import { doctorsList, dossierList, lexicons, placesList } from './bench-lists.ts';
import { findFreePort } from './ports.mjs';

const RUNS = 9;
/** On a fast line, in December 2026. The control kit's own sample takes 2.3. */
const TODAY = { new: 1.5, known: 2.1 };
const port = await findFreePort();
const address = `http://localhost:${port}`;
const emptyPage = `http://localhost:${port + 2}`;

/** Bytes in a second, and milliseconds there and back. */
const LINES = {
  fast: { downloadThroughput: -1, uploadThroughput: -1, latency: 0 },
  slow: { downloadThroughput: 1_600_000 / 8, uploadThroughput: 750_000 / 8, latency: 150 },
};
type Line = keyof typeof LINES;

const servers = [
  serve({ fetch: world(port).fetch, hostname: '127.0.0.1', port: port + 1 }),
  serve({ fetch: appServer('dist/journeys/browser').fetch, port }),
  serve({ fetch: appServer('dist/empty-page/browser').fetch, port: port + 2 }),
];
const browser = await chromium.launch({ executablePath: browserPath(), args: ['--no-sandbox'] });

const measurements = {
  fast: () => firstHeadings(browser, 'fast'),
  slow: () => firstHeadings(browser, 'slow'),
  places: () => longList(browser, placesList),
  dossier: () => longList(browser, dossierList),
  doctors: () => longList(browser, doctorsList),
  lexicons: () => longList(browser, lexicons),
  memory: () => memory(browser),
};
const wanted = process.argv.slice(2);
for (const [name, measure] of Object.entries(measurements)) {
  if (wanted.length > 0 && !wanted.includes(name)) continue;
  for (const [what, result] of await measure()) console.log(`${what}: ${result}`);
}

await browser.close();
servers.forEach((server) => server.close());

async function slowPage(context: BrowserContext, line: Line = 'fast'): Promise<Page> {
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  await session.send('Network.emulateNetworkConditions', { offline: false, ...LINES[line] });
  return page;
}

function newContext(browser: Browser): Promise<BrowserContext> {
  return browser.newContext({ viewport: { width: 390, height: 844 }, locale: 'de-CH' });
}

/** Taking turns, so that a busy moment of the machine hits all of them. */
async function firstHeadings(browser: Browser, line: Line): Promise<[string, string][]> {
  const empty: Start[] = [];
  const starts = { new: [] as Start[], known: [] as Start[] };
  for (let run = 0; run < RUNS; run++) {
    empty.push(await start(browser, emptyPage, line));
    starts.new.push(await start(browser, address, line));
    starts.known.push(await start(browser, address, line, becomeKnown));
  }
  const least = median(empty.map(({ time }) => time));
  return [
    [`${line} line: empty page`, summary(empty)],
    ...(['new', 'known'] as const).map((user): [string, string] => {
      const ratio = (median(starts[user].map(({ time }) => time)) / least).toFixed(2);
      const what = `${ratio} times the empty page, where ${TODAY[user]} is usual`;
      return [`${line} line: ${user} user`, `${summary(starts[user])}: ${what}`];
    }),
  ];
}

interface Start {
  /** Milliseconds from the request to the first heading that can be read. */
  time: number;
  /** What had come by then, compressed. */
  bytes: number;
  requests: number;
}

function summary(starts: Start[]): string {
  const [time = 0, bytes = 0, requests] = (['time', 'bytes', 'requests'] as const).map((key) =>
    median(starts.map((start) => start[key])),
  );
  return `${Math.round(time)} ms, ${Math.round(bytes / 1000)} kB in ${requests} requests`;
}

async function start(
  browser: Browser,
  url: string,
  line: Line,
  prepare?: (page: Page) => Promise<void>,
): Promise<Start> {
  const context = await newContext(browser);
  if (prepare) {
    const before = await context.newPage();
    await prepare(before);
    await before.close();
  }
  const page = await slowPage(context, line);
  await page.addInitScript(() => {
    const search = {
      look() {
        const heading = document.querySelector('.ion-page:not(.ion-page-hidden) h1');
        const isShown = heading?.checkVisibility({ opacityProperty: true, visibilityProperty: true });
        if (isShown) performance.mark('heading');
        else requestAnimationFrame(() => search.look());
      },
    };
    search.look();
  });
  await page.goto(url, { waitUntil: 'commit' });
  await page.waitForFunction(() => performance.getEntriesByName('heading').length > 0);
  const result = await page.evaluate(() => {
    const time = performance.getEntriesByName('heading')[0]?.startTime ?? 0;
    const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
    const loaded = files.filter(({ responseEnd }) => responseEnd > 0 && responseEnd <= time);
    const bytes = loaded.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0);
    return { time, bytes, requests: loaded.length };
  });
  await context.close();
  return result;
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

async function longList(
  browser: Browser,
  measure: (page: Page, address: string) => Promise<[string, string][]>,
): Promise<[string, string][]> {
  const context = await newContext(browser);
  const result = await measure(await context.newPage(), address);
  await context.close();
  return result;
}

/** What stays in memory after many changes of tab. */
async function memory(browser: Browser): Promise<[string, string][]> {
  const context = await newContext(browser);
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
