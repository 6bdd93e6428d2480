import { type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { cut, tryAgain } from './connection.ts';
import { comeIn, test } from './world.ts';

const search = (page: Page) => page.getByPlaceholder('Beschwerde suchen');
// Results stay for a moment after the search has ended, bookmarks while it lasts.
const card = (page: Page, title: string) =>
  page.locator('vylo-card', { hasText: title }).filter({ visible: true });
// The control's own button lets taps through to what is around it.
const tab = (page: Page, name: string) => page.locator('ion-segment-button', { hasText: name });

test('a home remedy is found, marked and rated', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('insured', { bookmarks: { remedies: ['no-longer-there'] } }));
  await expect(page.getByRole('heading', { name: 'Guten Tag Luca' })).toBeVisible();
  await page.goto('/lexikon/hausmittel/');
  await expect(page).toHaveURL(/\/hausmittel\/home\/top$/);
  await expect(page.getByRole('button', { name: 'Kopfschmerzen' })).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Alle Hausmittel anzeigen' }).click();
  await expect(card(page, 'Gurgeln mit Salbei')).toBeVisible();
  await page.goBack();
  await tab(page, 'Gemerkt').click();
  await expect(page.getByText('Noch nichts gemerkt')).toBeVisible();

  await search(page).fill('xyz');
  await expect(page.getByRole('heading', { name: 'Keine Treffer' })).toBeVisible();
  await search(page).fill('heiser');
  await card(page, 'Gurgeln mit Salbei').click();
  await expect(page.getByRole('heading', { level: 1, name: 'Gurgeln mit Salbei' })).toBeVisible();
  await expect(page.getByText('Gehen Sie zum Arzt, wenn')).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Merken', exact: true }).click();
  await expect(page.getByRole('button', { name: 'Gemerkt – entfernen' })).toBeVisible();

  await page.getByRole('button', { name: 'Nein' }).click();
  await page.getByRole('button', { name: 'Andere Hausmittel' }).click();
  await page.getByRole('button', { name: 'Halsweh' }).click();
  await expect(page.getByRole('heading', { name: 'Hausmittel bei «Halsweh»' })).toBeVisible();
  await expect(card(page, 'Gurgeln mit Salbei')).toBeVisible();

  await page.goto('/lexikon/hausmittel/home/favorites');
  await expect(card(page, 'Gurgeln mit Salbei')).toBeVisible();
});

test('without a connection every page says so, and tries again', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('insured'));
  await expect(page.getByRole('heading', { name: 'Guten Tag Luca' })).toBeVisible();

  await cut(page, '**/lexicon/symptom/**');
  await page.goto('/lexikon');
  await tryAgain(page);
  await expect(page.getByRole('button', { name: 'Kopfschmerzen' })).toBeVisible();

  await cut(page, '**/profile/remedies/**');
  await page.goto('/lexikon/hausmittel/home/favorites');
  await tryAgain(page);
  await expect(card(page, 'Wärmekissen')).toBeVisible();

  await cut(page, '**/content/spaces/**');
  await page.goto('/lexikon/hausmittel/list');
  await tryAgain(page);
  await expect(card(page, 'Wadenwickel')).toBeVisible();

  await cut(page, '**/content/spaces/**');
  await card(page, 'Wadenwickel').click();
  await tryAgain(page);
  await expect(page.getByText('senkt das Fieber sanft')).toBeVisible();
});
