import { expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { comeIn, test } from './world.ts';

test('new terms are read and accepted before the app goes on', async ({ page, world }) => {
  const person = await world.newPerson('new-terms', {
    profile: { basicInsurance: { insurerId: '8', customerId: '756000000005', dataSharingConsent: null } },
  });
  await comeIn(page, person);
  await expect(page).toHaveURL(/\/legal\/terms-of-use$/);
  await expect(page.getByRole('heading', { name: /Das ändert sich ab dem \d\d\.\d\d\.\d{4}/ })).toBeVisible();
  await checkAccessibility(page);

  await page.getByRole('button', { name: 'Datenschutzerklärung' }).first().click();
  const policy = page.locator('vylo-legal-info-modal');
  await expect(policy.getByRole('heading', { name: 'Datenschutzerklärung' })).toHaveCount(1);
  const heading = policy.getByRole('heading', { level: 2 }).last();
  await expect(heading).not.toBeInViewport();
  await policy.getByRole('listitem').getByRole('button').last().click();
  await expect(heading).toBeInViewport();
  await checkAccessibility(page);
  await policy.getByRole('button', { name: 'Schliessen' }).click();

  await page.getByText('Ich akzeptiere die').click();
  const saved = page.waitForResponse((response) => response.url().endsWith('/profile/basic-insurance'));
  await page.getByRole('button', { name: 'Akzeptieren' }).click();
  await expect(page).toHaveURL(/\/page\/home$/);
  expect(await (await saved).json()).toMatchObject({ dataSharingConsent: false });

  await page.getByRole('link', { name: 'Profil' }).click();
  await page.getByRole('button', { name: 'Abmelden' }).click();
  await expect(page).toHaveURL(/\/auth\/login$/);
  await comeIn(page, person);
  await expect(page).toHaveURL(/\/page\/home$/);
});
