import { TZDate } from '@date-fns/tz';
import { type Page, expect } from '@playwright/test';
import { subDays } from 'date-fns';
import { checkAccessibility } from './check-accessibility.ts';
import { cut, mend, once, tryAgain } from './connection.ts';
import { type Person, comeIn, test } from './world.ts';

const modal = (page: Page) => page.locator('ion-modal').last();
const agree = (page: Page) => page.getByRole('checkbox', { name: /Ich bin einverstanden/ }).click();

async function start(page: Page, person: Person, address: string): Promise<void> {
  await comeIn(page, person);
  await page.waitForURL('**/page/home');
  await page.goto(address);
}

test('the insurer hears who will treat the user, and the doctor is booked', async ({ page, world }) => {
  const dossier = [{ type: 'ASSESSMENT' as const, id: 'knee', dateTime: '-1h' }];
  await start(page, await world.newPerson('insured', { dossier }), '/symptomchecker/result/knee');
  await page.getByRole('button', { name: 'Zeitfenster einrichten' }).click();

  const confirm = page.getByRole('button', { name: 'Zeitfenster bestätigen' });
  await page.getByRole('button', { name: /^Hausärztin oder Hausarzt/ }).click();
  const search = modal(page).getByRole('searchbox');
  // No family doctor.
  await search.fill('Lea Sutter');
  await expect(modal(page).getByRole('heading', { name: 'Keine Treffer' })).toBeVisible();
  await search.fill('Anna Frei');
  await modal(page).getByText('Dr. med. Anna Frei').click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(confirm).toBeDisabled();
  await agree(page);
  await checkAccessibility(page);
  await confirm.click();
  await expect(page.getByRole('heading', { name: 'Zeitfenster eingerichtet' })).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Termin buchen' }).click();
  await expect(page).toHaveURL(/\/generic-appointment\/info\/onedoc_doctor\/anna-frei$/);

  // An old link or reminder cannot tell the insurer twice.
  await page.goto('/doctor/tessan-time-frame/referral-select-referral/knee');
  await expect(page.getByText('Bei diesem Symptom-Check geht das nicht.')).toBeVisible();
  await expect(confirm).toHaveCount(0);
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Zum Ergebnis' }).click();
  await expect(page.getByText('weiss, dass Dr. med. Anna Frei Sie behandelt')).toBeVisible();
});

test('an emergency is reported once there is a connection', async ({ page, world }) => {
  const dossier = [
    { type: 'ASSESSMENT' as const, id: 'fall', dateTime: '-4d', decisionCode: 'hospital.today' },
  ];
  await start(page, await world.newPerson('insured', { dossier }), '/symptomchecker/result/fall');
  const report = page.getByRole('button', { name: 'Behandlung melden' });
  await expect(report).toBeEnabled();
  await cut(page, '**/assessments/fall');
  await report.click();
  await tryAgain(page);

  const days = page.locator('vylo-date-selector button');
  await expect(days).toHaveCount(11);
  await expect(page.locator('vylo-date-selector button:enabled')).toHaveCount(5);
  await days.nth(2).click();
  await agree(page);
  await checkAccessibility(page);
  await cut(page, '**/timeframes');
  const send = page.getByRole('button', { name: 'Behandlung im Notfall melden' });
  await send.click();
  await expect(page.getByRole('heading', { name: 'Keine Antwort erhalten' })).toBeVisible();
  await checkAccessibility(page);
  mend(page);
  await page.getByRole('button', { name: 'Zurück zum Symptom-Check' }).click();

  await report.click();
  await days.nth(2).click();
  await agree(page);
  const sent = page.waitForRequest('**/timeframes');
  await once(page, '**/timeframes', async (route) => {
    await expect(page).toHaveTitle(/^Einen Moment/);
    await route.fallback();
  });
  await send.click();
  const day = subDays(TZDate.tz('Europe/Zurich'), 2).toISOString().slice(0, 10);
  expect((await sent).postDataJSON()).toEqual({
    assessmentId: 'fall',
    type: 'EMERGENCY',
    startDateTime: `${day}T00:00:00.000Z`,
  });
  await expect(page.getByRole('heading', { name: 'Behandlung gemeldet' })).toBeVisible();
  await expect(page).toHaveTitle(/^Behandlung gemeldet/);
  await page.getByRole('button', { name: 'Zurück zum Symptom-Check' }).click();
  await expect(page.getByText('Sie müssen nichts mehr melden.')).toBeVisible();
  await expect(report).toBeDisabled();
});

test('the chat with a doctor opens by a tap after the consent, never by a link', async ({ page, world }) => {
  await start(page, await world.newPerson(), '/doctor-chat/widget');
  await expect(page).toHaveURL(/\/doctor-chat\/start$/);
  await expect(page.getByText('Für Versicherte von Tessan ist der Chat kostenlos.')).toBeVisible();
  const next = page.getByRole('button', { name: 'Weiter' });
  await expect(next).toBeDisabled();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Mehr dazu lesen' }).click();
  await expect(page.getByRole('heading', { name: 'Wann hilft der Chat?' })).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Zurück zum Chat' }).click();

  await agree(page);
  await cut(page, '**/doctors/chat/users');
  await next.click();
  await expect(page.getByRole('heading', { name: 'Chat nicht möglich' })).toBeVisible();
  await checkAccessibility(page);
  mend(page);
  await page.getByRole('button', { name: 'Zurück zum Chat' }).click();

  await next.click();
  const chat = page.frameLocator('iframe[title="Duromel DoctorChat Widget"]');
  // The partner's page hears the app, and gives the field its name, once it is there as a whole.
  await chat.getByRole('textbox', { name: 'Ihre Nachricht' }).fill('Mein Knie ist geschwollen.');
  await chat.getByRole('button').click();
  await expect(chat.getByText('Mein Knie ist geschwollen.')).toBeVisible();
  await checkAccessibility(page);
  await page.emulateMedia({ media: 'print' });
  const height = async () => (await page.locator('iframe').boundingBox())?.height;
  await expect.poll(height).toBeGreaterThan(300);
  await page.emulateMedia({ media: 'screen' });
  await page.getByRole('button', { name: 'Zurück' }).click();
  await expect(next).toBeVisible();
  await page.goForward();
  await expect(page).toHaveURL(/\/doctor-chat\/start$/);
});
