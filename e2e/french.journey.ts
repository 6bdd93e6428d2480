import { expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { comeIn, test } from './world.ts';

test.use({ locale: 'fr-CH', viewport: { width: 360, height: 640 } });

test('the main pages have no barriers in French', async ({ page, world }) => {
  const person = await world.newPerson('insured', { profile: { language: 'fr' } });
  await comeIn(page, person, 'Se connecter');
  await expect(page.getByRole('heading', { name: /^Bonjour/ })).toBeVisible();
  await checkAccessibility(page);

  for (const [path, title] of [
    ['/page/guide', 'Conseils'],
    ['/page/doctors', 'Aide médicale'],
    ['/page/dossier', 'Dossier'],
    ['/page/discover', 'Rechercher'],
    ['/sos', 'Numéros d’urgence'],
  ] as const) {
    await page.goto(path);
    await expect(page.getByRole('heading', { name: title }).first()).toBeVisible();
    await checkAccessibility(page);
  }
});

test('whoever opens the app on another tab finds it filled', async ({ page }) => {
  await page.goto('/page/guide');
  await expect(page.getByRole('button', { name: 'Remèdes maison' })).toBeVisible();
  await page.goto('/page');
  await expect(page.getByRole('heading', { name: 'Bienvenue' })).toBeVisible();
});
