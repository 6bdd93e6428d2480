import { type Locator, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { cut, mend } from './connection.ts';
import { logIn, test } from './world.ts';

const TESSAN_CARD = '80756 00008 00000 00055';
// Cards of Duromel as GET /control/cards/1580 names them, without their common beginning.
const UNKNOWN_CARD = '00000 09000';
const EXPIRED_CARD = '00000 09034';

const paste = (field: Locator, text: string) =>
  field.evaluate((element, pasted) => {
    const clipboardData = new DataTransfer();
    clipboardData.setData('text/plain', pasted);
    element.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }));
  }, text);

test('the insurance details are found after no connection, a wrong card and an expired one', async ({
  page,
  world,
}) => {
  const person = await world.newPerson('not-loaded');
  await page.goto('/auth/login');
  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Anmelden' }).click();
  await logIn(await opened, person);
  await page.getByText('Mehr aus Ihrer Versicherung holen').click();

  const flow = page.locator('ion-modal.vylo-plus');
  const heading = (name: string) => expect(flow.getByRole('heading', { name })).toBeFocused();
  const agreeAnd = async (button: string) => {
    await flow.getByRole('checkbox').check();
    await flow.locator('ion-footer').getByRole('button', { name: button }).click();
  };
  await expect(flow.getByRole('button', { name: /Duromel/ })).toBeVisible();
  await expect(flow.getByText('die heute gilt')).toBeVisible();
  const cardNumber = flow.getByLabel('Nummer der Versichertenkarte');
  await cardNumber.fill(UNKNOWN_CARD);
  await checkAccessibility(page);
  await paste(cardNumber, TESSAN_CARD);
  const question = page.locator('vylo-scan-result-mismatch');
  await expect(question.getByRole('heading', { name: 'Welche Krankenkasse gilt heute?' })).toBeVisible();
  await checkAccessibility(page);
  await question.getByRole('button', { name: 'Duromel' }).click();
  await expect(question).toHaveCount(0);
  await expect(cardNumber).toHaveValue(UNKNOWN_CARD);
  // Phones fill in at once, and without a paste.
  await cardNumber.fill(TESSAN_CARD);
  await question.getByRole('button', { name: 'Duromel' }).click();
  await expect(question).toHaveCount(0);
  await expect(cardNumber).toHaveValue(UNKNOWN_CARD);

  await cut(page, '**/basic-insurance/load');
  await agreeAnd('Versicherungsangaben laden');
  await heading('Das Laden hat nicht geklappt');
  mend(page);
  await flow.getByRole('button', { name: 'Versicherungsangaben neu laden' }).click();

  await heading('Keine Versicherung gefunden');
  await checkAccessibility(page);
  await cardNumber.fill(EXPIRED_CARD);
  await agreeAnd('Versicherungsangaben neu laden');
  await heading('Sie haben eine neue Karte');
  await agreeAnd('Versicherungsangaben neu laden');

  await heading('Versicherungsangaben speichern');
  await expect(flow.getByText('Managed Care Hausarzt')).toBeVisible();
  await checkAccessibility(page);
  await agreeAnd('Versicherungsangaben speichern');
  await heading('Nutzungsdaten teilen?');
  await flow.getByRole('button', { name: 'Vielleicht später' }).click();
  await expect(flow).toHaveCount(0);
});
