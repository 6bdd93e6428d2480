import { type Request, expect } from '@playwright/test';
import { comeIn, shown, test } from './world.ts';

const toCollector = (request: Request) => request.url().endsWith('/tp2') && request.method() === 'POST';
const labelsOf = (request: Request) => request.postData()?.match(/(?<=\\"label\\":\\")[^\\]+/g);

test('only the steps of a user who agreed are counted', async ({ page }) => {
  const sent: Request[] = [];
  page.on('request', (request) => toCollector(request) && sent.push(request));
  await page.goto('/');
  await expect(page.getByRole('heading', { level: 1 })).toBeVisible();

  await page.evaluate(() => localStorage.setItem('CapacitorStorage.tracking-opt-in', 'true'));
  const arrived = page.waitForResponse((response) => toCollector(response.request()));
  await page.reload();
  expect((await arrived).ok()).toBe(true);
  expect(sent.flatMap(labelsOf)).toEqual(['onboarding hello']);
});

test('what people answer stays with them', async ({ page, world }) => {
  const dossier = [
    {
      id: 'ready',
      type: 'PRESCRIPTION' as const,
      dateTime: '-1h',
      medications: [{ name: 'Marcoumar 3 mg' }],
    },
  ];
  const profile = {
    firstName: 'Regula',
    lastName: 'Stämpfli',
    gender: 'f' as const,
    street: 'Weg 1',
    zipCode: '3000',
    city: 'Bern',
  };
  await comeIn(page, await world.newPerson('approvals', { approvals: [], dossier, profile }));
  await expect(page).toHaveURL(/page\/home$/);
  let sent = '';
  page.on('request', (request) => {
    if (toCollector(request)) sent += decodeURIComponent(request.postData() ?? '');
  });

  await page.goto('/prescription/delivery/questionnaire/ready');
  const next = shown(page).getByRole('button', { name: 'Weiter' });
  await expect(page.getByRole('heading', { name: 'Apotheke wählen' })).toBeVisible();
  await next.click();
  await expect(page.getByRole('heading', { name: 'Wohnadresse' })).toBeVisible();
  await next.click();
  const ofQuestion = (name: RegExp) => shown(page).getByRole('radiogroup', { name });
  await ofQuestion(/schwanger/)
    .getByLabel('Ja')
    .check();
  await shown(page)
    .getByLabel(/Geburtstermin/)
    .fill('01.03.2027');
  await shown(page).getByLabel('Wie viel wiegen Sie (in kg)?').fill('74');
  await ofQuestion(/allergisch/)
    .getByLabel('Ja')
    .check();
  // What the page has not sent when it goes is never counted.
  await expect.poll(() => sent.match(/radio_select/g)?.length).toBe(2);

  await page.goto('/appointment-approval/referral-select-referral');
  await shown(page)
    .getByRole('button', { name: /^Fachgebiet/ })
    .click();
  const sheet = page.locator('ion-modal').last();
  await sheet.getByRole('searchbox').fill('Psych');
  await sheet.getByRole('button', { name: /Psychiatrie/ }).click();
  await shown(page).getByRole('button', { name: 'Überweisung melden' }).click();
  await expect(page.getByRole('heading', { name: 'Überweisung gemeldet' })).toBeVisible();

  await expect.poll(() => sent).toContain('referral result');
  expect(sent).toContain('list_select');
  expect(sent).not.toMatch(/schwanger|geburtstermin|wiegen|allergi|psych|marcoumar|regula|stämpfli/i);
});
