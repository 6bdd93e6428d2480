import { expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { logInAt, pretendPhone } from './phone.ts';
import { test } from './world.ts';

test('on a phone the login page opens in a window of its own and leads back by a link', async ({
  page,
  context,
  world,
}) => {
  const phone = await pretendPhone(page, 'ios', '1.2.0');
  await page.goto('/auth/login');
  const logInButton = page.getByRole('button', { name: 'Anmelden' });

  await logInButton.click();
  await phone.openedPage();
  // It opens above the app, which takes a second tap right after the first for a part of it.
  await expect(page.locator('ion-modal')).toBeVisible();
  await phone.tellApp('browserFinished');
  await expect(page.locator('ion-modal')).toHaveCount(0);

  await logInButton.click();
  const link = await logInAt(context, await phone.openedPage(), await world.newPerson());
  expect(link).toMatch(/^ch\.vylo\.app:\/\/login\.vylo\.example\/auth\/login\?code=/);
  await phone.tellApp('browserFinished');
  await phone.tellApp('appUrlOpen', { url: link });
  await expect(page).toHaveURL(/\/page\/home$/);
  await expect(page.locator('ion-loading')).toHaveCount(0);
});

test('a login survives that the phone ends the app meanwhile', async ({ page, context, world }) => {
  const phone = await pretendPhone(page, 'android', '1.2.0');
  await page.goto('/auth/login');
  const logInButton = page.getByRole('button', { name: 'Anmelden' });
  await logInButton.click();
  await phone.openedPage();
  // Back by the app's icon, which closes the login page.
  await phone.tellApp('resume');
  await expect(page.locator('ion-modal')).toHaveCount(0);

  await logInButton.click();
  const link = await logInAt(context, await phone.openedPage(), await world.newPerson());
  await phone.restartApp(link);
  await expect(page).toHaveURL(/\/page\/home$/);
});

test('finger or face keeps the session; without them a restart ends it', async ({ page, context, world }) => {
  const phone = await pretendPhone(page, 'ios', '1.2.0');
  const person = await world.newPerson();
  await page.goto('/auth/login');
  await phone.holdFinger('user');
  await phone.tellApp('resume');
  await page.getByRole('button', { name: 'Anmelden' }).click();
  await phone.tellApp('appUrlOpen', {
    url: await logInAt(context, await phone.openedPage(), person),
  });
  await expect(page.getByRole('heading', { name: 'Schneller anmelden' })).toBeVisible();
  await checkAccessibility(page);
  const enable = page.getByRole('button', { name: 'Touch ID einschalten' });
  await phone.holdFinger('stranger');
  await enable.click();
  await expect(page.getByText('Ihr Telefon hat Sie nicht erkannt.')).toBeVisible();
  await phone.holdFinger('nobody');
  await enable.click();
  await expect(enable).toHaveCount(0);
  await page.getByRole('button', { name: 'Zu den Einstellungen' }).click();
  expect(await phone.openedPage()).toBe('app');
  await phone.holdFinger('user');
  await phone.tellApp('pause');
  await phone.tellApp('resume');
  await enable.click();
  await expect(page).toHaveURL(/\/page\/home$/);

  await phone.restartApp();
  await expect(page).toHaveURL(/\/page\/home$/);
  const heading = page.getByRole('heading', { level: 1, name: 'Guten' });
  await expect(heading).toBeVisible();
  await page.reload();
  await expect(heading).toBeVisible();
  await page.goto('/telemedicine/start');
  await expect(page.getByRole('button', { name: 'Rückruf buchen' })).toBeVisible();

  await phone.holdFinger('stranger');
  await phone.restartApp();
  await expect(page.getByRole('heading', { name: 'Vylo entsperren' })).toBeVisible();
  // While it is said that the finger doesn't match, too.
  await page.getByRole('link', { name: '144', exact: true }).click({ trial: true, timeout: 5000 });
  // On a tablet it fills only the middle.
  await expect(page.locator('#lock_screen')).toHaveCSS('background-color', 'rgb(255, 255, 255)');
  await expect(page.getByRole('button', { name: 'Touch ID erneut versuchen' })).toBeEnabled();
  await checkAccessibility(page);
  // Round and round, though no page lies behind yet.
  const again = page.getByRole('button', { name: 'Touch ID erneut versuchen' });
  for (const round of [1, 2]) {
    await expect(async () => {
      await page.keyboard.press('Tab');
      await expect(again, `round ${round}`).toBeFocused({ timeout: 100 });
    }).toPass();
  }
  await phone.holdFinger('nobody');
  await again.click();
  await expect(page.getByText('oder prüfen Sie die Einstellungen')).toBeVisible();
  await expect(again).toHaveCount(0);
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Zu den Einstellungen' }).click();
  expect(await phone.openedPage()).toBe('app');
  await page.getByRole('button', { name: 'Zur Anmeldung' }).click();
  await expect(page).toHaveURL(/\/auth\/login$/);
  await expect(page.getByText('Sie sind abgemeldet')).toBeVisible();
});

test('a link opens after the login when the user would rather log in than unlock', async ({
  page,
  context,
  world,
}) => {
  const phone = await pretendPhone(page, 'ios', '1.2.0');
  const person = await world.newPerson();
  await page.goto('/auth/login');
  await phone.holdFinger('user');
  await phone.tellApp('resume');
  const comeIn = async () => {
    await page.getByRole('button', { name: 'Anmelden' }).click();
    const url = await logInAt(context, await phone.openedPage(), person);
    await phone.tellApp('appUrlOpen', { url });
    await page.getByRole('button', { name: 'Touch ID einschalten' }).click();
  };
  await comeIn();
  await expect(page).toHaveURL(/\/page\/home$/);

  await phone.holdFinger('stranger');
  await phone.restartApp('https://app.vylo.example/auth/profile/legal');
  await page.getByRole('button', { name: 'Zur Anmeldung' }).click();
  await expect(page.getByRole('button', { name: 'Anmelden' })).toBeVisible();
  await expect(page).toHaveURL(/\/auth\/login$/);
  await phone.holdFinger('user');
  await comeIn();
  await expect(page).toHaveURL(/\/auth\/profile\/legal/);
});
