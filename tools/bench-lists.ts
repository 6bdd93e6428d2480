import type { Locator, Page } from '@playwright/test';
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
  const rows = page.locator('ion-modal vylo-list-item');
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
  const entries = page.locator('vylo-dossier-entry');
  await entries.first().waitFor();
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
  const scrolling = await measureScrolling(page, '1000 doctors', page.locator('vylo-doctor-list-item-card'));

  const measure = await startMeasuring(page);
  const opening = await measure(async () => {
    await page.getByRole('button', { name: 'Karte anzeigen' }).click();
    await page.locator('.leaflet-marker-icon').first().waitFor();
    await page.locator('.cover').waitFor({ state: 'detached' });
  });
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
    rows.push(await measureLetters(page, name, page.locator('vylo-lexicon-home')));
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

/** How long a letter keeps the phone busy until it shows its effect. */
async function measureLetters(page: Page, name: string, rows: Locator): Promise<Row> {
  await rows.first().waitFor();
  await page.waitForTimeout(2000);
  const measure = await startMeasuring(page);
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    for (const key of ['b', 'e', 'r', 'Backspace', 'Backspace', 'Backspace']) {
      times.push(await measure(() => page.keyboard.press(key)));
      await page.waitForTimeout(150);
    }
  }
  return [`letter in a search among ${name}`, summary(times)];
}

/** How long each turn of the wheel keeps the phone busy. */
async function measureScrolling(page: Page, name: string, rows: Locator): Promise<Row> {
  await rows.first().waitFor();
  const measure = await startMeasuring(page);
  const times: number[] = [];
  await page.mouse.move(200, 500);
  while ((await rows.count()) < 1000) times.push(await measure(() => page.mouse.wheel(0, 150)));
  return [`scrolling 1000 of ${name}`, summary(times)];
}

function summary(times: readonly number[]): string {
  const sorted = times.toSorted((a, b) => a - b);
  const [median = 0, longest = 0] = [sorted[Math.floor(sorted.length / 2)], sorted.at(-1)];
  const late = times.filter((time) => time > GOAL).length;
  return (
    `${median.toFixed()} ms, the first ${(times[0] ?? 0).toFixed()} ms, the longest ${longest.toFixed()} ms, ` +
    `${late} of ${times.length} over ${GOAL} ms`
  );
}

/**
 * Tells how long a step keeps a phone busy until the next picture: what the page's main thread has computed meanwhile,
 * four times as slowly. A clock would count the other programs of this machine, too.
 */
async function startMeasuring(page: Page): Promise<(step: () => Promise<void>) => Promise<number>> {
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable');
  const computed = async (): Promise<number> => {
    const { metrics } = await session.send('Performance.getMetrics');
    return (metrics.find(({ name }) => name === 'ThreadTime')?.value ?? 0) * 1000;
  };
  return async (step) => {
    const before = await computed();
    await step();
    await page.evaluate(
      () => new Promise<void>((resolve) => requestAnimationFrame(() => setTimeout(resolve))),
    );
    return ((await computed()) - before) * SLOWNESS;
  };
}
