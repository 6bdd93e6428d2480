import { expect, test } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';

for (const theme of ['default', 'tessan', 'duromel']) {
  test(`every control of the kit can be used by everyone, theme ${theme}`, async ({ page }) => {
    await page.goto('/debug/components');
    await page.getByLabel('Theme').selectOption(theme);
    await expect(page.locator(`ion-content.insurance-${theme}`)).toBeVisible();
    await checkAccessibility(page);
  });
}
