import { expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { comeIn, test } from './world.ts';

test('an appointment in the dossier is cancelled on its page, and stays cancelled on the way back', async ({
  page,
  world,
}) => {
  await comeIn(page, await world.newPerson());
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.getByRole('tab', { name: /Dossier/ }).click();
  const entry = page
    .locator('vylo-dossier-entry')
    .filter({ hasText: 'Grippeimpfung' })
    .filter({ hasText: '10:15' });
  await entry.locator('button').first().click();
  await expect(page.getByText('Marktgasse 3, 3011 Bern')).toBeVisible();
  await checkAccessibility(page);

  await page.getByRole('button', { name: 'Termin absagen' }).click();
  await page.getByRole('button', { name: 'Ja, absagen' }).click();
  await expect(page.getByText('Ihr Rezept bleibt bei dieser Apotheke.')).toBeVisible();
  await checkAccessibility(page);
  await page.goBack();
  await expect(page.getByText('Diesen Termin gibt es nicht mehr.')).toBeVisible();
  await page.getByRole('button', { name: 'Zur Übersicht' }).click();
  await expect(page.locator('vylo-dossier-entry').first()).toBeVisible();
  await expect(entry).toHaveCount(0);
});
