import { type Page, expect } from '@playwright/test';
import { namedAccounts } from '../local/accounts.ts';
import { checkAccessibility } from './check-accessibility.ts';
import { comeIn, shown, test } from './world.ts';

const button = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true });

async function askForConnection(page: Page, doctorId: string): Promise<void> {
  await page.goto(`/doctor/list/${doctorId}`);
  await button(page, 'Dokumente teilen').click();
  await expect(page).toHaveURL(/\/connection$/);
  await expect(button(page, 'Dokumente teilen')).toBeDisabled();
  await shown(page).getByRole('checkbox').click();
  await checkAccessibility(page);
  await button(page, 'Dokumente teilen').click();
  await expect(page.getByText('Waren Sie hier schon einmal in Behandlung?')).toBeVisible();
  await checkAccessibility(page);
}

test('documents are shared with a doctor until the user ends it', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('family-doctor'));
  await expect(page).toHaveURL(/\/page\/home$/);
  await askForConnection(page, 'ursina-caduff');
  await button(page, 'Ja').click();
  await expect(page.getByRole('heading', { name: 'Sie können jetzt Dokumente teilen' })).toBeVisible();
  await checkAccessibility(page);
  await button(page, 'Zurück zur Praxis').click();

  await shown(page).getByRole('button', { name: 'Dokumente nicht mehr teilen' }).click();
  await page.locator('ion-modal').getByRole('button', { name: 'Verbindung beenden' }).click();
  await expect(page.getByRole('heading', { name: 'Verbindung beendet' })).toBeVisible();
  await checkAccessibility(page);
  await button(page, 'Zurück zur Praxis').click();
  await expect(shown(page).getByRole('button', { name: 'Dokumente teilen' })).toBeVisible();
});

test('a doctor who does not know the user shares nothing', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('family-doctor'));
  await expect(page).toHaveURL(/\/page\/home$/);
  await askForConnection(page, 'thomas-widmer');
  await button(page, 'Ja').click();
  await expect(
    page.getByRole('heading', { name: 'Die Praxis hat Ihre Angaben nicht gefunden' }),
  ).toBeVisible();
  await checkAccessibility(page);
});

test('a Quadrix customer may share documents with the own practice only, or after a visit', async ({
  page,
  world,
}) => {
  const profile = namedAccounts.find((account) => account.case === 'family-doctor')?.details?.profile;
  const basicInsurance = { ...profile?.basicInsurance, insurerId: '8', modelId: '99' };
  await comeIn(page, await world.newPerson('family-doctor', { profile: { ...profile, basicInsurance } }));
  await expect(page).toHaveURL(/\/page\/home$/);
  await askForConnection(page, 'urs-zaugg');
  await button(page, 'Nein').click();
  await expect(page.getByText('Ist das Ihre Quadrix-Praxis?')).toBeVisible();
  await checkAccessibility(page);
  await button(page, 'Nein').click();
  await expect(page.getByRole('heading', { name: 'Sie können hier keine Dokumente teilen' })).toBeVisible();
  await checkAccessibility(page);
  await button(page, 'Zurück zur Praxis').click();
  await expect(page).toHaveURL(/\/doctor\/list\/urs-zaugg$/);
});
