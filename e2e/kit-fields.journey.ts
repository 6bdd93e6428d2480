import { type Locator, type Page, expect, test } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';

const open = async (page: Page, section: string) => {
  await page.goto('/debug/components');
  return page.locator(section);
};

/** On a Mac, the keys "Home" and "End" leave it where it is. */
async function putCursor(field: Locator, place: number): Promise<void> {
  await field.focus();
  await field.evaluate((input: HTMLInputElement, place) => input.setSelectionRange(place, place), place);
}

test('a date is typed with digits alone and corrected with the delete key', async ({ page }) => {
  const fields = await open(page, 'vylo-debug-fields');
  const date = fields.getByLabel('Geburtsdatum');
  await date.pressSequentially('31021990');
  await expect(date).toHaveValue('31.02.1990');
  await date.press('Tab');
  await expect(date).toHaveAccessibleDescription('Dieses Geburtsdatum stimmt nicht. Beispiel: 14.03.1952');

  await putCursor(date, 10);
  for (let i = 0; i < 8; i++) await date.press('Backspace');
  await expect(date).toHaveValue('31');
  await date.press('Backspace');
  await date.pressSequentially('0121990');
  await expect(date).toHaveValue('30.12.1990');
  await expect(date).toHaveAccessibleDescription('');
  await expect(fields.locator('pre')).toContainText('"birthdate": "1990-12-30"');
});

test('a text keeps its dose, or says what it lost', async ({ page }) => {
  const fields = await open(page, 'vylo-debug-fields');
  const comment = fields.getByLabel('Bemerkung');
  await comment.pressSequentially('1/2 Tablette');
  await expect(comment).toHaveValue('12 Tablette');
  await expect(fields.locator('vylo-textarea').getByRole('status')).toHaveText(
    'Diese Zeichen gehen hier nicht und wurden entfernt: /',
  );
  await putCursor(comment, 0);
  await comment.pressSequentially('je <');
  await comment.pressSequentially('ca ');
  await expect(comment).toHaveValue('je ca 12 Tablette');
});

test('fields are filled, cleared and left with the keyboard alone', async ({ page }) => {
  const fields = await open(page, 'vylo-debug-fields');
  const name = fields.getByRole('textbox', { name: 'Vorname' });
  await name.focus();
  await page.keyboard.type('Luca');
  await page.keyboard.press('Tab');
  await page.keyboard.type('14.03.1952');
  await expect(fields.getByLabel('Geburtsdatum')).toHaveValue('14.03.1952');
  await expect(name).toHaveValue('Luca');
  await name.press('ControlOrMeta+A');
  await name.press('Delete');
  await expect(name).toHaveAccessibleDescription('Dieses Feld ist obligatorisch.');
  await expect(name).toHaveAttribute('aria-invalid', 'true');

  const email = fields.getByLabel('E-Mail');
  await email.fill('luca@example.ch');
  await fields.getByRole('button', { name: 'Eingabe löschen' }).press('Enter');
  await expect(email).toHaveValue('');

  const password = fields.locator('vylo-input[type=password] input');
  await password.fill('geheim');
  await fields.getByRole('button', { name: 'Passwort anzeigen' }).press('Space');
  await expect(password).toHaveAttribute('type', 'text');

  await fields.getByRole('button', { name: 'disable or enable' }).press('Enter');
  await expect(name).toBeDisabled();
  await expect(fields.getByLabel('Bemerkung')).toBeDisabled();
});

test('a tap lands where it was meant, even when leaving a field brings up an error above', async ({
  page,
}) => {
  const fields = await open(page, 'vylo-debug-fields');
  await fields.getByRole('textbox', { name: 'Vorname' }).fill('R2');
  await fields.getByRole('button', { name: 'disable or enable' }).click({ delay: 80 });
  await expect(fields.getByRole('textbox', { name: 'Vorname' })).toBeDisabled();
});

test('choices are made with the keyboard alone', async ({ page }) => {
  const choices = await open(page, 'vylo-debug-choices');
  const consent = choices.getByRole('checkbox', { name: 'Ich akzeptiere die Nutzungsbedingungen' });
  await consent.press('Space');
  await expect(consent).toBeChecked();
  await choices.getByText('und habe sie gelesen').click({ position: { x: 5, y: 35 } });
  await expect(consent).not.toBeChecked();

  await choices.getByRole('radio', { name: 'Kontrolle' }).press('Space');
  await page.keyboard.press('ArrowDown');
  await expect(choices.getByRole('radio', { name: 'Impfung' })).toBeChecked();
  await expect(choices.locator('pre')).toContainText('"treatment": "vaccination"');

  const male = choices.getByRole('button', { name: 'Männlich' });
  await male.press('Enter');
  await expect(male).toHaveAttribute('aria-pressed', 'true');

  const push = choices.getByRole('switch', { name: 'Benachrichtigungen Push-Mitteilungen erlauben' });
  await push.press('Space');
  await expect(push).toBeChecked();

  const radius = choices.getByRole('slider', { name: 'Umkreis' });
  await radius.press('ArrowRight');
  await expect(radius).toHaveAttribute('aria-valuetext', '15 km');
});

test('who books for somebody else is asked who that is', async ({ page }) => {
  const choices = await open(page, 'vylo-debug-choices');
  const holder = choices.locator('vylo-appointment-holder');
  const state = choices.locator('pre');
  await holder.getByLabel('Um eine andere Person').check();
  await expect(state).toContainText('INVALID');
  await holder.getByRole('textbox', { name: 'Vorname' }).fill('Zoë');
  await holder.getByLabel('Nachname').fill('Müller');
  await holder.getByLabel('Geburtsdatum').fill('1.5.2015');
  await holder.getByRole('button', { name: 'Weiblich' }).click();
  await expect(state).toContainText('"dateOfBirth": "2015-05-01"');
  await expect(state).not.toContainText('INVALID');
  await checkAccessibility(page);
});

test('the strip of days follows the chosen day, and its heading the month', async ({ page }) => {
  await page.clock.setFixedTime(new Date('2027-01-25T08:00:00Z'));
  const choices = await open(page, 'vylo-debug-choices');
  await expect(choices.getByRole('heading', { name: 'Januar 2027' })).toBeVisible();
  await choices.getByRole('button', { name: 'Sonntag, 14. Februar 2027' }).press('Enter');
  await expect(choices.getByRole('heading', { name: 'Februar 2027' })).toBeVisible();
});

test('errors and hints are no barrier', async ({ page }) => {
  const fields = await open(page, 'vylo-debug-fields');
  await fields.getByRole('textbox', { name: 'Vorname' }).fill('R2');
  await fields.getByLabel('Gewicht').fill('400');
  await fields.getByLabel('Bemerkung').fill('1/2');
  await expect(fields.getByText('Der Wert darf höchstens 300 sein.')).toBeVisible();
  await checkAccessibility(page);
});
