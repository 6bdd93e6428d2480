import { type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { comeIn, test } from './world.ts';

const search = (page: Page) => page.getByPlaceholder('Krankheit suchen');
// The control's own button lets taps through to what is around it.
const tab = (page: Page, name: string) => page.locator('ion-segment-button', { hasText: name });
const retry = (page: Page) => page.getByRole('button', { name: 'Erneut versuchen' });

/** Guests begin on any page. */
async function comeInAsGuest(page: Page): Promise<void> {
  await page.goto('/');
  await page.getByRole('button', { name: 'Zuerst umsehen' }).click();
  await page.getByRole('button', { name: 'Nubra' }).click();
  await page.locator('ion-header').getByRole('button', { name: 'Überspringen' }).click();
  await expect(page.getByRole('heading', { name: 'Willkommen' })).toBeVisible();
}

test('a condition is found by another name, read and marked', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('insured', { bookmarks: { conditions: ['no-longer-there'] } }));
  await page.getByRole('tab', { name: 'Ratgeber' }).click();
  await page.getByRole('button', { name: 'Krankheiten von A bis Z' }).click();
  await expect(page).toHaveURL(/\/medical-condition\/dashboard\/common$/);
  await expect(page.getByRole('button', { name: 'Kopfschmerzen' })).toBeVisible();
  await checkAccessibility(page);

  await tab(page, 'Gemerkt').click();
  await expect(page).toHaveURL(/\/dashboard\/favorites$/);
  await expect(page.getByText('Noch nichts gemerkt')).toBeVisible();

  await search(page).fill('xyz');
  await expect(page.getByText('Keine Treffer')).toBeVisible();
  await search(page).fill('hypertonie');
  await page.getByRole('button', { name: 'Bluthochdruck' }).click();
  await expect(page.getByRole('heading', { level: 1, name: 'Bluthochdruck' })).toBeVisible();
  await expect(page.getByText('Hoher Blutdruck tut nicht weh.')).toBeVisible();
  await page.getByRole('button', { name: 'Wann zum Arzt?' }).click();
  await expect(page.getByRole('link', { name: '144' })).toHaveAttribute('href', 'tel:144');
  await checkAccessibility(page);

  await page.getByRole('button', { name: 'Merken', exact: true }).click();
  await expect(page.getByRole('button', { name: 'Nicht mehr merken' })).toBeVisible();
  await page.goBack();
  await expect(search(page)).toHaveValue('hypertonie');
  await page.getByRole('button', { name: 'Zurück' }).click();
  await expect(page).toHaveURL(/\/dashboard\/favorites$/);
  await expect(page.getByRole('button', { name: 'Bluthochdruck' })).toBeVisible();
  await page.reload();
  await expect(page.getByRole('button', { name: 'Bluthochdruck' })).toBeVisible();
});
