import { type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { comeIn, logIn, openLoginPage, test } from './world.ts';

const next = (page: Page) => page.getByRole('button', { name: 'Weiter' }).click();

test('a mistyped new phone number can be corrected, and is missed by nobody unawares', async ({
  page,
  world,
}) => {
  const dossier = [{ type: 'TELEMEDICINE_APPOINTMENT' as const, id: 'call', dateTime: '+1d 10:30' }];
  const person = await world.newPerson('insured', { dossier });
  const newPhone = person.phone.replace('+4179', '+4176');
  const enterCode = async (number: string) =>
    page.getByLabel('SMS-Code').fill((await world.lastMessage(number)).code ?? '');
  const password = page.getByRole('textbox', { name: 'Passwort' });
  await comeIn(page, person);
  await expect(page).toHaveURL(/\/page\/home$/);

  await page.goto('/auth/update-phone/update');
  await expect(page).toHaveURL(/\/update-phone\/login$/);
  await password.fill('not-my-password');
  await next(page);
  await expect(page.getByText('Das Passwort ist falsch')).toBeVisible();
  await checkAccessibility(page);
  await password.fill(person.password);
  // The app must have heard of the code that somebody types.
  const isSent = page.waitForResponse(/\/mfa\/challenge$/);
  await password.press('Enter');

  await expect(page).toHaveURL(/\/login-otp$/);
  await isSent;
  await checkAccessibility(page);
  await enterCode(person.phone);

  const field = page.getByLabel('Mobilnummer');
  await field.focus();
  await expect(field).toHaveValue('+41');
  await field.fill(person.phone);
  await field.blur();
  await expect(page.getByText('Sie verwenden diese Nummer bereits.')).toBeVisible();
  await field.fill('+41790000000');
  await next(page);
  await expect(page.getByText('Diese Telefonnummer ist ungültig')).toBeVisible();
  await page.getByRole('button', { name: 'Zurück' }).click();
  await expect(page.getByRole('heading', { name: 'Ohne neue Nummer aufhören?' })).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Nummer eingeben' }).click();
  // As people type it behind the country that is there already.
  await field.fill(`+410${newPhone.slice(3, 5)} ${newPhone.slice(5)}`);
  await next(page);

  await expect(page.getByText(`+41 ** *** ** ${newPhone.slice(-2)}`)).toBeVisible();
  await checkAccessibility(page);
  await page.getByLabel('SMS-Code').fill('000000');
  await expect(page.getByText('Der SMS-Code ist falsch')).toBeVisible();
  await expect(page.getByLabel('SMS-Code')).toHaveValue('');
  // Without the number in the profile, calls would go on to the old one.
  await world.fail(person, { path: 'update-phone', method: 'PUT', status: 503, times: 1 });
  await enterCode(newPhone);
  await expect(page.getByText('Ihre neue Mobilnummer ist gespeichert.')).toBeVisible();
  await expect(page).toHaveURL(/\/auth\/profile\/settings$/);

  // The booked call would go to the old one.
  const question = page.locator('vylo-confirm-modal');
  await expect(question).toContainText('Wir rufen Ihre alte Nummer an.');
  await checkAccessibility(page);
  await question.getByRole('button', { name: 'Zum Dossier' }).click();
  await page
    .locator('vylo-dossier-entry')
    .filter({ hasText: 'Telemedizin' })
    .getByRole('button')
    .first()
    .click();
  await expect(page.getByText('Verschieben Sie den Termin, damit die neue gilt.')).toBeVisible();
});

test('a new password is chosen by the link in a mail', async ({ page, world }) => {
  const person = await world.newPerson();
  await comeIn(page, person);
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/auth/profile/settings');
  await page.getByRole('button', { name: 'Passwort ändern' }).click();
  const dialog = page.locator('vylo-auth-change-password');
  await expect(dialog.getByText(/^Wir haben Ihnen einen Link per E.Mail geschickt/)).toBeVisible();
  await checkAccessibility(page);
  await dialog.getByRole('button', { name: 'Schliessen' }).click();
  await expect(dialog).toHaveCount(0);

  const { link = '' } = await world.lastMessage(person.email);
  await page.goto(link);
  await page.locator('[name=password]').fill('Neu-und-gut-7');
  await page.locator('button.primary').click();
  await expect(page.getByText('Ihr Passwort ist geändert.')).toBeVisible();
  // The new password ends the session that was there.
  await page.goto('/page/home');
  await expect(page.getByText('Ihre Anmeldung ist abgelaufen.')).toBeVisible();
  await logIn(await openLoginPage(page), { ...person, password: 'Neu-und-gut-7' });
  await expect(page).toHaveURL(/\/page\/home$/);
});
