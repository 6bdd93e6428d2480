import { expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { comeIn, test } from './world.ts';

test('developers see what the app knows, and pass it on', async ({ page, world, context }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await comeIn(page, await world.newPerson('insured'));
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/debug');
  await expect(page.getByText('isAuthenticated: yes')).toBeVisible();
  await expect(page.getByText('Reset Confirmation')).toHaveCount(0);
  await checkAccessibility(page);

  const share = page.getByRole('button', { name: 'Share API URL' });
  await share.click();
  await page.getByRole('button', { name: 'Copy to clipboard' }).click();
  await expect(page.getByText(/^DEBUG: Copied 'http/)).toBeVisible();
  expect(await page.evaluate(() => navigator.clipboard.readText())).toContain('/api/');

  await share.click();
  const posted = page.waitForResponse(/team-chat/);
  await page.getByRole('button', { name: 'Send to slack' }).click();
  expect(await (await posted).text()).toBe('ok');
  await expect(page.getByText('DEBUG: Copied to slack clipboard')).toBeVisible();
});

test('an upgrade flow is put together and started', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('insured'));
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/debug/reco');
  const start = page.getByRole('button', { name: 'Start flow' });
  await expect(start).toBeDisabled();
  const step = page.getByRole('button', { name: '+ ALLOW_NOTIFICATIONS' });
  await step.click();
  await step.click();
  await expect(page.getByRole('listitem').filter({ hasText: /^ALLOW_NOTIFICATIONS$/ })).toHaveCount(2);
  await checkAccessibility(page);
  await start.click();
  await expect(page.locator('ion-modal.vylo-plus')).toBeVisible();
});

test('each picker can be tried with its options', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('insured'));
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/debug/components');
  for (const name of ['Location', 'Doctor', 'Pharmacy', 'Country', 'Dossier']) {
    await page.getByRole('button', { name: `${name} Selector`, exact: true }).click();
    await expect(page).toHaveURL(new RegExp(`${name.toLowerCase()}-selector$`));
    await expect(page.getByRole('heading', { name: `${name} Selector`, exact: false }).last()).toBeVisible();
    await checkAccessibility(page);
    await page.goBack();
  }
});
