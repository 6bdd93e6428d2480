import { type Page, expect } from '@playwright/test';
import { decodeJwt } from 'jose';
import { checkAccessibility } from './check-accessibility.ts';
import { cut } from './connection.ts';
import { everythingStored } from './stored.ts';
import { logIn, shown, test } from './world.ts';

/** The next start reads it from the token. */
async function isConfirmationStored(page: Page): Promise<boolean> {
  const tokens = (await everythingStored(page)).match(/eyJ[\w-]+\.[\w-]+\.[\w-]+/g) ?? [];
  return tokens.some((token) => decodeJwt(token)['email_verified'] === true);
}

test('a wrong e-mail address is corrected and confirmed', async ({ page, world }) => {
  const person = await world.newPerson('unconfirmed-email', { profile: { language: 'de' } });
  await page.goto('/auth/login');
  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Anmelden' }).click();
  await logIn(await opened, person);
  await expect(page).toHaveURL(/\/page\/home$/);

  await page.goto('/page/home?startAccessCheck=MedicalMessage.sendMessage');
  await expect(page.locator('h1')).toBeVisible();
  const step = page.locator('vylo-confirm-email');
  await expect(step.getByText(person.email)).toBeVisible();
  await checkAccessibility(page);
  await step.getByRole('button', { name: 'Adresse ändern' }).click();
  const field = page.getByLabel('Neue E-Mail-Adresse');
  await field.fill('luca.meier@vylo.example');
  await field.press('Enter');
  await expect(page.getByText('Diese E-Mail-Adresse ist bereits registriert')).toBeVisible();
  await checkAccessibility(page);

  const email = `right.${person.email}`;
  await field.fill(email);
  await field.press('Enter');
  await expect(step.getByText(email)).toBeVisible();
  expect(await isConfirmationStored(page)).toBe(false);
  await page.request.get((await world.lastMessage(email)).link ?? '');
  await expect(step).toBeHidden();
  await expect.poll(() => isConfirmationStored(page)).toBe(true);

  // The next start knows it without asking: nobody else changes the address without the password.
  await cut(page, '**/userinfo');
  await page.goto('/auth/profile/settings');
  await shown(page).getByRole('button', { name: 'Ändern', exact: true }).first().click();
  await expect(page.getByRole('textbox', { name: 'Passwort' })).toBeVisible();
});
