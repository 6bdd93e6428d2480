import { expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { comeIn, test } from './world.ts';

test('a result is kept: it opens again from its address, and as a PDF', async ({ page, world }) => {
  const dossier = [
    { type: 'ASSESSMENT' as const, id: 'knee', dateTime: '-1d 18:20' },
    { type: 'ASSESSMENT' as const, id: 'child', patientName: 'Mia', decisionCode: 'ambulance.emergency' },
  ];
  await comeIn(page, await world.newPerson('insured', { dossier }));
  await page.waitForURL('**/page/home');

  await page.goto('/symptomchecker/result/knee?openFirstTime=true');
  await expect(page.getByRole('heading', { name: 'Heute in die Arztpraxis' })).toBeVisible();
  await expect(page).toHaveURL(/\/result\/knee$/);
  await checkAccessibility(page);

  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'PDF herunterladen' }).click();
  await opened;
  await page.getByRole('button', { name: 'Im Dossier ansehen' }).click();
  await expect(page).toHaveURL(/\/page\/dossier$/);
  await page.goBack();
  await expect(page.getByText('Einschätzung für Luca Meier')).toBeVisible();
  await page.getByRole('button', { name: 'Zeitfenster einrichten' }).click();
  await expect(page).toHaveURL(/\/tessan-time-frame\/referral-select-referral\/knee$/);

  await page.goto('/symptomchecker/result/child');
  await expect(page.getByText('Einschätzung für Mia')).toBeVisible();
  await expect(page.getByRole('link', { name: '144' })).toHaveAttribute('href', 'tel:144');
  await checkAccessibility(page);
});
