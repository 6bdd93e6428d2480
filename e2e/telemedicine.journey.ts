import { expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { comeIn, test } from './world.ts';

test('a call is booked out of a symptom check, moved and cancelled', async ({ page, world }) => {
  const dossier = [
    { type: 'ASSESSMENT' as const, id: 'knee', dateTime: '-1h', decisionCode: 'callcenter.today' },
  ];
  const person = await world.newPerson('insured', { dossier });
  await comeIn(page, person);
  await page.waitForURL('**/page/home');
  await page.goto('/symptomchecker/result/knee');
  await page.getByRole('button', { name: 'Rückruf buchen' }).click();
  await expect(page).toHaveURL(/\/telemedicine\/start\?/);
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Rückruf buchen' }).click();

  const tomorrow = page.getByRole('group', { name: 'Morgen' });
  await tomorrow.getByRole('button', { name: '10:00 - 12:00' }).click();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Auswählen' }).click();
  await expect(page.getByRole('heading', { name: 'Ihr Anruf' })).toBeFocused();
  await page.getByRole('switch', { name: 'Daten teilen' }).click();
  await page.getByRole('checkbox').click();
  await checkAccessibility(page);
  // Whoever looks at the times once more finds everything as it was, also by the browser's way back.
  await page.goBack();
  await expect(tomorrow).toBeVisible();
  await page.getByRole('button', { name: 'Auswählen' }).click();
  await expect(page.getByRole('switch', { name: 'Daten teilen' })).toBeChecked();
  await expect(page.getByText('10:00 - 12:00', { exact: true })).toBeVisible();
  await expect(page.getByText('Im Notfall warten Sie nicht auf den Anruf: Rufen Sie 144 an.')).toBeVisible();
  await page.getByLabel('Grund für den Anruf').fill('Das Knie ist geschwollen.');
  const sent = page.waitForRequest(/assistanceCases/);
  await page.getByRole('button', { name: 'Senden' }).click();
  expect((await sent).postDataJSON()).toMatchObject({
    transmitDataKuravo: true,
    assessmentTokenId: 'token-knee',
    phoneNumber: person.phone,
    commentary: 'Das Knie ist geschwollen.',
  });
  await expect(page.getByRole('heading', { name: 'Termin gebucht' })).toBeFocused();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Zum Dossier' }).click();

  const entry = page.locator('vylo-dossier-entry').filter({ hasText: 'Telemedizin' });
  await entry.locator('button').first().click();
  await expect(page.getByText('10:00 - 12:00', { exact: true })).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Termin verschieben' }).click();
  await expect(tomorrow.getByRole('button', { name: '10:00 - 12:00' })).toHaveAttribute(
    'aria-pressed',
    'true',
  );
  await tomorrow.getByRole('button', { name: '13:00 - 15:00' }).click();
  await page.getByRole('button', { name: 'Auswählen' }).click();
  await page.getByRole('button', { name: 'Speichern' }).click();
  await expect(page.getByRole('heading', { name: 'Termin verschoben' })).toBeFocused();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Zum Dossier' }).click();

  // The question whether to cancel closes when another time comes.
  await expect(entry).toContainText('13:00 - 15:00');
  await entry.locator('button').first().click();
  await expect(page.getByText('13:00 - 15:00', { exact: true })).toBeVisible();
  await page.getByRole('button', { name: 'Termin absagen' }).click();
  await page.getByRole('button', { name: 'Ja, absagen' }).click();
  await expect(page.getByRole('heading', { name: 'Termin abgesagt' })).toBeVisible();
  await page.getByRole('contentinfo').getByRole('button', { name: 'Zum Dossier' }).click();
  await expect(page.getByRole('tab', { name: /Dossier/ })).toBeVisible();
  await expect(entry).toHaveCount(0);
});

test('home knows the new time of a call, also when its answer comes late', async ({ page, world }) => {
  const dossier = [{ type: 'TELEMEDICINE_APPOINTMENT' as const, id: 'call', dateTime: '+1d 10:30' }];
  await comeIn(page, await world.newPerson('insured', { dossier }));
  await page.getByRole('button', { name: 'Termin ansehen' }).click();
  await page.getByRole('button', { name: 'Termin verschieben' }).click();
  await page.getByRole('group', { name: 'Morgen' }).getByRole('button', { name: '17:00 - 19:00' }).click();
  await page.getByRole('button', { name: 'Auswählen' }).click();
  let answer = (): void => undefined;
  const isAllowed = new Promise<void>((resolve) => (answer = resolve));
  await page.route('**/assistanceCases', (route) => isAllowed.then(() => route.continue()));
  await page.getByRole('button', { name: 'Speichern' }).click();
  await page.goBack();
  const view = page.locator('vylo-view-appointment');
  await expect(view.getByText('10:30 - 11:00')).toBeVisible();
  answer();
  // By then the user may look at another call.
  await expect(page.locator('ion-toast')).toContainText(/^Telemedizin, .* 17:00 - 19:00 – Termin verschoben/);
  await expect(view.getByText('17:00 - 19:00')).toBeVisible();
  await page.getByRole('button', { name: 'Zurück' }).click();
  await expect(page).toHaveURL(/\/page\/home$/);
  await expect(page.locator('vylo-reminder-spotlight').getByText('17:00 - 19:00')).toBeVisible();
});

for (const [insurer, insurerId, number] of [
  ['Medgate', '32', '+41800000021'],
  ['Santé24', '1384', '+41800000022'],
  ['Concordia', '290', '+41800000023'],
  ['Duromel', '1580', '+41800000012'],
] as const) {
  test(`customers of ${insurer} call their own line`, async ({ page, world }) => {
    await page.addInitScript(() => {
      const open = window.open.bind(window);
      window.open = (url, ...others) =>
        String(url).startsWith('tel:') ? ((document.title = String(url)), null) : open(url, ...others);
    });
    const basicInsurance = { insurerId, fophId: insurerId };
    await comeIn(page, await world.newPerson('other-insurer', { profile: { basicInsurance } }));
    await page.waitForURL('**/page/home');
    // At night, too, when nobody calls back.
    await page.getByRole('tab', { name: 'Ärzte' }).click();
    await page.getByRole('button', { name: 'Telemedizin anrufen' }).click();
    await expect(page).toHaveURL(/\/telemedicine\/call-intro$/);
    await checkAccessibility(page);
    await page.getByRole('button', { name: `Jetzt anrufen: +41 ${number.slice(3, 6)}` }).click();
    await expect(page).toHaveTitle(`tel:${number}`);
  });
}
