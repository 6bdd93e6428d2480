import { type Page, expect } from '@playwright/test';
import { speakAs } from './api.ts';
import { checkAccessibility } from './check-accessibility.ts';
import { cut, loseAnswer, once, tryAgain } from './connection.ts';
import { comeBack, comeIn, shown, test } from './world.ts';

const button = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true });
const heading = (page: Page, name: string) => shown(page).getByRole('heading', { name });
const isOrder = (address: string) => (request: { method(): string; url(): string }) =>
  request.method() === 'POST' && request.url().endsWith(address);

const dossier = [
  {
    id: 'ready',
    type: 'PRESCRIPTION' as const,
    dateTime: '-1h',
    medications: [{ name: 'Aspirin Cardio 100 mg', atcCode: 'B01AC06' }],
  },
  {
    id: 'old',
    type: 'PRESCRIPTION' as const,
    dateTime: '-40d',
    status: 'expired',
    medications: [{ name: 'Dafalgan 500 mg', atcCode: 'N02BE01' }],
  },
];

async function fillIn(page: Page, fields: Record<string, string>): Promise<void> {
  for (const [label, text] of Object.entries(fields)) await shown(page).getByLabel(label).last().fill(text);
}

async function answerQuestions(page: Page): Promise<void> {
  await expect(heading(page, 'Fragen der Apotheke')).toBeVisible();
  await fillIn(page, { 'Wie gross sind Sie (in cm)?': '178', 'Wie viel wiegen Sie (in kg)?': '74' });
  await shown(page).getByText('Meine Antworten sind richtig und vollständig.').click();
  for (const question of await shown(page).getByRole('radiogroup').all()) {
    await expect(button(page, 'Weiter')).toBeDisabled();
    await expect(question.getByRole('radio', { checked: true })).toHaveCount(0);
    await question.getByLabel('Nein').check();
  }
  await shown(page).getByLabel('Ich habe keine dieser Krankheiten.').check();
}

test('a prescription is sent home', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('insured', { dossier }));
  await page.waitForURL('**/page/home');
  await page.goto('/prescription');
  await checkAccessibility(page);
  await button(page, 'Mehr dazu lesen').click();
  await expect(heading(page, 'Das Wichtigste in Kürze')).toBeVisible();
  await checkAccessibility(page);
  await button(page, 'Medikamente bestellen').click();

  await expect(button(page, 'Medikamente bestellen')).toBeDisabled();
  await expect(shown(page).getByRole('button', { name: /Dafalgan/ })).toBeDisabled();
  await shown(page)
    .getByRole('button', { name: /Aspirin/ })
    .click();
  await checkAccessibility(page);
  await button(page, 'Medikamente bestellen').click();

  await expect(button(page, 'Bestellen')).toBeDisabled();
  await shown(page).getByText('Nach Hause liefern lassen').click();
  await checkAccessibility(page);
  await button(page, 'Bestellen').click();

  await button(page, 'ZurRose').click();
  await checkAccessibility(page);
  await button(page, 'Weiter').click();
  await expect(heading(page, 'Wohnadresse')).toBeVisible();
  await checkAccessibility(page);
  await button(page, 'Weiter').click();
  await answerQuestions(page);
  await checkAccessibility(page);
  await button(page, 'Weiter').click();

  await expect(shown(page).getByText('Aspirin Cardio 100 mg')).toBeVisible();
  await shown(page).getByRole('checkbox').click();
  await checkAccessibility(page);
  const order = page.waitForRequest(isOrder('/ready/home-redeem'));
  await button(page, 'Jetzt bestellen').click();
  expect((await order).postDataJSON()).toMatchObject({
    pharmacyId: 'org-49de6b14e41334ddd7cf71c426c58406',
    pharmacyQuestions: { height: 178, weight: 74, pregnant: false, expectedDateOfBirth: null },
  });
  await expect(heading(page, 'Bestellung übermittelt')).toBeVisible();
  await expect(shown(page).getByText('Apotheke: ZurRose')).toBeVisible();
  await checkAccessibility(page);
  await button(page, 'Fertig').click();

  // The dossier knows of it, too.
  await shown(page)
    .getByRole('button', { name: /Aspirin/ })
    .first()
    .click();
  await expect(shown(page).getByText('Eingelöst', { exact: true })).toBeVisible();
  await expect(button(page, 'ZurRose')).toBeVisible();
});

test('a parcel goes to another address, which outlives a look back', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('insured', { dossier }));
  await page.waitForURL('**/page/home');
  // Nobody comes into the middle of an order.
  await page.goto('/prescription/delivery/confirm/ready');
  await expect(page).toHaveURL(/\/delivery\/select-pharmacy\/ready$/);
  await button(page, 'Weiter').click();
  await shown(page).getByText('An meine Wohnadresse liefern').click();
  await expect(button(page, 'Weiter')).toBeDisabled();
  const other = {
    Vorname: 'Mia',
    Nachname: 'Frei',
    'Strasse und Hausnummer': 'Rue de l’Ale 3',
    Postleitzahl: '1003',
    Ort: 'Lausanne',
  };
  await fillIn(page, other);
  await checkAccessibility(page);
  await button(page, 'Weiter').click();
  await answerQuestions(page);
  await shown(page).getByText('Diese Antworten in meinem Profil speichern').click();
  const saved = page.waitForResponse(
    (answer) => answer.request().method() !== 'GET' && /profiles/.test(answer.url()),
  );
  await button(page, 'Weiter').click();
  await saved;

  await expect(shown(page).getByText('1003 Lausanne')).toBeVisible();
  await button(page, 'Zurück').click();
  await expect(heading(page, 'Fragen der Apotheke')).toBeVisible();
  const isAllergic = () =>
    shown(page)
      .getByRole('radiogroup', { name: /allergisch/ })
      .getByLabel('Ja');
  await isAllergic().check();
  await button(page, 'Zurück').click();
  await expect(shown(page).getByLabel('Ort').last()).toHaveValue('Lausanne');
  await button(page, 'Zurück').click();
  await expect(heading(page, 'Welche Apotheke soll liefern?')).toBeVisible();
  await button(page, 'Weiter').click();
  await expect(shown(page).getByLabel('Ort').last()).toHaveValue('Lausanne');
  await button(page, 'Weiter').click();
  await expect(isAllergic()).toBeChecked();
  // Another pharmacy may have been chosen.
  await shown(page)
    .getByRole('radiogroup', { name: /nicht von dieser Apotheke/ })
    .getByLabel('Nein')
    .check();
  await shown(page).getByText('Meine Antworten sind richtig und vollständig.').click();
  await button(page, 'Weiter').click();
  await shown(page).getByRole('checkbox').click();
  const order = page.waitForRequest(isOrder('/ready/home-redeem'));
  await button(page, 'Jetzt bestellen').click();
  expect((await order).postDataJSON()).toMatchObject({
    deliveryFullName: { name: 'Mia', surname: 'Frei' },
    deliveryAddress: { address: 'Rue de l’Ale 3', postalCode: '1003', city: 'Lausanne' },
    pharmacyQuestions: { height: 178, allergicMedicaments: true },
  });
  await expect(heading(page, 'Bestellung übermittelt')).toBeVisible();
});

test('a prescription is picked up at a pharmacy that was looked for', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('insured', { dossier }));
  await page.waitForURL('**/page/home');
  await page.goto('/prescription/detail/ready');
  await shown(page).getByText('In der Apotheke abholen').click();
  await button(page, 'Bestellen').click();
  await expect(shown(page).getByText('Apotheke Bellevue')).toBeVisible();
  await checkAccessibility(page);

  await button(page, 'Andere Apotheke suchen').click();
  await checkAccessibility(page);
  await button(page, 'Zurück').click();
  await expect(heading(page, 'Meine Apotheken')).toBeVisible();
  await button(page, 'Andere Apotheke suchen').click();
  await fillIn(page, { 'Name der Apotheke': 'Bären' });
  await button(page, 'Suchen').click();
  await expect(page).toHaveURL(/\/results\/ready$/);
  await checkAccessibility(page);
  await shown(page).getByText('Apotheke zum Bären').click();
  await expect(page).toHaveURL(/\/search-pharmacy\/detail\//);
  await checkAccessibility(page);
  await button(page, 'Hier abholen').click();

  await expect(shown(page).getByText('Aspirin Cardio 100 mg')).toBeVisible();
  await expect(button(page, 'Jetzt bestellen')).toBeDisabled();
  await shown(page).getByRole('checkbox').click();
  await checkAccessibility(page);
  await button(page, 'Jetzt bestellen').click();
  await expect(heading(page, 'Bestellung übermittelt')).toBeVisible();
  await checkAccessibility(page);
  const bookmark = page.waitForRequest(isOrder('/apotheke-zum-baeren/favorites'));
  await button(page, 'Fertig').click();
  await bookmark;
});

test('an order whose answer got lost is not sent twice', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('insured', { dossier }));
  await page.waitForURL('**/page/home');
  await page.goto('/prescription/pickup/search-pharmacy/ready');
  await button(page, 'Hier abholen').first().click();
  await shown(page).getByRole('checkbox').click();
  await once(page, '**/ready/pharmacy-redeem', loseAnswer);
  await button(page, 'Jetzt bestellen').click();
  await expect(page.getByText('Es kam keine Antwort.')).toBeVisible();
  // The dossier has not heard of it yet.
  await button(page, 'Jetzt bestellen').click();
  await expect(page).toHaveURL(/\/prescription\/detail\/ready$/);
  await expect(page.locator('ion-toast').getByText('Dieses Rezept wurde schon eingelöst.')).toBeVisible();
  await expect(shown(page).getByText('Eingelöst', { exact: true })).toBeVisible();
  await expect(button(page, 'Bestellen')).toBeHidden();
});

test('who comes back to an order that was sent elsewhere cannot send it again', async ({
  page,
  request,
  world,
}) => {
  const person = await world.newPerson('insured', { profile: { phoneNumber: null }, dossier });
  await comeIn(page, person);
  await page.waitForURL('**/page/home');
  await page.goto('/prescription/pickup/search-pharmacy/ready');
  await button(page, 'Hier abholen').first().click();
  await expect(button(page, 'Jetzt bestellen')).toBeVisible();
  const pharmacyId = 'apotheke-bellevue';
  const backend = await speakAs(person, request, world);
  await backend('POST', 'medicalstorage/prescriptions/ready/pharmacy-redeem', { pharmacyId });
  await comeBack(page);
  await expect(button(page, 'Jetzt bestellen')).toBeHidden();
  await expect(shown(page).getByText('Dieses Rezept wurde schon eingelöst.')).toBeVisible();
});

test('without a connection nothing is called empty', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('insured', { dossier }));
  await page.waitForURL('**/page/home');
  await cut(page, '**/content/dossier**');
  await page.goto('/prescription/overview');
  await expect(shown(page).getByText('Noch keine Rezepte')).toBeHidden();
  await tryAgain(page);
  await expect(shown(page).getByRole('button', { name: /Aspirin/ })).toBeVisible();
});
