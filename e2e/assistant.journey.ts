import { expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { comeIn, test } from './world.ts';

test('the assistant explains the insurance model and leads to the family practice', async ({
  page,
  world,
}) => {
  const lunaris = { insurerId: '1580', productId: '6', modelId: '2', customerId: '756000000006' };
  const practice = { gkProviderId: 'praxis-am-see', gkProviderInfo: 'Praxis am See, Zürich' };
  const basicInsurance = { ...lunaris, ...practice, dataSharingConsent: false };
  await comeIn(page, await world.newPerson('insured', { profile: { basicInsurance } }));

  const tile = page.getByRole('button', { name: /Was tun bei\s*Beschwerden/ });
  await tile.click();
  await expect(page.getByRole('heading', { name: 'Lunaris' })).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('checkbox', { name: 'Diese Seite nicht mehr zeigen' }).check();
  await page.getByRole('button', { name: 'Mehr dazu lesen' }).click();
  await expect(page.getByText('Sie zahlen eine tiefere Prämie.')).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Weiter' }).click();

  await expect(page.getByRole('heading', { name: 'Zuerst in Ihre Hausarztpraxis' })).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('link', { name: 'Praxis am See, Zürich' }).click();
  await expect(page).toHaveURL(/\/doctor\/list\/praxis-am-see$/);

  await page.goto('/page/home');
  await tile.click();
  await expect(page).toHaveURL(/\/assistant\/services$/);
});
