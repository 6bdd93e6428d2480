import { type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { type World, comeIn, test } from './world.ts';

/** Starts the check, as something that needs it does; gives the provider's page, where the document is about to be read. */
async function startCheck(page: Page, world: World): Promise<Page> {
  await comeIn(page, await world.newPerson('insured', { profile: { firstName: 'Luca' } }));
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/page/home?startAccessCheck=Profile.kyc');
  const opened = page.waitForEvent('popup');
  await page.locator('ion-modal').getByRole('button', { name: 'Starten' }).first().click();
  return opened;
}

/** The way back leads into the app, in the same window. */
async function finish(provider: Page): Promise<void> {
  await provider.locator('button.primary').click();
  await provider.locator('a.primary').click();
  await expect(provider).toHaveURL(/\/auth\/kyc-finished$/);
}

test('who is recognised goes on', async ({ page, world }) => {
  const provider = await startCheck(page, world);
  await finish(provider);
  await expect(provider.getByText('Ihre Identität ist bestätigt.')).toBeVisible();
  await checkAccessibility(provider);
  await provider.getByRole('button', { name: 'Weiter' }).click();
  await expect(provider).toHaveURL(/\/page\/home$/);
});

test('who is not recognised sees why, and where to put it right', async ({ page, world }) => {
  const provider = await startCheck(page, world);
  await provider.locator('[name=firstName]').fill('Lukas');
  await finish(provider);
  await expect(provider.getByText('Auf dem Ausweis steht Lukas, in Ihrem Profil Luca.')).toBeVisible();
  await checkAccessibility(provider);
  await provider.getByRole('button', { name: 'Profil prüfen' }).click();
  await expect(provider).toHaveURL(/\/auth\/profile\/data$/);
});
