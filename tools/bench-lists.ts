import type { Locator, Page } from '@playwright/test';
import { logIn } from '../e2e/world.ts';
import { addAccount, namedAccounts } from '../local/accounts.ts';

type Row = [name: string, result: string];

const ROUNDS = 9;
const insured = namedAccounts.find((account) => account.case === 'insured')?.details;
/** The goal for a letter, in milliseconds. */
const GOAL = 50;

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

  const opened = page.evaluate(async () => {
    await new Promise((resolve) => addEventListener('click', resolve, { capture: true, once: true }));
    const clicked = performance.now();
    while (!document.querySelector('.leaflet-marker-icon') || document.querySelector('.cover')) {
      await new Promise(requestAnimationFrame);
    }
    return performance.now() - clicked;
  });
  await page.getByRole('button', { name: 'Karte anzeigen' }).click();
  return [scrolling, ['map with 1000 places', `${Math.round(await opened)} ms`]];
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

/** How long until a letter shows its effect. */
async function measureLetters(page: Page, name: string, rows: Locator): Promise<Row> {
  await rows.first().waitFor();
  await page.waitForTimeout(2000);
  const answers = await page.evaluateHandle(() => {
    const times: number[] = [];
    addEventListener('keydown', () => {
      const pressed = performance.now();
      requestAnimationFrame(() => setTimeout(() => times.push(performance.now() - pressed)));
    });
    return times;
  });
  for (let round = 0; round < ROUNDS; round++) {
    for (const key of ['b', 'e', 'r', 'Backspace', 'Backspace', 'Backspace']) {
      await page.keyboard.press(key);
      await page.waitForTimeout(150);
    }
  }
  const times = await answers.jsonValue();
  const median = times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)] ?? 0;
  const late = times.filter((time) => time > GOAL).length;
  return [
    `letter in a search among ${name}`,
    `${Math.round(median)} ms, the first ${Math.round(times[0] ?? 0)} ms, ${late} of ${times.length} over ${GOAL} ms`,
  ];
}

/** Whether the list scrolls smoothly. */
async function measureScrolling(page: Page, name: string, rows: Locator): Promise<Row> {
  await rows.first().waitFor();
  const longFrames = await page.evaluateHandle(() => {
    const times: number[] = [];
    new PerformanceObserver((found) =>
      times.push(...found.getEntries().map(({ duration }) => duration)),
    ).observe({ type: 'long-animation-frame' });
    return times;
  });
  await page.mouse.move(200, 500);
  while ((await rows.count()) < 1000) await page.mouse.wheel(0, 150);
  const frames = await longFrames.jsonValue();
  return [
    `scrolling 1000 of ${name}`,
    `${frames.length} frames over 50 ms, the longest ${Math.max(0, ...frames)} ms`,
  ];
}
