import { type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { cut, tryAgain } from './connection.ts';
import { comeIn, shown, test } from './world.ts';

const button = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true });
const row = (page: Page, name: string) => shown(page).locator('vylo-list-item').filter({ hasText: name });
const cards = (page: Page) => shown(page).locator('vylo-pharmacy-list-item-card');
const modal = (page: Page) => page.locator('ion-modal').last();

async function openSearch(page: Page): Promise<void> {
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/my-pharmacies/search');
}

async function usePosition(page: Page): Promise<void> {
  await shown(page)
    .getByRole('button', { name: /^Ort oder Postleitzahl/ })
    .click();
  await modal(page).getByRole('button', { name: 'Aktuellen Standort verwenden' }).click();
}

test('the nearest open pharmacy is found, bookmarked, called and booked', async ({
  context,
  page,
  world,
}) => {
  await context.grantPermissions(['geolocation']);
  await context.setGeolocation({ latitude: 46.948, longitude: 7.447 });
  // The pretended clock always says Tuesday morning.
  await page.route('**/pharmacies/search?*', async (route, request) => {
    const criteria = request.postDataJSON() as { openOn: string | null };
    expect(criteria.openOn).toBeTruthy();
    await route.continue({ postData: { ...criteria, openOn: '2026-07-14T08:00:00Z' } });
  });
  await page.addInitScript(() => {
    const open = window.open.bind(window);
    window.open = (url, ...others) =>
      String(url).startsWith('tel:') ? ((document.title = String(url)), null) : open(url, ...others);
  });
  await comeIn(page, await world.newPerson('insured', { bookmarks: {} }));
  await openSearch(page);
  await expect(button(page, 'Suchen')).toBeDisabled();
  await checkAccessibility(page);
  await usePosition(page);
  await shown(page).getByText('Jetzt geöffnet').click();
  await button(page, 'Suchen').click();
  await expect(page).toHaveURL(/\/my-pharmacies\/list$/);
  await expect(cards(page).first()).toContainText('Bern');
  await checkAccessibility(page);

  await button(page, 'Karte anzeigen').click();
  await expect(page.locator('.cover')).toHaveCount(0);
  await checkAccessibility(page);
  await button(page, 'Liste anzeigen').click();
  await cards(page).filter({ hasText: 'Apotheke zum Bären' }).click();
  await expect(shown(page).getByRole('link', { name: '+41 31 555 01 60' })).toHaveAttribute('href', /^tel:/);
  await button(page, 'Merken').click();
  await expect(button(page, 'Gemerkt – entfernen')).toBeVisible();
  await checkAccessibility(page);

  await row(page, 'Herz-Kreislauf-Checks').click();
  await expect(shown(page).getByText('Mögliche Checks')).toBeVisible();
  await checkAccessibility(page);
  await row(page, 'Blutdruck messen').click();
  await checkAccessibility(page);
  await button(page, 'Apotheke anrufen').click();
  await expect(page).toHaveTitle('tel:+41315550160');
  await button(page, 'Termin buchen').click();
  await expect(page).toHaveURL(/\/flow-engine\//);

  await page.goto('/my-pharmacies');
  await expect(cards(page)).toHaveText(/Apotheke zum Bären/);
  await checkAccessibility(page);
  await button(page, 'Andere Apotheke finden').click();
  await button(page, 'Zurück').click();
  await expect(cards(page)).toHaveCount(1);
});

test('who keeps their position to themselves names a place', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('insured', { bookmarks: {} }));
  await openSearch(page);
  await usePosition(page);
  await expect(page.getByText(/Ihr Standort konnte nicht bestimmt werden/)).toBeVisible();
  await modal(page).getByRole('searchbox').fill('Lausanne');
  await modal(page).getByRole('button', { name: 'Lausanne' }).first().click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await button(page, 'Suchen').click();
  await expect(cards(page).first()).toContainText('Lausanne');
});

test('a guest finds a pharmacy, and is asked to register before it is bookmarked', async ({ page }) => {
  await page.goto('/?trackingGroup=80');
  await page.getByRole('button', { name: 'Zuerst umsehen' }).click();
  await page.getByRole('button', { name: 'Nubra' }).click();
  await page.locator('ion-header').getByRole('button', { name: 'Überspringen' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/my-pharmacies/search?name=Seefeld');
  await button(page, 'Suchen').click();
  await cards(page).click();
  await button(page, 'Merken').click();
  await expect(modal(page)).toBeVisible();
  await checkAccessibility(page);

  // Nobody is told that a prescription is missing who only has to log in.
  await page.goto('/prescription/detail/somebodys');
  await expect(button(page, 'Konto erstellen')).toBeVisible();
});

test('without a connection the search keeps what was asked for, and a pharmacy comes later', async ({
  page,
  world,
}) => {
  await comeIn(page, await world.newPerson('insured', { bookmarks: {} }));
  await openSearch(page);
  await cut(page, '**/pharmacies/search?*');
  const name = shown(page).getByLabel('Name der Apotheke');
  await name.fill('Bären');
  await button(page, 'Suchen').click();
  await tryAgain(page);
  await expect(name).toHaveValue('Bären');
  await button(page, 'Suchen').click();
  await expect(cards(page)).toHaveText(/Apotheke zum Bären/);

  await cut(page, '**/pharmacies/*/details');
  await page.goto('/my-pharmacies/list/apotheke-zum-baeren');
  await tryAgain(page);
  await expect(shown(page).getByText('Marktgasse 3, 3011 Bern')).toBeVisible();
});
