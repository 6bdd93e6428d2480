import { expect, test } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';

for (const theme of ['default', 'tessan', 'duromel']) {
  test(`every control of the kit can be used by everyone, theme ${theme}`, async ({ page }) => {
    test.slow();
    await page.goto('/debug/components');
    await page.getByLabel('Theme').selectOption(theme);
    await expect(page.locator(`ion-app.insurance-${theme}`)).toBeVisible();
    await checkAccessibility(page);
  });
}

test('a question before something is lost can be answered without a pointer', async ({ page }) => {
  await page.goto('/debug/components');
  await page.getByRole('button', { name: 'popup' }).click();
  const dialog = page.locator('ion-modal');
  await expect(dialog.getByRole('button', { name: 'Nein, behalten' })).toBeFocused();
  await checkAccessibility(page);
  await page.keyboard.press('Enter');
  await expect(dialog).toBeHidden();
});
