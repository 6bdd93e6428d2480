import { type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { comeIn, shown, test } from './world.ts';

const button = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true });
const startOfFlow = (page: Page) =>
  page.waitForRequest((request) => request.method() === 'POST' && request.url().endsWith('flowengine/flows'));

async function openHub(page: Page): Promise<void> {
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/page/doctors');
  await button(page, 'Termin buchen').click();
  await expect(page).toHaveURL(/\/select-booking-flow\/start$/);
}

test('vaccinations are read about, chosen and confirmed', async ({ page, world }) => {
  await comeIn(page, await world.newPerson());
  await openHub(page);
  await checkAccessibility(page);
  await button(page, 'Impfung').click();
  await expect(button(page, 'Weiter')).toBeDisabled();
  await button(page, 'Weiter').press('Enter');
  await expect(shown(page).getByRole('checkbox').first()).toBeFocused();
  await expect(
    shown(page).getByText('für ein Kind unter 16? Dann rufen Sie eine Arztpraxis an'),
  ).toBeVisible();
  await shown(page).getByText('Zeckenimpfung (FSME)').click();
  await checkAccessibility(page);

  await button(page, 'Mehr dazu lesen').click();
  await checkAccessibility(page);
  await button(page, 'Grippeimpfung').click();
  await expect(shown(page).getByText('Die Impfung schützt vor einer schweren Grippe.')).toBeVisible();
  await checkAccessibility(page);
  await button(page, 'Weiter zur Buchung').click();

  // What was ticked before still is.
  await expect(shown(page).getByRole('checkbox', { name: 'Zeckenimpfung (FSME)' })).toBeChecked();
  await shown(page).getByText('Grippeimpfung').click();
  await button(page, 'Weiter').click();
  await expect(shown(page).getByText('Ich bin mindestens 16 Jahre alt.')).toBeVisible();
  await checkAccessibility(page);
  const request = startOfFlow(page);
  await button(page, 'Bestätigen').click();
  expect((await request).postDataJSON()).toMatchObject({
    step: { data: { providedServices: ['VACCINATION_TBE', 'VACCINATION_FLU'], prescriptionId: null } },
  });
  await expect(page).toHaveURL(/\/location-select$/);
});

test('a health check that cannot be started can be tried again', async ({ page, world }) => {
  const person = await world.newPerson();
  await world.fail(person, { method: 'POST', path: 'flowengine/flows', times: 1 });
  await comeIn(page, person);
  await openHub(page);
  await button(page, 'Gesundheits-Check').click();
  await shown(page).getByText('Herz-Check').click();
  await checkAccessibility(page);
  await button(page, 'Weiter').click();
  await expect(page).toHaveURL(/\/heartCheck\/info$/);
  await button(page, 'Weiter').click();
  await expect(page.locator('ion-toast')).toBeVisible();
  const request = startOfFlow(page);
  await button(page, 'Weiter').click();
  expect((await request).postDataJSON()).toMatchObject({
    step: { data: { providedService: 'HEART_CHECK' } },
  });
});

test('a doctor is chosen, and booked where that doctor is booked', async ({ page, world }) => {
  await comeIn(page, await world.newPerson());
  await openHub(page);
  await button(page, 'Termin in der Arztpraxis').click();
  const choose = async (name: string) => {
    await shown(page)
      .getByRole('button', { name: /^Ärztin oder Arzt/ })
      .click();
    const modal = page.locator('ion-modal').last();
    await modal.getByRole('searchbox').fill(name);
    await modal.locator('vylo-doctor-list-item-card').filter({ hasText: name }).click();
    await expect(page.locator('ion-modal')).toHaveCount(0);
  };
  await choose('Regula Stämpfli');
  await expect(shown(page).getByText(/Konto bei Medicosearch/)).toBeVisible();
  await expect(button(page, 'Weiter')).toBeDisabled();
  await shown(page).getByRole('checkbox').click();
  await checkAccessibility(page);
  await button(page, 'Weiter').click();
  await expect(page).toHaveURL(/\/doctor\/appointment\/booking\/regula-staempfli$/);

  await page.goBack();
  await page.getByRole('button', { name: 'Beenden' }).click();
  await expect(page).toHaveURL(/\/find\/doctor/);
  await expect(shown(page).getByText(/Konto bei Medicosearch/)).toHaveCount(0);
  await choose('Anna Frei');
  await shown(page).getByRole('checkbox').click();
  await button(page, 'Weiter').click();
  await expect(page).toHaveURL(/\/flow-engine\//);
});
