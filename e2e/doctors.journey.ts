import { type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { cut, mend } from './connection.ts';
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
  await expect(page.getByText('1 Treffer').last()).toBeVisible();
  await page.getByRole('button', { name: 'Zurück' }).click();

  await page.getByLabel('Name oder Praxis').fill('Augenarzt');
  await search.click();
  await expect(page.getByText('wählen Sie ihn unter «Fachgebiet»')).toBeVisible();
  await page.getByRole('button', { name: 'Zurück' }).click();
  await page.getByLabel('Name oder Praxis').fill('');
  await page.getByRole('button', { name: /^Fachgebiet/ }).click();
  await modal(page).getByRole('button', { name: 'Allgemeinmedizin' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await choosePlace(page, 'Bern');
  await search.click();
  await expect(card(page, 'Dr. med. Ursina Caduff')).toBeVisible();
  await checkAccessibility(page);

  await page.getByRole('button', { name: 'Karte anzeigen' }).click();
  await expect(page).toHaveURL(/\/doctor\/list\/map$/);
  await expect(page.locator('.cover')).toHaveCount(0);
  await page.locator('.leaflet-marker-icon').first().press('Enter');
  await expect(page.locator('vylo-place-results vylo-card button').first()).toBeFocused();
  await checkAccessibility(page);
});

test('a practice leads to its doctors, and a doctor to an appointment', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('family-doctor'));
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/doctor/list/praxis-am-see');
  await expect(page.getByText('Das ist Ihre Hausarztpraxis.')).toBeVisible();
  await checkAccessibility(page);
  await card(page, 'Dr. med. Anna Frei').click();
  await expect(page).toHaveURL(/\/doctor\/list\/anna-frei$/);

  const shown = page.locator('.ion-page:not(.ion-page-hidden) vylo-doctor-detail');
  await shown.getByRole('button', { name: 'Merken' }).click();
  await expect(shown.locator('vylo-bookmark')).not.toContainText('Merken');
  await checkAccessibility(page);
  await shown.getByRole('button', { name: 'Termin buchen' }).click();
  await expect(page).toHaveURL(/\/generic-appointment\/info\/.*anna-frei$/);
});

test('who is bookmarked stands first the next time', async ({ page, world }) => {
  await comeIn(page, await world.newPerson());
  await openSearch(page);
  await page.getByLabel('Name oder Praxis').fill('Frei');
  await page.getByText('Termin online buchen').click();
  await page.getByRole('button', { name: 'Suchen', exact: true }).click();
  await card(page, 'Dr. med. Anna Frei').click();
  await page.getByRole('button', { name: 'Merken', exact: true }).click();
  await expect(page.getByRole('button', { name: 'Gemerkt – entfernen' })).toBeVisible();
  await page.getByRole('button', { name: 'Zurück' }).click();
  await expect(card(page, 'Dr. med. Anna Frei')).toContainText('Gemerkt');

  await page.goto('/doctor/search');
  await expect(page.getByRole('heading', { level: 1, name: 'Meine Ärzte' })).toBeVisible();
  await expect(card(page, 'Dr. med. Anna Frei')).toBeVisible();
  await page.getByRole('button', { name: 'Arzt oder Praxis finden' }).click();
  await expect(page.getByLabel('Name oder Praxis')).toBeVisible();
  await page.getByRole('button', { name: 'Zurück', exact: true }).click();
  await expect(card(page, 'Dr. med. Anna Frei')).toBeVisible();
});

test('a doctor is chosen in a form, among the own ones or from a search with filters', async ({
  page,
  world,
}) => {
  await comeIn(page, await world.newPerson('family-doctor'));
  await expect(page).toHaveURL(/\/page\/home$/);
  await cut(page, '**/doctor-search-modal*');
  await page.goto('/debug/components');
  const field = page.getByRole('button', { name: /^Ärztin oder Arzt/ });
  await field.click();
  await expect(page.locator('ion-toast')).toContainText('Bitte versuchen Sie es noch einmal.');
  mend(page);
  await field.click();
  const found = modal(page).locator('vylo-doctor-list-item-card');
  await expect(found.filter({ hasText: 'Dr. med. Regula Stämpfli' })).toBeVisible();
  await checkAccessibility(page);

  await modal(page).getByRole('searchbox').fill('Müller');
  await expect(found.first()).toContainText('Müller');
  await modal(page).getByRole('button', { name: 'Filter' }).click();
  await modal(page).getByText('Termin online buchen').click();
  await modal(page)
    .getByRole('button', { name: /^Fachgebiet/ })
    .click();
  await modal(page).getByRole('button', { name: 'Allgemeinmedizin' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(2);
  await checkAccessibility(page);
  await modal(page).getByRole('button', { name: 'Suchen' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(1);
  await checkAccessibility(page);
  await modal(page)
    .getByRole('button', { name: /^Entfernen: Hausarzt/ })
    .click();
  await found.first().click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(field).toContainText('Müller');
});

test('without a connection the search says so, and the form keeps what was asked for', async ({
  page,
  world,
}) => {
  const person = await world.newPerson();
  await world.fail(person, { method: 'POST', path: 'healthprovider/providers/search' });
  await comeIn(page, person);
  await openSearch(page);
  const name = page.getByLabel('Name oder Praxis');
  await name.fill('Müller');
  await page.getByRole('button', { name: 'Suchen', exact: true }).click();
  await expect(page.getByText('Die Daten konnten nicht geladen werden.')).toBeVisible();
  await expect(page.getByText('Keine Treffer')).toHaveCount(0);
  await page.getByRole('button', { name: 'Erneut versuchen' }).click();
  await expect(name).toHaveValue('Müller');
});

test('a guest searches like everybody else', async ({ page }) => {
  await page.goto('/?trackingGroup=80');
  await page.getByRole('button', { name: 'Zuerst umsehen' }).click();
  await page.getByRole('button', { name: 'Nubra' }).click();
  await page.locator('ion-header').getByRole('button', { name: 'Überspringen' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await openSearch(page);
  await page.getByLabel('Name oder Praxis').fill('Dr. med.');
  await page.getByRole('button', { name: 'Suchen', exact: true }).click();
  await expect(cards(page).first()).toBeVisible();

  // Page by page, up to what the server gives away.
  const end = page.getByText(/Es werden höchstens \d+ Treffer angezeigt/);
  await cards(page).first().hover();
  await expect(async () => {
    await page.mouse.wheel(0, 2000);
    await expect(end).toBeVisible({ timeout: 200 });
  }).toPass();
  await page.getByRole('button', { name: 'Karte anzeigen' }).click();
  await expect(page.getByText(/^\s*Treffer: /)).toBeVisible();
  // The list below may still be on its way out.
  await page.locator('vylo-doctor-list-map').getByRole('button', { name: 'Zurück' }).click();
  await expect(page).toHaveURL(/\/doctor\/search$/);
});
