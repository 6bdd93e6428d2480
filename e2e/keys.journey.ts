import { type Locator, type Page, expect } from '@playwright/test';
import { comeIn, test } from './world.ts';

/** Goes on with Tab from where the focus is, as somebody without a mouse does, and presses. */
async function press(page: Page, control: Locator, key = 'Enter', way = 'Tab'): Promise<void> {
  const isReached = () => control.evaluate((element) => element === document.activeElement);
  for (let steps = 0; steps < 40; steps++) {
    await page.keyboard.press(way);
    if (await isReached()) return page.keyboard.press(key);
  }
  throw new Error(`No Tab leads to ${String(control)}`);
}

test('with keys alone from home to an emergency, each page begins at its heading', async ({
  page,
  world,
}) => {
  // iPhones have none before iOS 17.4.
  await page.addInitScript(() => Reflect.deleteProperty(Element.prototype, 'checkVisibility'));
  const heading = (name: RegExp | string) => page.getByRole('heading', { name }).first();
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  await comeIn(page, await world.newPerson());
  await expect(heading(/Guten Tag/)).toBeFocused();
  const nextCard = button('Blutdruck messen – Termin ansehen');
  await press(page, nextCard, 'Shift');
  await expect(nextCard).toBeInViewport({ ratio: 0.99 });
  await press(page, button('Beschwerden abklären'));
  await expect(heading('Symptom-Check')).toBeFocused();
  await expect(page).toHaveTitle(/^Symptom-Check/);

  // Who looks back is where they were.
  await page.goBack();
  await expect(page.locator('vylo-home').getByRole('button', { name: 'Beschwerden abklären' })).toBeFocused();
  await page.keyboard.press('Enter');

  await expect(heading('Symptom-Check')).toBeFocused();
  await press(page, page.getByRole('checkbox'), 'Space');
  await press(page, button('Beschwerden abklären'));
  await expect(heading(/Um wen geht es/)).toBeVisible();
  await expect(heading('Symptom-Check')).toBeFocused();
  await press(page, button('Ich selbst'));
  await press(page, button('Ja, weiter'));
  await expect(heading(/starke Schmerzen in der Brust/)).toBeFocused();
  await press(page, button('Nein, nichts davon'));
  await expect(heading(/chronische Krankheit/)).toBeFocused();
  // Who is quick doesn't wait for the answers to appear.
  await page.keyboard.press('Tab');
  await expect(button('Ja')).toBeFocused();
  await press(page, button('Zurück'), 'Enter', 'Shift+Tab');
  await expect(heading(/starke Schmerzen in der Brust/)).toBeFocused();
  await press(page, button('Ja'));
  await expect(heading(/Notfall/)).toBeFocused();

  await page.goto('/page/dossier');
  await expect(button('Alle')).toBeVisible();
  await page.keyboard.press('Tab');
  await expect(page.getByRole('link', { name: 'Notfallnummern' })).toBeFocused();
});

test('who goes back up a list by keys is never behind its search field', async ({ page, world }) => {
  await page.setViewportSize({ width: 1000, height: 640 });
  await comeIn(page, await world.newPerson());
  await expect(page).toHaveURL(/page\/home$/);
  await page.goto('/medical-condition/dashboard/common');
  const rows = page.locator('vylo-list-item button');
  await press(page, rows.last(), 'Shift');
  await press(page, rows.first(), 'Shift', 'Shift+Tab');
  const top = await rows.first().evaluate((row) => row.getBoundingClientRect().top);
  const bottom = await page.locator('.search-bar').evaluate((bar) => bar.getBoundingClientRect().bottom);
  expect(top).toBeGreaterThanOrEqual(bottom);
});

test('who deletes an entry by keys goes on from the heading above it', async ({ page, world }) => {
  const dossier = ['knee', 'fever'].map((id) => ({ type: 'ASSESSMENT' as const, id, dateTime: '-1d' }));
  await comeIn(page, await world.newPerson('insured', { dossier }));
  await expect(page).toHaveURL(/page\/home$/);
  await page.goto('/page/dossier');
  const entries = page.locator('vylo-dossier-entry');
  const menu = entries.last().getByRole('button', { name: /^Menü/ });
  const choices = page.locator('ion-popover');
  await menu.press('Enter');
  // Who presses Tab before they are there is elsewhere by then, and would come back to that place.
  await expect(choices).toBeFocused();
  const count = await entries.count();
  await press(page, choices.getByRole('button', { name: 'Löschen' }));
  const question = page.locator('vylo-confirm-modal');
  await expect(question.getByRole('button', { name: 'Abbrechen' })).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(menu).toBeFocused();

  await page.keyboard.press('Enter');
  await expect(choices).toBeFocused();
  await press(page, choices.getByRole('button', { name: 'Löschen' }));
  await expect(question.getByRole('button', { name: 'Abbrechen' })).toBeFocused();
  await press(page, question.getByRole('button', { name: 'Löschen' }), 'Space');
  await expect(entries).toHaveCount(count - 1);
  await expect(page.locator('vylo-dossier').getByRole('heading').and(page.locator(':focus'))).toBeVisible();
});
