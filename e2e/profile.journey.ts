import { type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { everythingStored } from './stored.ts';
import { type Person, comeIn, shown, test } from './world.ts';

async function openProfileOf(person: Person, page: Page): Promise<void> {
  await comeIn(page, person);
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/auth');
}

test('personal data is kept until the backend has taken it', async ({ page, world }) => {
  const person = await world.newPerson('not-loaded');
  await openProfileOf(person, page);
  await expect(page.getByRole('heading', { name: 'Anna Keller' })).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Persönliche Angaben' }).click();
  await expect(page.getByText('03.09.1992')).toBeVisible();
  await checkAccessibility(page);
  await shown(page).getByRole('button', { name: 'Bearbeiten' }).last().click();
  const lastName = page.getByLabel('Nachname');
  await lastName.fill('Keller');
  const stay = page.getByRole('button', { name: 'Weiter bearbeiten' });
  await page.evaluate(() => history.back());
  await stay.click();
  // Until the browser has returned, another step back would only undo that.
  await expect(page).toHaveURL(/\/personal$/);
  await page.evaluate(() => history.back());
  await page.getByRole('button', { name: 'Verwerfen' }).click();
  await expect(page).toHaveURL(/\/auth\/profile\/data$/);

  await shown(page).getByRole('button', { name: 'Bearbeiten' }).last().click();
  await lastName.fill('Keller-Meier');
  await checkAccessibility(page);
  await shown(page).getByRole('button', { name: 'Zurück' }).click();
  await expect(stay).toBeVisible();
  await checkAccessibility(page);
  await stay.click();
  await expect(lastName).toHaveValue('Keller-Meier');

  await world.fail(person, { method: 'PUT', path: 'profile/profiles', times: 1 });
  const save = page.getByRole('button', { name: 'Speichern' });
  await expect(save).toBeInViewport();
  await save.click();
  await expect(page.getByText('Das hat nicht geklappt')).toBeVisible();
  await save.click();
  await expect(page.getByText('Ihre persönlichen Angaben sind gespeichert')).toBeVisible();
  await expect(page).toHaveURL(/\/auth\/profile\/data$/);
  await expect(shown(page).getByText('Keller-Meier')).toBeVisible();
});

test('settings change with the backend or not at all, and a deleted account leaves nothing behind', async ({
  page,
  world,
}) => {
  const basicInsurance = {
    insurerId: '8',
    cardId: '80756000080000000055',
    modelId: '5',
    customerId: '756000000005',
    dataSharingConsent: true,
  };
  const person = await world.newPerson('insured', { profile: { firstName: 'Annabarbara', basicInsurance } });
  await openProfileOf(person, page);
  await page.getByRole('button', { name: 'Einstellungen' }).click();
  await expect(page.getByText(person.email)).toBeVisible();
  await checkAccessibility(page);

  const sharing = page.getByRole('switch', { name: 'Tessan' });
  await world.fail(person, { method: 'PATCH', path: 'profile/basic-insurance', times: 1 });
  await sharing.click();
  await expect(page.getByText('Das hat nicht geklappt')).toBeVisible();
  await expect(sharing).toBeChecked();
  await sharing.click();
  await expect(sharing).not.toBeChecked();

  await shown(page).getByRole('button', { name: 'Ändern', exact: true }).first().click();
  const newEmail = `new.${person.email}`;
  await page.getByLabel('Neue E-Mail-Adresse').fill(newEmail);
  const password = page.getByRole('textbox', { name: 'Passwort' });
  await password.fill('Vylo-2025');
  await password.press('Enter');
  await expect(page.getByText('Das Passwort ist falsch')).toBeVisible();
  await checkAccessibility(page);
  await password.fill('Vylo-2026');
  await page.getByRole('button', { name: 'Bestätigen' }).click();
  await expect(page.getByText('Ab jetzt melden Sie sich mit dieser Adresse an.')).toBeVisible();
  expect((await world.lastMessage(newEmail)).link).toBeTruthy();
  await page.locator('ion-modal').getByRole('button', { name: 'Schliessen' }).click();
  await expect(shown(page).getByText(newEmail)).toBeVisible();

  await shown(page).getByRole('button', { name: 'Deutsch' }).click();
  await checkAccessibility(page);
  const present = page.locator('vylo-change-language-modal [aria-current="true"]');
  await expect(present).toHaveText('Deutsch');
  // What is asked for when the account is gone is refused, and ends the session before the app hears of its end.
  const isTranslated = page.waitForResponse(/\/content\/dossier$/);
  await page.getByRole('button', { name: 'Français' }).click();
  await expect(page.getByRole('heading', { name: 'Paramètres' })).toBeVisible();
  await isTranslated;

  expect(await everythingStored(page)).toContain('Annabarbara');
  await page.getByRole('button', { name: 'Supprimer le compte' }).click();
  await page.getByRole('button', { name: 'Supprimer', exact: true }).click();
  await expect(page.getByText('Votre profil et vos données ont été supprimés.')).toBeVisible();
  await expect(page).toHaveURL(/\/onboarding\/hello$/);
  const left = await everythingStored(page);
  for (const trace of ['Annabarbara', person.email, 'eyJ', 'refresh_token'])
    expect(left).not.toContain(trace);
  await expect(page.getByText('Annabarbara')).toHaveCount(0);
  await page.goBack();
  await expect(page).toHaveURL(/\/auth\/profile\/overview$/);
});
