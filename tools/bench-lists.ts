import type { Locator, Page } from '@playwright/test';
import { logIn } from '../e2e/world.ts';
import { addAccount, namedAccounts } from '../local/accounts.ts';

type Row = [name: string, result: string];

const ROUNDS = 9;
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
  return measure(page, '4000 places', 'ber', page.locator('ion-modal vylo-list-item'));
}

/** The dossier of somebody with five thousand entries. */
export async function dossierList(page: Page, address: string): Promise<Row[]> {
  const like = namedAccounts.find((account) => account.case === 'insured')?.details;
  const { email, password = '' } = addAccount({
    ...like,
    dossier: [
      { type: 'UPLOADED_MEDICAL_DOCUMENT', labels: ['knee'], times: 2500 },
      { type: 'ASSESSMENT', times: 2500 },
    ],
  });
  await page.goto(`${address}/auth/login`);
  const loginPage = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Anmelden' }).click();
  await logIn(await loginPage, { email, password });
  await page.waitForURL('**/page/home');
  await page.getByRole('tab', { name: 'Dossier' }).click();
  const entries = page.locator('vylo-dossier-entry');
  await entries.first().waitFor();
  await page.locator('vylo-dossier-search input').click();
  return measure(page, '5000 entries of the dossier', 'ber', entries);
}

/** How long until a letter shows its effect, and whether the list scrolls smoothly. */
async function measure(page: Page, name: string, letters: string, rows: Locator): Promise<Row[]> {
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
    for (const key of [...letters, ...Array.from(letters, () => 'Backspace')]) {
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
  while ((await rows.count()) < 1000) await page.mouse.wheel(0, 150);
  const frames = await longFrames.jsonValue();

  const times = await answers.jsonValue();
  const median = times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)] ?? 0;
  const late = times.filter((time) => time > GOAL).length;
  return [
    [
      `letter in a search among ${name}`,
      `${Math.round(median)} ms, the first ${Math.round(times[0] ?? 0)} ms, ${late} of ${times.length} over ${GOAL} ms`,
    ],
    [
      `scrolling 1000 of ${name}`,
      `${frames.length} frames over 50 ms, the longest ${Math.max(0, ...frames)} ms`,
    ],
  ];
}
