import { type Page, expect } from '@playwright/test';
import { type Phone, logInAt, pretendPhone } from './phone.ts';
import { type World, shown, test } from './world.ts';
import type { AccountDetails } from '../local/accounts.ts';

async function logIn(page: Page, phone: Phone, world: World, details?: AccountDetails): Promise<void> {
  await page.getByRole('button', { name: 'Anmelden' }).click();
  const url = await logInAt(
    page.context(),
    await phone.openedPage(),
    await world.newPerson('insured', details),
  );
  await phone.tellApp('appUrlOpen', { url });
}

async function comeIn(
  page: Page,
  world: World,
  system: 'ios' | 'android',
  details?: AccountDetails,
): Promise<Phone> {
  const phone = await pretendPhone(page, system, '1.2.0');
  await page.goto('/auth/login');
  await logIn(page, phone, world, details);
  await expect(page).toHaveURL(/\/page\/home$/);
  return phone;
}

/** By a link that has to wait for the login, and whose page then leads to another one. */
async function comeInByLink(page: Page, world: World, system: 'ios' | 'android'): Promise<void> {
  const phone = await comeIn(page, world, system);
  await page.getByRole('link', { name: 'Profil' }).click();
  await page.getByRole('button', { name: 'Abmelden' }).click();
  await expect(page).toHaveURL(/\/auth\/login$/);
  await phone.tellApp('appUrlOpen', { url: 'https://app.vylo.example/symptomchecker/main' });
  await logIn(page, phone, world);
  await expect(page).toHaveURL(/\/symptomchecker\/patient/);
}

async function swipeBack(page: Page): Promise<void> {
  await page.mouse.move(5, 500);
  await page.mouse.down();
  await page.mouse.move(350, 500, { steps: 10 });
  await page.mouse.up();
}

test.describe('on an iPhone', () => {
  // Without movement there is no swipe.
  test.use({ contextOptions: { reducedMotion: 'no-preference' } });

  test('another time is chosen for the right appointment, whatever a reminder has opened above', async ({
    page,
    world,
  }) => {
    const at = (id: string, dateTime: string) => ({ type: 'PHARMACY_APPOINTMENT', id, dateTime });
    const dossier = [at('one', '+4d 10:15'), at('two', '+6d 14:00')] as AccountDetails['dossier'];
    const phone = await comeIn(page, world, 'ios', { dossier });
    const move = () => shown(page).getByRole('button', { name: 'Termin verschieben' }).click();
    const follow = (id: string) =>
      phone.tellApp('appUrlOpen', { url: `https://app.vylo.example/pharmacy-appointment/appointment/${id}` });
    await follow('one');
    await move();
    await expect(page).toHaveURL(/select-timeslot/);
    await follow('two');
    await expect(shown(page).getByText('14:00')).toBeVisible();
    await expect(page.locator('vylo-pharmacy-appointment-timeslot')).toBeHidden();
    await swipeBack(page);
    await expect(page).toHaveURL(/appointment\/one/);
    await expect(shown(page).getByText('10:15')).toBeVisible();
    await move();
    await expect(shown(page).getByRole('heading', { name: 'Termin verschieben' })).toBeVisible();
  });

  test('a swipe leads back from a form, but never away from what is typed in it', async ({ page, world }) => {
    await comeIn(page, world, 'ios');
    // The login page is no place to go back to.
    await expect(page.locator('vylo-login')).toBeHidden();
    await swipeBack(page);
    await page.getByRole('link', { name: 'Profil' }).click();
    await page.locator('nav').getByText('Persönliche Angaben').click();
    const name = page.getByLabel('Vorname');
    const edit = page.getByRole('button', { name: 'Bearbeiten: Angaben zur Person' });
    const openForm = async () => {
      await edit.click();
      await expect(name).toBeInViewport();
      // While one page still leaves for the other, the kit takes no swipe.
      await expect(edit).toBeHidden();
    };
    await openForm();
    await swipeBack(page);
    await expect(page).toHaveURL(/\/auth\/profile\/data$/);

    await openForm();
    await name.fill('Ladina');
    await swipeBack(page);
    await expect(name).toBeInViewport();
    await page.getByRole('button', { name: 'Zurück' }).click();
    await page.getByRole('button', { name: 'Weiter bearbeiten' }).click();
    await expect(name).toBeInViewport();
    await expect(name).toHaveValue('Ladina');
  });

  test('a link that waited for the login leaves nothing below to swipe to', async ({ page, world }) => {
    await comeInByLink(page, world, 'ios');
    await expect(page.locator('vylo-login')).toHaveCount(0);
    await page.getByRole('button', { name: 'Zurück' }).click();
    await expect(page).toHaveURL(/\/page\/home$/);
    await expect(page.locator('vylo-symptomchecker-patient')).toHaveCount(0);
  });

  test('after a long call for help the emergency numbers lead to the login, and not by a swipe', async ({
    page,
    world,
  }) => {
    const phone = await comeIn(page, world, 'ios');
    await page.getByRole('link', { name: 'Notfallnummern' }).click();
    await expect(page.locator('vylo-home')).toBeHidden();
    await phone.tellApp('pause');
    await page.evaluate(() => {
      const later = Date.now() + 3_600_000;
      Date.now = () => later;
    });
    await phone.tellApp('resume');
    await swipeBack(page);
    await page.getByRole('button', { name: 'Schliessen' }).click();
    await expect(page.getByText('Ihre Anmeldung ist abgelaufen')).toBeVisible();
    await expect(page.locator('vylo-sos')).toBeHidden();
    await swipeBack(page);
    await expect(page.getByText('Ihre Anmeldung ist abgelaufen')).toBeInViewport();
  });
});

test('on an iPhone without movement a swipe leaves nothing half open', async ({ page, world }) => {
  await comeIn(page, world, 'ios');
  await page.getByRole('link', { name: 'Notfallnummern' }).click();
  await expect(page.locator('vylo-home')).toBeHidden();
  await swipeBack(page);
  await expect(page.getByRole('link', { name: /REGA/ })).toBeInViewport();
  await expect(page.locator('vylo-home')).toBeHidden();
});

test('on an Android phone the back button leads home from every tab', async ({ page, world }) => {
  await comeIn(page, world, 'android');
  await page.getByRole('tab', { name: 'Dossier' }).click();
  await expect(page).toHaveURL(/\/page\/dossier$/);
  await page.evaluate(() => document.dispatchEvent(new Event('backbutton')));
  await expect(page).toHaveURL(/\/page\/home$/);
});

test('on an Android phone the back button leads home from the page of a link', async ({ page, world }) => {
  await comeInByLink(page, world, 'android');
  await page.evaluate(() => document.dispatchEvent(new Event('backbutton')));
  await expect(page).toHaveURL(/\/page\/home$/);
});

test('what became of an order or a cancellation is told, whatever a link has opened that above', async ({
  page,
  world,
}) => {
  const prescription = (id: string, name: string) => ({
    type: 'PRESCRIPTION',
    id,
    dateTime: '-1h',
    medications: [{ name: 'Algifor' }],
    patient: { name, birthDate: '2019-03-08' },
  });
  const call = (id: string, dateTime: string) => ({ type: 'TELEMEDICINE_APPOINTMENT', id, dateTime });
  const dossier = [
    prescription('one', 'Mia Meier'),
    prescription('two', 'Tim Meier'),
    call('soon', '+1d 10:30'),
    call('later', '+2d 10:30'),
  ] as AccountDetails['dossier'];
  const phone = await comeIn(page, world, 'ios', { dossier });
  const follow = (path: string) => phone.tellApp('appUrlOpen', { url: `https://app.vylo.example${path}` });
  const tap = (name: string) => shown(page).getByRole('button', { name }).first().click();

  for (const [id, patient] of [
    ['one', 'Mia Meier'],
    ['two', 'Tim Meier'],
  ] as const) {
    await follow(`/prescription/pickup/search-pharmacy/${id}`);
    await tap('Hier abholen');
    await shown(page).getByRole('checkbox').click();
    await tap('Jetzt bestellen');
    await expect(shown(page).getByRole('heading', { name: 'Bestellung übermittelt' })).toBeVisible();
    await expect(shown(page).getByText(patient)).toBeVisible();
  }

  await page.route('**/assistanceCases/later', (route) =>
    route.request().method() === 'DELETE' ? route.fulfill({ status: 409, body: '{}' }) : route.continue(),
  );
  for (const [id, outcome] of [
    ['soon', 'Termin abgesagt'],
    ['later', 'Termin nicht abgesagt'],
  ] as const) {
    await follow(`/telemedicine/view/${id}`);
    await tap('Termin absagen');
    await page.locator('ion-modal').getByRole('button', { name: 'Ja, absagen' }).click();
    await expect(shown(page).getByRole('heading', { name: outcome })).toBeVisible();
  }
});
