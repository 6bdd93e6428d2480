import { type Locator, type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { behaveAsSafari, comeIn, logIn, openLoginPage, test } from './world.ts';

const dialogs = (page: Page) => page.locator('ion-modal');

test('a guest looks around, and an account opens what asks for one', async ({ page, world }) => {
  test.slow();
  // In this group nobody is asked for an account before.
  await page.goto('/?trackingGroup=80');
  await expect(page.getByRole('heading', { name: 'Ihre Gesundheit, gut begleitet.' })).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Zuerst umsehen' }).click();
  await page.getByRole('button', { name: 'Andere Krankenkasse' }).click();
  await page.getByPlaceholder('Suchen').fill('helsa');
  await page.getByRole('button', { name: 'Helsana', exact: true }).click();
  await page.locator('ion-modal ion-header').getByRole('button', { name: 'Überspringen' }).click();
  await expect(dialogs(page)).toHaveCount(0);
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Willkommen' })).toBeVisible();

  const service = page.getByRole('button', { name: 'Dokument hochladen' });
  await service.click();
  await expect(page.getByRole('heading', { name: 'Noch 2 Schritte' })).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('checkbox').check();
  await behaveAsSafari(page);
  const signUpPage = await openLoginPage(page, 'Starten');
  const phone = `+4176${Date.now() % 10_000_000}`.padEnd(12, '1');
  const email = `new.${crypto.randomUUID()}@vylo.example`;
  await signUpPage.locator('[name=phone]').fill(phone);
  await logIn(signUpPage, { email, password: 'Guet-gnueg-8' });
  await signUpPage.getByLabel('SMS-Code').fill((await world.lastMessage(phone)).code ?? '');
  await signUpPage.getByRole('button', { name: 'Weiter' }).click();

  // The insurer goes along into the account.
  await expect(page.locator('vylo-confirm-email')).toBeVisible();
  await page.request.get((await world.lastMessage(email)).link ?? '');
  await expect(page.getByRole('button', { name: 'Foto aufnehmen' })).toBeVisible();
  await expect(dialogs(page)).toHaveCount(0);
});

test('once a year a user confirms the insurer', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('new-year'));
  await expect(page.getByRole('heading', { name: 'Ist Ihre Krankenkasse noch dieselbe?' })).toBeVisible();
  // The list that appears under the finger takes no second tap.
  await page.getByRole('button', { name: 'Andere Krankenkasse' }).dblclick();
  await page.waitForTimeout(300);
  await expect(page.getByPlaceholder('Suchen')).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Tessan', exact: true }).click();
  await page.getByRole('button', { name: 'Bestätigen' }).last().click();
  const message = page.locator('ion-toast').getByText('Gespeichert');
  await expect(message).toBeVisible();
  const topOf = async (target: Locator) => (await target.boundingBox())?.y ?? 0;
  expect(await topOf(message)).toBeGreaterThan(await topOf(page.getByRole('link', { name: '144' })));
  await expect(page.getByText('Haben Sie ein neues Versicherungsmodell?')).toBeVisible();
  // The question may wait.
  await page.getByRole('button', { name: 'Überspringen' }).click();
  await expect(dialogs(page)).toHaveCount(0);
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Guten Tag Eva' })).toBeVisible();
  await page.waitForTimeout(2000);
  await expect(dialogs(page)).toHaveCount(0);
});
