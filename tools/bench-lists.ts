import type { Page } from '@playwright/test';
import { logIn } from '../e2e/world.ts';
import { addAccount, namedAccounts } from '../local/accounts.ts';

type Row = [name: string, result: string];

const ROUNDS = 9;
const insured = namedAccounts.find((account) => account.case === 'insured')?.details;
/** The goal for a letter, in milliseconds. */
const GOAL = 50;
/** Of a phone, compared with this machine. */
const SLOWNESS = 4;

/** A picker over four thousand places. */
export async function placesList(page: Page, address: string): Promise<Row[]> {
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
  const rows = 'ion-modal vylo-list-item';
  return [await measureLetters(page, '4000 places', rows), await measureScrolling(page, '4000 places', rows)];
}

/** The dossier of somebody with five thousand entries. */
export async function dossierList(page: Page, address: string): Promise<Row[]> {
  const { email, password = '' } = addAccount({
    ...insured,
    dossier: [
      { type: 'UPLOADED_MEDICAL_DOCUMENT', labels: ['knee'], times: 2500 },
      { type: 'ASSESSMENT', times: 2500 },
    ],
  });
  await comeIn(page, address, { email, password });
  await page.getByRole('tab', { name: 'Dossier' }).click();
  const entries = 'vylo-dossier-entry';
  await page.locator(entries).first().waitFor();
  await page.locator('vylo-dossier-search input').click();
  const name = '5000 entries of the dossier';
  return [await measureLetters(page, name, entries), await measureScrolling(page, name, entries)];
}

/** Doctors at a thousand places. */
export async function doctorsList(page: Page, address: string): Promise<Row[]> {
  const total = 1000;
  await page.route('**/healthprovider/providers/search?*', (route) => {
    const query = new URL(route.request().url()).searchParams;
    const [number, size] = [Number(query.get('page')), Number(query.get('size'))];
    const content = Array.from({ length: size }, (_, index) => doctorAt(number * size + index));
    const metadata = { totalIncludingOmitted: total, omittedResults: 0 };
    return route.fulfill({ json: { content, page: { number, size, totalElements: total }, metadata } });
  });
  const { email, password = '' } = addAccount(insured);
  await comeIn(page, address, { email, password });
  await page.goto(`${address}/doctor/search`);
  await page.getByLabel('Name oder Praxis').fill('Müller');
  await page.getByRole('button', { name: 'Suchen', exact: true }).click();
  const scrolling = await measureScrolling(page, '1000 doctors', 'vylo-doctor-list-item-card');

  const { tasks, marks } = await record(page, async () => {
    const opened = page.evaluate(async () => {
      await new Promise((resolve) => addEventListener('click', resolve, { capture: true, once: true }));
      performance.mark('pressed');
      while (!document.querySelector('.leaflet-marker-icon') || document.querySelector('.cover')) {
        await new Promise(requestAnimationFrame);
      }
    });
    await page.getByRole('button', { name: 'Karte anzeigen' }).click();
    await opened;
  });
  const opening = sum(tasks.filter(({ end }) => end > (marks('pressed')[0] ?? 0)));
  return [scrolling, ['map with 1000 places', `${opening.toFixed()} ms`]];
}

/** The lexicons as they are, opened by somebody who goes from one to the next. */
export async function lexicons(page: Page, address: string): Promise<Row[]> {
  const { email, password = '' } = addAccount(insured);
  await comeIn(page, address, { email, password });
  const pages = {
    conditions: '/medical-condition/dashboard/common',
    'home remedies': '/lexikon/hausmittel/home/top',
    medicines: '/medifinder/home/top',
  };
  const rows: Row[] = [];
  for (const [name, path] of Object.entries(pages)) {
    await page.goto(`${address}${path}`);
    await page.locator('vylo-lexicon-home vylo-list-item').first().waitFor();
    await page.locator('vylo-lexicon-home input').click();
    rows.push(await measureLetters(page, name, 'vylo-lexicon-home'));
  }
  return rows;
}

const doctorAt = (index: number) => ({
  id: `doctor-${index}`,
  type: 'ZR_PRACTITIONER',
  favorite: index % 5 === 0,
  location: { latitude: 46 + (index % 40) / 25, longitude: 6 + Math.floor(index / 40) / 8 },
  practitioner: { name: `Dr. med. Anna Müller ${index}`, specialtyCodes: ['1051'] },
  organization: {
    id: `practice-${index}`,
    name: `Praxis ${index}`,
    address: { street: `Seestrasse ${index}`, postalCode: '8002', city: 'Zürich' },
    medicalMessageEnabled: index % 2 === 0,
  },
});

async function comeIn(
  page: Page,
  address: string,
  person: { email: string; password: string },
): Promise<void> {
  await page.goto(`${address}/auth/login`);
  const loginPage = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Anmelden' }).click();
  await logIn(await loginPage, person);
  await page.waitForURL('**/page/home');
}

/** How long the phone computes until a letter shows, and for all that the letter leads to, such as what it finds. */
async function measureLetters(page: Page, name: string, rows: string): Promise<Row> {
  await page.locator(rows).first().waitFor();
  await page.waitForTimeout(2000);
  await page.evaluate(() => {
    addEventListener('keydown', () => performance.mark('pressed'), true);
    addEventListener(
      'input',
      () => requestAnimationFrame(() => setTimeout(() => performance.mark('shown'))),
      true,
    );
  });
  const { tasks, marks } = await record(page, async () => {
    for (let round = 0; round < ROUNDS; round++) {
      for (const key of ['b', 'e', 'r', 'Backspace', 'Backspace', 'Backspace']) {
        await page.keyboard.press(key);
        await page.waitForTimeout(150);
      }
    }
  });
  const pressed = marks('pressed');
  const timesUntil = (ends: number[]) =>
    pressed.map((press, index) =>
      sum(tasks.filter(({ start, end }) => end > press && start < (ends[index] ?? Infinity))),
    );
  const median = (values: number[]) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)] ?? 0;
  const times = timesUntil(marks('shown'));
  const all = median(timesUntil(pressed.slice(1)));
  const late = times.filter((time) => time > GOAL).length;
  return [
    `letter in a search among ${name}`,
    `${median(times).toFixed()} ms, the first ${times[0]?.toFixed()} ms, ${late} of ${times.length} over ${GOAL} ms; ${all.toFixed()} ms with all that follows`,
  ];
}

/** Whether the list scrolls smoothly. */
async function measureScrolling(page: Page, name: string, rows: string): Promise<Row> {
  await page.locator(rows).first().waitFor();
  await page.mouse.move(200, 500);
  const { tasks } = await record(page, async () => {
    // The browser's own way to count: anything slower would be taken for a pause.
    while ((await page.evaluate((selector) => document.querySelectorAll(selector).length, rows)) < 1000) {
      for (let turn = 0; turn < 10; turn++) {
        await page.mouse.wheel(0, 150);
        await page.evaluate(() => new Promise(requestAnimationFrame));
      }
    }
  });
  const long = tasks.map(({ time }) => time).filter((time) => time > GOAL);
  return [
    `scrolling 1000 of ${name}`,
    `${long.length} pauses over ${GOAL} ms, the longest ${Math.max(0, ...long).toFixed()} ms`,
  ];
}

interface Task {
  start: number;
  end: number;
  /** Milliseconds that a phone computes for it. */
  time: number;
}

const sum = (tasks: readonly Task[]): number => tasks.reduce((total, { time }) => total + time, 0);

interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  /** Microseconds, like all times here. */
  ts: number;
  dur?: number;
  /** Without the time in which the thread had to wait for the other programs of this machine. */
  tdur?: number;
}

/** What the page's main thread does meanwhile, and when the page set its marks. */
async function record(page: Page, act: () => Promise<void>) {
  const browser = page.context().browser();
  await browser?.startTracing(page, { categories: ['toplevel', 'blink.user_timing'] });
  await page.evaluate(() => performance.mark('begin'));
  await act();
  const { traceEvents } = JSON.parse(String(await browser?.stopTracing())) as { traceEvents: TraceEvent[] };
  const begin = traceEvents.find(({ name }) => name === 'begin');
  const events = traceEvents.filter(({ pid, tid }) => pid === begin?.pid && tid === begin.tid);
  const marks = (wanted: string) => events.filter(({ name }) => name === wanted).map(({ ts }) => ts);
  const tasks = events
    .filter(({ name, ts }) => name.endsWith('RunTask') && ts > (begin?.ts ?? 0))
    .map(({ ts, dur = 0, tdur = 0 }): Task => ({ start: ts, end: ts + dur, time: (tdur / 1000) * SLOWNESS }));
  return { tasks, marks };
}
