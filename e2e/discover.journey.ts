import { expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { comeIn, test } from './world.ts';

test('what the app can do is found by a word, and help in an emergency by a tap', async ({ page, world }) => {
  // The tab is there for some groups only.
  await comeIn(page, await world.newPerson('insured', { profile: { trackingGroupId: 40 } }));
  await page.getByRole('tab', { name: 'Suchen' }).click();
  await expect(page.getByRole('heading', { name: 'Das könnte Ihnen helfen' })).toBeVisible();
  await checkAccessibility(page);

  await page.getByPlaceholder('Suchen …').fill('fieber');
  await expect(page.locator('ion-header').getByRole('heading', { name: 'Suchen' })).toBeVisible();
  await page.getByRole('button', { name: 'Beschwerden abklären' }).click();
  await expect(page).toHaveURL(/\/symptomchecker/);
  await page.goBack();
  await expect(page.getByPlaceholder('Suchen …')).toHaveValue('fieber');

  for (const alarm of [
    'Brustschmerzen',
    'Herz',
    'Atemnot',
    'Schlaganfall',
    'bewusstlos',
    'Kind hat Batterie verschluckt',
    'Ich will sterben',
  ]) {
    await page.getByPlaceholder('Suchen …').fill(alarm);
    await expect(page.locator('vylo-discover vylo-list-item').first()).toHaveText('Notfallnummern');
  }

  await page.getByPlaceholder('Suchen …').fill('Selbstmordgedanken');
  for (const number of ['144', '143'])
    await expect(page.getByRole('link', { name: number })).toHaveAttribute('href', `tel:${number}`);

  // The page that was left has such a button, too, until it is gone.
  const endSearch = page.getByRole('button', { name: 'Schliessen' });
  await expect(endSearch).toHaveCount(1);
  await endSearch.click();
  await page.getByRole('link', { name: 'Notfallnummern' }).click();
  await expect(page.getByRole('link', { name: /REGA/ })).toHaveAttribute('href', 'tel:1414');
  await checkAccessibility(page);
});

test('in English, too, who does not want to live finds help first', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('insured', { profile: { trackingGroupId: 40, language: 'en' } }));
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/page/discover');
  await page.getByRole('searchbox').fill('do not want to live');
  await expect(page.locator('vylo-discover vylo-list-item').first()).toHaveText('Emergency numbers');
});

test('a search without its content says so and offers to try again', async ({ page, world }) => {
  let isContentGone = true;
  await page.route(/searchEntry/i, (route) => (isContentGone ? route.abort() : route.continue()));
  await comeIn(page, await world.newPerson('insured', { profile: { trackingGroupId: 40 } }));
  await page.getByRole('tab', { name: 'Suchen' }).click();
  await expect(page.getByText('Die Daten konnten nicht geladen werden.')).toBeVisible();
  isContentGone = false;
  await page.getByRole('button', { name: 'Erneut versuchen' }).click();
  await expect(page.getByRole('heading', { name: 'Das könnte Ihnen helfen' })).toBeVisible();
});
