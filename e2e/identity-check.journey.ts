import { type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { type World, comeIn, test } from './world.ts';

/** Somebody on the provider's page, whose document is about to be read. */
async function openCheck(page: Page, world: World): Promise<void> {
  const transactionCode = crypto.randomUUID();
  const pxlTransaction = { status: 'UNVERIFIED', transactionCode } as const;
  await comeIn(page, await world.newPerson('insured', { profile: { firstName: 'Luca', pxlTransaction } }));
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto(`${world.url}/partners/identity-check?tc=${transactionCode}&lang=de`);
}

async function finish(page: Page): Promise<void> {
  await page.locator('button.primary').click();
  await page.locator('a.primary').click();
  await expect(page).toHaveURL(/\/auth\/kyc-finished$/);
}

test('who is recognised goes on', async ({ page, world }) => {
  await openCheck(page, world);
  await finish(page);
  await expect(page.getByText('Ihre Identität ist bestätigt.')).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Weiter' }).click();
  await expect(page).toHaveURL(/\/page\/home$/);
});

test('who is not recognised sees why, and where to put it right', async ({ page, world }) => {
  await openCheck(page, world);
  await page.locator('[name=firstName]').fill('Lukas');
  await finish(page);
  await expect(page.getByText('Auf dem Ausweis steht Lukas, in Ihrem Profil Luca.')).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Profil prüfen' }).click();
  await expect(page).toHaveURL(/\/auth\/profile\/data$/);
});
