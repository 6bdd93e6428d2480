import { type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { comeIn, test } from './world.ts';

const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const question = (page: Page, text: string | RegExp) => page.getByRole('heading', { level: 1, name: text });

/** From home to the question of whom it is about. */
async function openSymptomchecker(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Beschwerden abklären' }).click();
  await page.getByRole('checkbox').check();
  await tap(page, 'Beschwerden abklären');
}

async function startForMe(page: Page): Promise<void> {
  await openSymptomchecker(page);
  await tap(page, 'Ich selbst');
  await tap(page, 'Ja, weiter');
}

test('own symptoms lead to a doctor today', async ({ page, world }) => {
  await comeIn(page, await world.newPerson());
  await openSymptomchecker(page);
  await checkAccessibility(page);
  await tap(page, 'Ich selbst');
  await expect(page.getByText('Luca Meier (m, ')).toBeVisible();
  await checkAccessibility(page);
  await tap(page, 'Ja, weiter');

  await expect(question(page, /starke Schmerzen in der Brust/)).toBeFocused();
  await checkAccessibility(page);
  await tap(page, 'Nein, nichts davon');
  await expect(question(page, /chronische Krankheit/)).toBeVisible();
  await tap(page, 'Nein');

  const search = page.getByPlaceholder('Beschwerde suchen');
  await search.fill('knieweh');
  await expect(page.getByText('Knieweh')).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Kniebeschwerden' }).click();

  await page.getByRole('checkbox', { name: 'Muskelschmerzen' }).check();
  await checkAccessibility(page);
  await tap(page, 'Weiter');
  for (const text of [/Gelenk rot/, /aufzutreten/, /taub/]) {
    await expect(question(page, text)).toBeVisible();
    await tap(page, 'Nein');
  }
  await tap(page, 'Seit ein paar Tagen');
  await tap(page, 'Mittel');
  await expect(page).toHaveURL(/symptomchecker\/result\//);
  await expect(page.getByText('Das Ergebnis ist in Ihrem Dossier gespeichert.')).toBeVisible();
});
