import { expect, test } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';

test('a new user is welcomed and may look around first', async ({ page }) => {
  await page.goto('/?trackingGroup=80');
  await expect(page).toHaveURL(/onboarding\/hello/);
  await expect(page.getByRole('heading', { name: 'Ihre Gesundheit, gut begleitet.' })).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Zuerst umsehen' }).click();
  await expect(page).toHaveURL(/page\/home/);
});
