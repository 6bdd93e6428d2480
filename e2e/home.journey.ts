import { type Page, expect } from '@playwright/test';
import { addDays } from 'date-fns';
import { speakAs } from './api.ts';
import { checkAccessibility } from './check-accessibility.ts';
import { comeBack, comeIn, test } from './world.ts';

const tab = (page: Page, name: string) => page.getByRole('tab', { name });

async function pullDown(page: Page): Promise<void> {
  const finger = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...places: number[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: places.map((y) => ({ x: 180, y })) });
  await touch('touchStart', 90);
  for (let y = 100; y <= 400; y += 20) await touch('touchMove', y);
  await touch('touchEnd');
}

test('a guest finds help on every tab', async ({ page }) => {
  await page.goto('/?trackingGroup=80');
  await page.getByRole('button', { name: 'Zuerst umsehen' }).click();
  await page.getByRole('button', { name: 'Nubra' }).click();
  await page.locator('ion-header').getByRole('button', { name: 'Überspringen' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(page.getByRole('heading', { name: 'Willkommen' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Beschwerden abklären' })).toBeVisible();
  await checkAccessibility(page);

  for (const [name, title, content] of [
    ['Ratgeber', 'Ratgeber', 'Krankheiten von A bis Z'],
    ['Ärzte', 'Ärztliche Hilfe', 'Apotheke finden'],
    ['Dossier', 'Dossier', 'Über das Dossier'],
  ] as const) {
    await tab(page, name).click();
    await expect(page.getByRole('heading', { level: 1, name: title })).toBeVisible();
    await expect(page.getByText(content)).toBeVisible();
    await checkAccessibility(page);
  }
});

const callBack = { id: 'case-1', type: 'TELEMEDICINE_APPOINTMENT', dateTime: '+1d 10:30' } as const;

test('a user sees what is next, turns cards over and is rid of them', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('insured', { dossier: [callBack] }));
  await expect(page.getByRole('heading', { name: 'Guten Tag Luca' })).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Demnächst' })).toBeVisible();
  await page.getByRole('button', { name: 'Telemedizin – Termin' }).click();
  await expect(page).toHaveURL(/\/telemedicine\/view\/case-1$/);
  await page.goBack();

  const card = page.locator('vylo-spotlight-wrapper', { hasText: 'Um zehn Uhr abends' });
  await page.getByRole('button', { name: '2 / 6' }).click();
  await card.getByRole('button', { name: 'Karte umdrehen' }).click();
  await expect(card.getByRole('button', { name: /Symptom-Check starten/ })).toBeVisible();
  await checkAccessibility(page);
  const isHidden = page.waitForResponse(/\/spotlights\/hidden\//);
  await card
    .locator('vylo-spotlight-side:not([inert])')
    .getByRole('button', { name: 'Karte ausblenden' })
    .click();
  await expect(card).toHaveCount(0);
  await isHidden;
  await page.reload();
  await expect(page.getByRole('button', { name: '1 / 5' })).toBeVisible();
  await expect(card).toHaveCount(0);
});

test('a user finds again what was opened last', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('insured'));
  await tab(page, 'Ratgeber').click();
  await page.getByRole('button', { name: 'Haut prüfen lassen' }).click();
  await expect(page).toHaveURL(/\/skin-check\/start$/);
  await page.waitForTimeout(2100);
  await page.goBack();
  await expect(page.getByRole('heading', { name: 'Zuletzt verwendet' })).toBeVisible();
  // What lies there in clear, an iPhone copies into the cloud.
  const inClear = await page.evaluate(() => JSON.stringify(localStorage));
  expect(inClear).not.toMatch(/SKIN_CHECK|spotlights/);
  await page.locator('vylo-list-item').getByRole('button', { name: 'Haut prüfen lassen' }).click();
  await expect(page).toHaveURL(/\/skin-check\/start$/);
});

test('who comes back reads when an appointment is now, and still does without a connection', async ({
  page,
  request,
  world,
}) => {
  const person = await world.newPerson('insured', { profile: { phoneNumber: null }, dossier: [callBack] });
  await comeIn(page, person);
  const card = page.locator('vylo-spotlight-wrapper', { hasText: 'Telemedizin' });
  await expect(card).toContainText('10:30');
  const day = addDays(new Date(), 2).toISOString().slice(0, 10);
  const moved = await (
    await speakAs(person, request, world)
  )('PUT', 'telemedicine/assistanceCases', {
    id: 'case-1',
    phoneNumber: '+41791234567',
    consentThirdParty: true,
    estimatedTimeFrameStart: `${day}T12:15:00Z`,
    estimatedTimeFrameEnd: `${day}T12:45:00Z`,
  });
  expect(moved.status).toBe(204);
  const open = card.getByRole('button', { name: 'Termin ansehen' });
  await open.focus();
  await comeBack(page);
  await expect(card).toContainText(/1[34]:15/);
  await expect(open).toBeFocused();

  let failures = 0;
  page.on('requestfailed', (failed) => (failures += Number(failed.url().includes('/content/layout/'))));
  await page.context().setOffline(true);
  await comeBack(page);
  await expect.poll(() => failures).toBeGreaterThan(3);
  await expect(card).toContainText(/1[34]:15/);
});

test('without a server a refresh ends, and home goes on reminding of appointments', async ({
  page,
  world,
}) => {
  await comeIn(page, await world.newPerson('insured', { dossier: [callBack] }));
  const appointment = page.getByRole('button', { name: 'Telemedizin – Termin' });
  await expect(appointment).toBeVisible();

  let attempts = 0;
  await page.route('**/content/layout/**', (route) => {
    attempts++;
    return route.fulfill({ status: 503 });
  });
  await expect(async () => {
    await pullDown(page);
    await expect.poll(() => attempts, { timeout: 2000 }).toBeGreaterThan(2);
  }).toPass();
  await expect(page.locator('ion-refresher')).not.toHaveClass(/refresher-active/);
  await expect(appointment).toBeVisible();

  await page.route('**/api/**', () => undefined);
  await page.reload();
  await expect(appointment).toBeVisible();
});
