import { type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { cut, loseAnswer, mend, tryAgain } from './connection.ts';
import { type World, comeIn, shown, test } from './world.ts';

const button = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true });
const entry = (page: Page) => page.locator('vylo-dossier-entry').filter({ hasText: 'Grippeimpfung' });

/** Somebody with one appointment, who looks at it. */
async function open(page: Page, world: World, dateTime: string): Promise<void> {
  const dossier = [{ id: 'flu', type: 'PHARMACY_APPOINTMENT' as const, dateTime }];
  await comeIn(page, await world.newPerson('insured', { dossier }));
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.getByRole('tab', { name: /Dossier/ }).click();
  await entry(page).locator('button').first().click();
  await expect(page).toHaveURL(/\/pharmacy-appointment\/appointment\/flu$/);
}

async function chooseTime(page: Page, time: string): Promise<void> {
  await button(page, time).click();
  await button(page, 'Weiter').click();
  await expect(shown(page).locator('vylo-appointment-card-large')).toContainText(time);
}

test('an appointment is moved at the second go, and cancelled', async ({ page, world }) => {
  await open(page, world, '+9d 09:15');
  await expect(shown(page).getByText('Marktgasse 3, 3011 Bern')).toBeVisible();
  await checkAccessibility(page);
  await button(page, 'Termin verschieben').click();
  await expect(button(page, 'Weiter')).toBeDisabled();
  await expect(button(page, '14:00')).toBeVisible();
  await checkAccessibility(page);

  // Somebody else books this one at the last moment.
  await chooseTime(page, '16:45');
  await shown(page).getByRole('textbox').fill('Ich komme im Rollstuhl.');
  await checkAccessibility(page);
  await button(page, 'Änderungen speichern').click();
  await expect(shown(page).getByText('Dieser Termin ist nicht mehr frei.')).toBeVisible();
  await checkAccessibility(page);
  await button(page, 'Andere Zeit wählen').click();
  await expect(button(page, '14:00')).toBeVisible();
  await expect(button(page, '16:45')).toHaveCount(0);
  await chooseTime(page, '14:00');
  await expect(shown(page).getByRole('textbox')).toHaveValue('Ich komme im Rollstuhl.');
  await button(page, 'Änderungen speichern').click();
  await expect(shown(page).getByRole('heading', { name: 'Termin geändert' })).toBeVisible();
  await checkAccessibility(page);
  await button(page, 'Zum Dossier').click();

  await expect(entry(page)).toContainText('14:00');
  await entry(page).locator('button').first().click();
  await expect(shown(page).getByText('Ich komme im Rollstuhl.')).toBeVisible();
  await button(page, 'Termin absagen').click();
  await page.getByRole('button', { name: 'Ja, absagen' }).click();
  await expect(shown(page).getByRole('heading', { name: 'Termin abgesagt' })).toBeVisible();
  await button(page, 'Zum Dossier').click();
  await expect(page).toHaveURL(/\/page\/dossier$/);
  await expect(entry(page)).toHaveCount(0);
});

test('a new time that was not saved is given up on the way back', async ({ page, world }) => {
  await open(page, world, '+9d 09:15');
  await button(page, 'Termin verschieben').click();
  await chooseTime(page, '14:00');
  await button(page, 'Zurück').click();
  await page.getByRole('button', { name: 'Verwerfen' }).click();
  await expect(page).toHaveURL(/\/page\/dossier$/);
  await entry(page).locator('button').first().click();
  await expect(shown(page).locator('vylo-appointment-card-large')).toContainText('09:15');
  await expect(button(page, 'Änderungen speichern')).toHaveCount(0);
});

test('on the day before, an appointment stays as it is', async ({ page, world }) => {
  await open(page, world, '+20h');
  await expect(shown(page).getByText('Danach wenden Sie sich bitte direkt an die Apotheke.')).toBeVisible();
  await expect(button(page, 'Termin verschieben')).toHaveCount(0);
  await expect(button(page, 'Termin absagen')).toHaveCount(0);
  await checkAccessibility(page);
  // To call the pharmacy.
  await button(page, 'Apotheke zum Bären').click();
  await expect(shown(page).getByLabel('Name der Apotheke')).toHaveValue('Apotheke zum Bären');
  await button(page, 'Suchen').click();
  await expect(shown(page).getByText('Marktgasse 3')).toBeVisible();
});

test('without a connection each step waits for the next try', async ({ page, world }) => {
  await cut(page, '**/galenicare/appointments');
  await open(page, world, '+9d 09:15');
  await expect(shown(page).getByText('Wir erreichen den Server gerade nicht.')).toBeVisible();
  await expect(button(page, 'Termin absagen')).toHaveCount(0);
  mend(page);
  await button(page, 'Erneut versuchen').click();
  await cut(page, '**/timeslots?*');
  await button(page, 'Termin verschieben').click();
  await tryAgain(page);
  await chooseTime(page, '14:00');

  // The change arrives, its answer does not.
  await page.route('**/galenicare/appointments/flu', loseAnswer);
  await button(page, 'Änderungen speichern').click();
  await expect(shown(page).getByRole('heading', { name: 'Keine Antwort erhalten' })).toBeVisible();
  await shown(page).getByRole('contentinfo').getByRole('button', { name: 'Zurück' }).click();
  await expect(shown(page).locator('vylo-appointment-card-large')).toContainText('14:00');
  await expect(button(page, 'Änderungen speichern')).toHaveCount(0);
});
