import { type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { comeIn, test } from './world.ts';

const cards = (page: Page) => page.locator('.ion-page:not(.ion-page-hidden) vylo-doctor-list-item-card');
const card = (page: Page, name: string) => cards(page).filter({ hasText: name });
const modal = (page: Page) => page.locator('ion-modal').last();

async function openSearch(page: Page): Promise<void> {
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/doctor/search');
}

async function choosePlace(page: Page, name: string): Promise<void> {
  await page.getByRole('button', { name: /^Ort oder Postleitzahl/ }).click();
  await modal(page).getByRole('searchbox').fill(name);
  await modal(page).getByRole('button', { name }).first().click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
}

const shot = (page: Page, name: string) => page.screenshot({ path: `/tmp/vylo-ds-looks/j-${name}.png` });

test('doctors are found by name, place and speciality, in a list and on a map', async ({ page, world }) => {
  await comeIn(page, await world.newPerson());
  await openSearch(page);
  const search = page.getByRole('button', { name: 'Suchen', exact: true });
  await expect(search).toBeDisabled();
  await checkAccessibility(page);

  await page.getByLabel('Name oder Praxis').fill('Frei');
  await search.click();
  await expect(page).toHaveURL(/\/doctor\/list$/);
  await expect(cards(page)).toHaveText(/Dr. med. Anna Frei/);
  await expect(page.getByText('1 Treffer')).toBeVisible();
  await page.getByRole('button', { name: 'Zurück' }).click();

  await page.getByLabel('Name oder Praxis').fill('');
  await page.getByRole('button', { name: /^Fachgebiet/ }).click();
  await modal(page).getByRole('button', { name: 'Allgemeinmedizin' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await choosePlace(page, 'Bern');
  await shot(page, 'form');
  await search.click();
  await expect(card(page, 'Dr. med. Ursina Caduff')).toBeVisible();
  await checkAccessibility(page);
  await shot(page, 'list');

  await page.getByRole('button', { name: 'Karte anzeigen' }).click();
  await expect(page).toHaveURL(/\/doctor\/list\/map$/);
  await expect(page.locator('.cover')).toHaveCount(0);
  await shot(page, 'map');
  await page.locator('.leaflet-marker-icon').first().click();
  await shot(page, 'map-place');
  await checkAccessibility(page);
});
