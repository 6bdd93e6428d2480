import { expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { comeIn, test } from './world.ts';

test.use({ locale: 'fr-CH', viewport: { width: 360, height: 640 } });

test('the main pages have no barriers in French', async ({ page, world }) => {
  test.slow();
  const person = await world.newPerson('insured', { profile: { language: 'fr' } });
  await comeIn(page, person, 'Se connecter');
  await expect(page.getByRole('heading', { name: /^Bonjour/ })).toBeVisible();
  await expect(page.locator('html')).toHaveAttribute('lang', 'fr');
  await checkAccessibility(page);

  for (const [tab, title] of [
    ['Conseils', 'Conseils'],
    ['Médecins', 'Aide médicale'],
    ['Dossier', 'Dossier'],
  ] as const) {
    await page.getByRole('tab', { name: tab }).click();
    await expect(page.getByRole('heading', { level: 1, name: title })).toBeVisible();
    await checkAccessibility(page);
  }
  await page.getByRole('link', { name: 'Numéros d’urgence' }).last().click();
  await expect(page.getByRole('link', { name: /Ambulance/ })).toBeVisible();
  await checkAccessibility(page);
});

test('whoever opens the app on another page finds it filled', async ({ page }) => {
  await page.goto('/page/guide');
  await expect(page.getByRole('button', { name: 'Remèdes maison' })).toBeVisible();
  await page.goto('/page');
  await expect(page.getByRole('heading', { name: 'Bienvenue' })).toBeVisible();
  await page.goto('/symptomchecker');
  await expect(page.getByRole('button', { name: 'Créer un compte' })).toBeVisible();
});
