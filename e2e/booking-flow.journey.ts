import { type Page, expect } from '@playwright/test';
import { DOUBLE_TAP } from '../src/app/core/device/second-tap.ts';
import { checkAccessibility } from './check-accessibility.ts';
import { loseAnswer, once } from './connection.ts';
import { comeIn, shown, test } from './world.ts';

const button = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true });
const message = (page: Page) => page.locator('ion-toast').last();

/** Any sooner the key would count as the second half of the tap before. */
async function pressEnterOn(page: Page, name: string): Promise<void> {
  await page.waitForTimeout(DOUBLE_TAP);
  await button(page, name).press('Enter');
}

/** Next month, where nobody has an appointment yet. */
async function chooseSlot(page: Page, time: string): Promise<void> {
  await expect(page).toHaveURL(/\/calendar-select$/);
  await button(page, 'Nächster Monat').click();
  await button(page, time).click();
  await button(page, 'Weiter').click();
}

async function agree(page: Page): Promise<void> {
  await expect(page).toHaveURL(/\/summary$/);
  for (const consent of await shown(page).getByRole('checkbox').all()) await consent.click();
}

test('a doctor is booked at the second go, once, and the appointment stands in the dossier', async ({
  page,
  world,
}) => {
  await comeIn(page, await world.newPerson('insured', { dossier: [] }));
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/generic-appointment/info/onedoc_doctor/anna-frei');
  await button(page, 'Weiter').click();
  await expect(button(page, 'Weiter')).toBeDisabled();
  await checkAccessibility(page);
  await pressEnterOn(page, 'Weiter');
  await expect(shown(page).getByRole('radio').first()).toBeFocused();
  await shown(page).getByRole('radio', { name: 'Kontrolle' }).click();
  await button(page, 'Weiter').click();
  await chooseSlot(page, '16:45');
  await shown(page).getByRole('textbox', { name: 'Kommentar' }).fill('Husten seit zwei Wochen');
  await checkAccessibility(page);
  await agree(page);

  // Somebody else books this one at the last moment.
  await button(page, 'Termin buchen').click();
  await expect(message(page)).toContainText('Dieser Termin ist nicht mehr frei.');
  await expect(page).toHaveURL(/\/calendar-select$/);
  await expect(button(page, '14:00')).toBeVisible();
  await expect(button(page, '16:45')).toHaveCount(0);
  await checkAccessibility(page);
  await button(page, '14:00').click();
  await button(page, 'Weiter').click();
  await expect(shown(page).getByRole('textbox', { name: 'Kommentar' })).toHaveValue(
    'Husten seit zwei Wochen',
  );
  await agree(page);
  // The booking arrives, its answer does not.
  await once(page, '**/flows/*/next', loseAnswer);
  await button(page, 'Termin buchen').click();
  await expect(shown(page).getByRole('heading', { name: 'Ihr Termin ist gebucht' })).toBeVisible();
  await checkAccessibility(page);

  // No way leads back to the filled form.
  await page.goBack();
  await expect(shown(page).getByRole('heading', { name: 'Ihr Termin ist gebucht' })).toBeVisible();
  await expect(page).toHaveURL(/\/success$/);
  await button(page, 'Zum Dossier').click();
  await expect(page.getByRole('button', { name: /Kontrolle/ }).first()).toBeVisible();
});

test('a vaccination is booked for somebody who had to interrupt it', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('insured', { dossier: [], profile: { street: null } }));
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/select-booking-flow/vaccination');
  await shown(page).getByText('Grippeimpfung').click();
  await button(page, 'Weiter').click();
  await button(page, 'Bestätigen').click();

  await expect(page).toHaveURL(/\/location-select$/);
  await checkAccessibility(page);
  await pressEnterOn(page, 'Weiter');
  await expect(shown(page).getByRole('button', { name: /^Apotheke/ })).toBeFocused();
  await page.keyboard.press('Enter');
  const modal = page.locator('ion-modal').last();
  await modal.getByRole('searchbox').fill('Bellevue');
  await modal.locator('vylo-pharmacy-list-item-card').filter({ hasText: 'Apotheke Bellevue' }).click();
  await expect(shown(page).getByText('Theaterstrasse 14')).toBeVisible();
  await checkAccessibility(page);
  await button(page, 'Weiter').click();
  await expect(page).toHaveURL(/\/timeslot-select$/);
  await checkAccessibility(page);
  // The day is chosen already.
  await pressEnterOn(page, 'Weiter');
  await expect(shown(page).locator('vylo-option button').first()).toBeFocused();
  await button(page, '10:15').click();
  await button(page, 'Weiter').click();
  await expect(page).toHaveURL(/\/summary$/);

  // The phone has closed the app meanwhile.
  const place = page.url();
  await page.goto('/page/home');
  await page.goto(place.replace(/[^/]+\/[^/]+$/, 'choosePharmacy/location-select'));
  await expect(page).toHaveURL(place);
  await expect(button(page, 'Termin buchen')).toBeDisabled();
  await agree(page);
  await shown(page).getByRole('textbox', { name: 'Strasse und Hausnummer' }).fill('Seestrasse 14');
  await checkAccessibility(page);
  await button(page, 'Termin buchen').click();
  await expect(shown(page).getByRole('heading', { name: 'Ihr Termin ist gebucht' })).toBeVisible();
  await button(page, 'Zu den Terminen').click();
  await expect(page).toHaveURL(/\/select-booking-flow\/start$/);
});

test('without a connection every step waits for the next tap, and a flow that is gone leads home', async ({
  page,
  world,
}) => {
  await comeIn(page, await world.newPerson('insured', { dossier: [] }));
  await expect(page).toHaveURL(/\/page\/home$/);
  const tapTwice = async (name: string, path: string) => {
    await once(page, path, (route) => route.abort());
    // The message of the step before may still be there.
    const failure = page.waitForEvent('requestfailed');
    await button(page, name).click();
    await failure;
    await expect(message(page)).toContainText('Das hat nicht geklappt.');
    await button(page, name).click();
  };
  await page.goto('/generic-appointment/info/goschedule_doctor/marco-bianchi');
  await tapTwice('Weiter', '**/flowengine/flows');
  await expect(page).toHaveURL(/\/button-select$/);
  await checkAccessibility(page);
  await tapTwice('Vorsorge', '**/flows/*/next');
  await shown(page).getByRole('radio', { name: 'Kontrolle' }).click();
  await tapTwice('Weiter', '**/flows/*/next');
  await chooseSlot(page, '10:15');

  await agree(page);
  await shown(page).getByRole('textbox', { name: 'Kommentar' }).fill('Fehler');
  await shown(page).getByRole('radio', { name: 'Nein' }).click();
  await tapTwice('Termin buchen', '**/flows/*/next');
  await expect(page).toHaveURL(/\/failure$/);
  await checkAccessibility(page);
  await button(page, 'Zurück').click();
  await expect(page).toHaveURL(/\/doctor\/list\/marco-bianchi$/);

  await page.goto('/flow-engine/of-last-year/summary/summary');
  await expect(page).toHaveURL(/\/page\/home$/);
});
