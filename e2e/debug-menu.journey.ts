import { expect, test } from '@playwright/test';

test('the debug menu shows other languages and themes, and puts them back', async ({ page }) => {
  await page.goto('/debug/components');
  await page.getByRole('button', { name: 'Debug menu on/off' }).click();
  const toggle = page.getByRole('button', { name: 'Debug menu', exact: true });
  const back = (name: string) => page.locator('ion-back-button').getByRole('button', { name });
  const app = page.locator('ion-app');

  await toggle.click();
  await page.locator('ion-segment-button', { hasText: 'FR' }).click();
  await expect(back('Retour')).toBeVisible();
  await toggle.click();
  await page.locator('ion-segment-button', { hasText: 'Tessan' }).click();
  await expect(app).toHaveClass(/insurance-tessan/);

  await page.getByRole('button', { name: 'Debug menu on/off' }).click();
  await expect(toggle).toHaveCount(0);
  await expect(back('Zurück')).toBeVisible();
  await expect(app).toHaveClass(/insurance-default/);
});
