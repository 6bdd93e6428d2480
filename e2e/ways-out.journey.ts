import { expect, test } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';

test('an address opens in the map that the user chooses', async ({ page, context }) => {
  await context.route('https://www.google.com/**', (route) => route.fulfill({ body: 'Map' }));
  await page.goto('/debug/components');
  await page.locator('vylo-address-action-link').first().click();
  const sheet = page.locator('ion-action-sheet');
  await expect(sheet.getByRole('button', { name: 'Abbrechen' })).toBeVisible();
  await checkAccessibility(page);

  const map = context.waitForEvent('page');
  await sheet.getByRole('button', { name: 'In Google Maps öffnen' }).click();
  expect(decodeURI((await map).url())).toContain('query=Seestrasse 1, 8002 Zürich');
  await expect(sheet).toBeHidden();
});

test('nothing stays open above the next page, also where a browser does not tell before it goes back', async ({
  page,
}) => {
  await page.addInitScript(() => Reflect.deleteProperty(window, 'navigation'));
  await page.goto('/debug');
  await page.getByRole('button', { name: 'Components' }).click();
  await page.locator('vylo-address-action-link').first().click();
  const sheet = page.locator('ion-action-sheet');
  await expect(sheet.getByRole('button', { name: 'Abbrechen' })).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(/\/debug$/);
  await expect(sheet).toBeHidden();
});
