import { type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { cut, tryAgain } from './connection.ts';
import { comeIn, logIn, openLoginPage, test } from './world.ts';

const search = (page: Page) => page.getByPlaceholder('Krankheit suchen');
// Results stay for a moment after the search has ended, bookmarks while it lasts.
const card = (page: Page, title: string) =>
  page.locator('vylo-card', { hasText: title }).filter({ visible: true });
// The control's own button lets taps through to what is around it.
const tab = (page: Page, name: string) => page.locator('ion-segment-button', { hasText: name });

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
  await expect(page.getByRole('heading', { name: 'Keine Treffer' })).toBeVisible();
  await search(page).fill('hypertonie');
  await card(page, 'Bluthochdruck').click();
  await expect(page.getByRole('heading', { level: 1, name: 'Bluthochdruck' })).toBeVisible();
  await expect(page.getByText('Hoher Blutdruck tut nicht weh.')).toBeVisible();
  // Nothing has to be opened for it.
  await expect(page.getByRole('link', { name: '144' })).toHaveAttribute('href', 'tel:144');
  await page.getByRole('button', { name: 'Wann zum Arzt?' }).click();
  await checkAccessibility(page);

  await page.getByRole('button', { name: 'Merken', exact: true }).click();
  await expect(page.getByRole('button', { name: 'Gemerkt – entfernen' })).toBeVisible();
  await page.getByRole('button', { name: 'Zurück' }).click();
  await expect(search(page)).toHaveValue('hypertonie');
  await page.locator('vylo-lexicon-home').getByRole('button', { name: 'Zurück' }).click();
  await expect(page).toHaveURL(/\/dashboard\/favorites$/);
  await expect(card(page, 'Bluthochdruck')).toBeVisible();
  await page.reload();
  await expect(card(page, 'Bluthochdruck')).toBeVisible();
});

test('without a connection every page says so, and tries again', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('insured'));
  await expect(page.getByRole('heading', { name: 'Guten Tag Luca' })).toBeVisible();

  await cut(page, '**/lexicon/symptom/**');
  await page.goto('/medical-condition');
  await tryAgain(page);
  await expect(page.getByRole('button', { name: 'Kopfschmerzen' })).toBeVisible();

  await cut(page, '**/content/spaces/**');
  await page.goto('/medical-condition/dashboard/favorites');
  await tryAgain(page);
  await expect(card(page, 'Migräne')).toBeVisible();

  await cut(page, '**/content/spaces/**');
  await search(page).fill('fieber');
  await tryAgain(page);
  await expect(card(page, 'Grippe')).toBeVisible();

  await cut(page, '**/content/spaces/**');
  await page.goto('/medical-condition/list/headache');
  await tryAgain(page);
  await expect(card(page, 'Migräne')).toBeVisible();

  await cut(page, '**/content/spaces/**');
  await card(page, 'Migräne').click();
  await tryAgain(page);
  await expect(page.getByText('Migräne ist mehr als Kopfweh.')).toBeVisible();
});

test('a guest reads, and gets the bookmark with the account', async ({ page, world }) => {
  test.slow();
  // In this group nobody is asked for an account before.
  await page.goto('/?trackingGroup=80');
  await page.getByRole('button', { name: 'Zuerst umsehen' }).click();
  await page.getByRole('button', { name: 'Andere Krankenkasse' }).click();
  await page.getByPlaceholder('Suchen').fill('helsa');
  await page.getByRole('button', { name: 'Helsana', exact: true }).click();
  await page.locator('ion-modal ion-header').getByRole('button', { name: 'Überspringen' }).click();
  await expect(page.getByRole('heading', { name: 'Willkommen' })).toBeVisible();

  await page.goto('/medical-condition/dashboard/favorites');
  await expect(page).toHaveURL(/\/dashboard\/common$/);
  await expect(tab(page, 'Gemerkt')).toHaveCount(0);
  await page.getByRole('button', { name: 'Rückenschmerzen' }).click();
  await card(page, 'Hexenschuss').click();
  await page.getByRole('button', { name: 'Merken', exact: true }).click();
  await page.getByRole('checkbox').check();
  const signUpPage = await openLoginPage(page, 'Starten');
  const phone = `+4176${Date.now() % 10_000_000}`.padEnd(12, '1');
  await signUpPage.locator('[name=phone]').fill(phone);
  await logIn(signUpPage, { email: `new.${crypto.randomUUID()}@vylo.example`, password: 'Guet-gnueg-8' });
  await signUpPage.getByLabel('SMS-Code').fill((await world.lastMessage(phone)).code ?? '');
  await signUpPage.getByRole('button', { name: 'Weiter' }).click();
  await expect(page.getByRole('heading', { level: 1, name: 'Hexenschuss' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Gemerkt – entfernen' })).toBeVisible();
});
