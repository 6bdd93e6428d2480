import { type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { cut, tryAgain } from './connection.ts';
import { comeIn, test } from './world.ts';

const continueButton = (page: Page) => page.getByRole('button', { name: 'Weiter' });
const card = (page: Page, text: string) =>
  page.locator('vylo-appointment-approval-card').filter({ hasText: text });

async function chooseSpeciality(page: Page, name: string): Promise<void> {
  await page.getByRole('button', { name: /^Fachgebiet/ }).click();
  const sheet = page.locator('ion-modal').last();
  await sheet.getByRole('searchbox').fill(name);
  await sheet.getByRole('button', { name }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
}

test('an emergency and a referral are reported to Kuravo, each of them once', async ({ page, world }) => {
  const person = await world.newPerson('approvals', {
    approvals: [],
    profile: { dataManagement: { kuravo: false } },
  });
  const reports: unknown[] = [];
  page.on('request', (request) => {
    if (request.method() === 'POST' && request.url().includes('/appointment-approvals'))
      reports.push(request.postDataJSON());
  });
  await comeIn(page, person);
  await page.waitForURL('**/page/home');
  await page.goto('/appointment-approval/emergency-select-date');
  await expect(page).toHaveURL(/\/start$/);
  await checkAccessibility(page);
  await continueButton(page).click();
  await page.getByRole('checkbox').click();
  await checkAccessibility(page);
  await continueButton(page).click();

  await expect(page.locator('vylo-appointment-approval-consent')).toHaveCount(0);
  await expect(page.getByRole('heading', { name: 'Tag der Behandlung' })).toBeVisible();
  await expect(continueButton(page)).toBeDisabled();
  // Today: what was reported of last year has expired.
  await page.locator('vylo-date-button').first().click();
  await checkAccessibility(page);
  await continueButton(page).click();
  const confirm = page.getByRole('contentinfo').getByRole('button', { name: 'Behandlung melden' });
  await expect(confirm).toBeDisabled();
  await chooseSpeciality(page, 'Gynäkologie');
  await checkAccessibility(page);
  await confirm.dblclick();
  await expect(page.getByRole('heading', { name: 'Behandlung gemeldet' })).toBeVisible();
  await checkAccessibility(page);
  expect(reports).toMatchObject([{ zsr: 'R010400', emergency: true, referral: false }]);

  // What was sent is not there to be sent again.
  await page.goBack();
  await expect(page.getByRole('heading', { name: 'Tag der Behandlung' })).toBeVisible();
  await expect(continueButton(page)).toBeDisabled();
  await page.goto('/appointment-approval/overview');
  await expect(card(page, 'Gynäkologie')).toBeVisible();

  await page.getByRole('button', { name: 'Überweisung melden' }).click();
  const send = page.getByRole('contentinfo').getByRole('button', { name: 'Überweisung melden' });
  await expect(send).toBeDisabled();
  await chooseSpeciality(page, 'Psychiatrie');
  await world.fail(person, { path: 'appointment-approvals', method: 'POST', status: 503, times: 1 });
  await send.click();
  await expect(page.getByRole('heading', { name: 'Keine Bestätigung erhalten' })).toBeVisible();
  await expect(page.locator('ion-toast')).toHaveCount(0);
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Erneut versuchen' }).click();
  await expect(page.getByRole('heading', { name: 'Überweisung gemeldet' })).toBeVisible();
  expect(reports[2]).toEqual(reports[1]);
  await page.getByRole('button', { name: 'Zu den Bewilligungen' }).click();
  await expect(page.locator('vylo-appointment-approval-card')).toHaveCount(2);
  await card(page, 'Psychiatrie').getByText('Psychiatrie').click();
  await expect(page).toHaveURL(/\/doctor\/search\?specialty=1017&from=approval$/);
});

test('an approval is extended once; a bad connection keeps nobody from reporting', async ({
  page,
  world,
}) => {
  const approval = { startDate: '-3d', endDate: 'next 06-15', referral: true, zsr: 'R011000' };
  const person = await world.newPerson('approvals', {
    approvals: [approval, { ...approval, startDate: '-60d', endDate: '-3d', zsr: 'R011300' }],
  });
  await comeIn(page, person);
  await page.waitForURL('**/page/home');
  await cut(page, '**/appointment-approvals/list');
  await page.goto('/appointment-approval/overview');
  await expect(page.getByRole('button', { name: 'Behandlung im Notfall melden' })).toBeVisible();
  await checkAccessibility(page);
  const list = { appointmentApprovals: [], error: 'SYNC' };
  await world.fail(person, { path: 'appointment-approvals/list', status: 200, body: list, times: 1 });
  await tryAgain(page);
  await expect(page.getByRole('heading', { name: 'Kuravo antwortet nicht' })).toBeVisible();
  await checkAccessibility(page);
  await continueButton(page).click();
  await expect(page.getByRole('heading', { name: 'Keine gültigen Bewilligungen' })).toBeVisible();

  await page.reload();
  await expect(page.getByText('Ophthalmologie')).toBeVisible();
  await checkAccessibility(page);
  const psychiatry = card(page, 'Psychiatrie');
  await expect(psychiatry).toContainText('15.06.');
  const menu = psychiatry.getByRole('button', { name: /^Bewilligung verlängern/ });
  await menu.click();
  await page.locator('ion-popover').getByRole('button', { name: 'Um 30 Tage verlängern' }).click();
  await expect(page.getByRole('heading', { name: 'Bewilligung verlängert' })).toBeVisible();
  await expect(page.getByText(/gilt jetzt bis zum 15\.07\./)).toBeVisible();
  await page.getByRole('button', { name: 'Zu den Bewilligungen' }).click();
  await expect(psychiatry).toContainText('15.07.');
  await expect(menu).toHaveCount(0);
});
