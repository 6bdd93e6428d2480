import { type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { cut, loseAnswer, tryAgain } from './connection.ts';
import { comeIn, shown, test } from './world.ts';

const START = '/doctor/appointment-goschedule';
const button = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true });

/** In two months, so that it can still be cancelled: the next one may begin tomorrow. */
async function chooseSlot(page: Page, time: string): Promise<void> {
  await button(page, 'Nächster Monat').click();
  await button(page, 'Nächster Monat').click();
  await button(page, time).click();
  await button(page, 'Weiter').click();
}

async function fillIn(page: Page): Promise<void> {
  await shown(page).getByRole('textbox', { name: 'Grund für den Termin' }).fill('Husten seit zwei Wochen');
  await shown(page).getByRole('radio', { name: 'Nein' }).click();
  await agree(page);
}

async function agree(page: Page): Promise<void> {
  for (const consent of await shown(page).getByRole('checkbox').all()) await consent.click();
}

test('an appointment is booked at the second go, stands in the dossier and is cancelled', async ({
  page,
  world,
}) => {
  await comeIn(page, await world.newPerson('insured', { dossier: [] }));
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto(`${START}/info/marco-bianchi`);
  await expect(shown(page).getByText('Bitte bringen Sie Ihre Versichertenkarte mit.')).toBeVisible();
  await checkAccessibility(page);
  await button(page, 'Weiter').click();
  await shown(page).getByRole('radio', { name: 'Erstgespräch' }).click();
  await checkAccessibility(page);
  await button(page, 'Weiter').click();

  // Somebody else books this one at the last moment.
  await chooseSlot(page, '16:45');
  await expect(button(page, 'Termin buchen')).toBeDisabled();
  await fillIn(page);
  await checkAccessibility(page);
  await button(page, 'Termin buchen').click();
  await expect(shown(page).getByText('Dieser Termin ist nicht mehr frei.')).toBeVisible();
  await checkAccessibility(page);
  await button(page, 'Andere Zeit wählen').click();
  await expect(button(page, '14:00')).toBeVisible();
  await expect(button(page, '16:45')).toHaveCount(0);
  await checkAccessibility(page);
  await button(page, '14:00').click();
  await button(page, 'Weiter').click();
  await expect(shown(page).getByRole('textbox')).toHaveValue('Husten seit zwei Wochen');
  await agree(page);
  await button(page, 'Termin buchen').click();
  await expect(shown(page).getByRole('heading', { name: 'Ihr Termin ist bestätigt' })).toBeVisible();
  await checkAccessibility(page);

  // No way leads back to the filled form.
  await page.goBack();
  await expect(page).toHaveURL(/\/timeslot\//);
  await page.goto('/page/dossier');
  await page
    .getByRole('button', { name: /Erstgespräch/ })
    .first()
    .click();
  await expect(shown(page).getByText('Husten seit zwei Wochen')).toBeVisible();
  await checkAccessibility(page);
  await button(page, 'Termin absagen').click();
  await page.getByRole('button', { name: 'Ja, absagen' }).click();
  await expect(shown(page).getByRole('heading', { name: 'Termin abgesagt' })).toBeVisible();
  await checkAccessibility(page);
  await button(page, 'Zum Dossier').click();
  await expect(page).toHaveURL(/\/page\/dossier$/);
  await expect(page.getByRole('button', { name: /Erstgespräch/ })).toHaveCount(0);
});

test('without a connection each step waits for the next try, and nobody books twice', async ({
  page,
  world,
}) => {
  await comeIn(page, await world.newPerson('insured', { dossier: [] }));
  await expect(page).toHaveURL(/\/page\/home$/);
  await cut(page, '**/healthprovider/doctors/marco-bianchi');
  await page.goto(`${START}/info/marco-bianchi`);
  await tryAgain(page);
  await cut(page, '**/treatments?*');
  await button(page, 'Weiter').click();
  await tryAgain(page);
  await shown(page).getByRole('radio', { name: 'Erstgespräch' }).click();
  await cut(page, '**/slots?*');
  await button(page, 'Weiter').click();
  await tryAgain(page);
  await chooseSlot(page, '10:15');
  await fillIn(page);

  // The booking arrives, its answer does not.
  await page.route('**/goschedule/appointments', loseAnswer);
  await button(page, 'Termin buchen').click();
  await expect(shown(page).getByText('Wir wissen nicht, ob Ihr Termin gebucht ist.')).toBeVisible();
  await checkAccessibility(page);
  await button(page, 'Zum Dossier').click();
  await expect(page.getByRole('button', { name: /Erstgespräch/ }).first()).toBeVisible();
});

test('a slot that somebody takes while it is chosen gives way to others on the spot', async ({
  page,
  world,
}) => {
  await comeIn(page, await world.newPerson('insured', { dossier: [] }));
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/generic-appointment/info/goschedule_doctor/marco-bianchi');
  await button(page, 'Weiter').click();
  await button(page, 'Vorsorge').click();
  await shown(page).getByRole('radio', { name: 'Kontrolle' }).click();
  await button(page, 'Weiter').click();
  await chooseSlot(page, '11:30');
  await expect(page.locator('ion-toast')).toContainText('Dieser Termin ist nicht mehr frei.');
  await expect(button(page, '14:00')).toBeVisible();
  await expect(button(page, '11:30')).toHaveCount(0);
  await expect(button(page, 'Weiter')).toBeDisabled();
  await button(page, '14:00').click();
  await button(page, 'Weiter').click();
  await expect(page).toHaveURL(/\/summary$/);
});
