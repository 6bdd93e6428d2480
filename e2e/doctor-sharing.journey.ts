import { expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { comeIn, test } from './world.ts';

test('a report and an assessment go from the dossier to a connected practice', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('family-doctor'));
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.getByRole('tab', { name: /Dossier/ }).click();
  const modal = page.locator('ion-modal');
  const button = (name: string) => modal.getByRole('button', { name, exact: true });

  for (const [name, address] of [
    ['Laborbericht', '/medicalstorage/documents/'],
    ['Kniebeschwerden', '/symptomchecker/assessment/'],
  ] as const) {
    const entry = page.locator('vylo-dossier-entry').filter({ hasText: name }).first();
    await entry.getByRole('button', { name: /^Menü/ }).click();
    await page.locator('ion-popover').getByRole('button', { name: 'An Praxis senden' }).click();
    await expect(button('Dokument senden')).toBeDisabled();
    // Whoever has tapped beside the right entry would send another person’s.
    await expect(modal.getByText(name)).toBeVisible();
    // In its middle lies the address.
    await button('Praxis am See').click({ position: { x: 20, y: 20 } });
    await checkAccessibility(page);
    const sent = page.waitForRequest((request) => request.url().includes(address));
    await button('Dokument senden').click();
    expect((await sent).postDataJSON()).toEqual({ doctorId: 'praxis-am-see' });
    await expect(modal.getByRole('heading', { name: 'Dokument gesendet' })).toBeVisible();
    await checkAccessibility(page);
    await button('Schliessen').click();
    await expect(modal).toHaveCount(0);
  }
});
