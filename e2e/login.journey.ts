import { expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { logIn, test } from './world.ts';

test('somebody with an account logs in and gets home', async ({ page, world }) => {
  const person = await world.newPerson();
  await page.goto('/');
  await page.getByRole('button', { name: 'Konto erstellen' }).click();
  await expect(page).toHaveURL(/\/auth\/login$/);
  await checkAccessibility(page);
  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Anmelden' }).click();
  await logIn(await opened, person);
  await expect(page).toHaveURL(/\/page\/home$/);
});
