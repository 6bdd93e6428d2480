import { type Locator, type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { type World, behaveAsSafari, comeIn, test } from './world.ts';

/** The button that starts the check, as something that needs it shows it. Then the provider's page reads a document. */
async function findStart(page: Page, world: World): Promise<Locator> {
  await comeIn(page, await world.newPerson('insured', { profile: { firstName: 'Luca' } }));
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/page/home?startAccessCheck=Profile.kyc');
  return page.locator('ion-modal').getByRole('button', { name: 'Starten' }).first();
}

/** The way back leads into the app, in the same window. */
async function finish(provider: Page): Promise<void> {
  await provider.locator('button.primary').click();
  await provider.locator('a.primary').click();
  await expect(provider).toHaveURL(/\/auth\/kyc-finished$/);
}

test('who is recognised goes on', async ({ page, world }) => {
  const start = await findStart(page, world);
  const opened = page.waitForEvent('popup');
  await start.click();
  const provider = await opened;
  await finish(provider);
  await expect(provider.getByText('Ihre Identität ist bestätigt.')).toBeVisible();
  await checkAccessibility(provider);
  await provider.getByRole('button', { name: 'Weiter' }).click();
  await expect(provider).toHaveURL(/\/page\/home$/);
});

test('who is not recognised sees why, and where to put it right', async ({ page, world }) => {
  const start = await findStart(page, world);
  // Without a window of its own the provider's page comes in place of the app.
  await behaveAsSafari(page);
  await start.click();
  await page.locator('[name=firstName]').fill('Lukas');
  await finish(page);
  await expect(page.getByText('Auf dem Ausweis steht Lukas, in Ihrem Profil Luca.')).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Profil prüfen' }).click();
  await expect(page).toHaveURL(/\/auth\/profile\/data$/);
});
