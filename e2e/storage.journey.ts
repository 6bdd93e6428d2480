import { expect } from '@playwright/test';
import { comeIn, test } from './world.ts';

test('what is personal lies sealed on the device, and the app still knows it after a restart', async ({
  page,
}) => {
  await page.goto('/');
  const greeting = page.getByRole('heading', { name: 'Ihre Gesundheit, gut begleitet.' });
  await expect(greeting).toBeVisible();

  const stored = await page.evaluate(async () => {
    const opening = indexedDB.open('vylo-secure');
    await new Promise((resolve) => (opening.onsuccess = resolve));
    const reading = opening.result.transaction('values').objectStore('values').get('user-data');
    await new Promise((resolve) => (reading.onsuccess = resolve));
    const { data } = reading.result as { data: ArrayBuffer };
    return { sealed: new TextDecoder().decode(data), plain: JSON.stringify(localStorage) };
  });
  expect(stored.sealed.length).toBeGreaterThan(0);
  expect(stored.sealed + stored.plain).not.toContain('trackingGroupId');

  // A new user would now be greeted in French; this one chose German before.
  await page.addInitScript(() => Object.defineProperty(navigator, 'language', { get: () => 'fr-CH' }));
  await page.reload();
  await expect(greeting).toBeVisible();
});

test('who comes back goes on, also when the browser has closed its storage meanwhile', async ({
  page,
  context,
  world,
}) => {
  // Each request needs new tokens, and has to keep them.
  await context.route('**/oauth/token', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: { ...((await response.json()) as object), expires_in: 1 } });
  });
  await page.addInitScript(() => {
    const { transaction } = IDBDatabase.prototype;
    IDBDatabase.prototype.transaction = function (...asked) {
      top?.addEventListener('storage-lost', () => this.close());
      return transaction.apply(this, asked);
    };
    // Safari's never comes back in the same page, only in a new frame.
    if (window === top) Object.defineProperty(window, 'indexedDB', { value: undefined });
  });
  await comeIn(page, await world.newPerson());
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.waitForLoadState('networkidle');
  await page.evaluate(() => window.dispatchEvent(new Event('storage-lost')));
  await page.getByRole('tab', { name: 'Dossier' }).click();
  const report = page.getByText('Bericht zu Ihrem Telefongespräch').first();
  await expect(report).toBeVisible();
  await page.reload();
  await expect(report).toBeVisible();
  await context.unrouteAll({ behavior: 'ignoreErrors' });
});

test('who has no room left on the device can log in all the same', async ({
  page,
  context,
  baseURL,
  world,
}) => {
  const browser = await context.newCDPSession(page);
  await browser.send('Storage.overrideQuotaForOrigin', {
    origin: new URL(baseURL ?? '').origin,
    quotaSize: 1,
  });
  await comeIn(page, await world.newPerson());
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.getByRole('tab', { name: 'Dossier' }).click();
  await expect(page.getByText('Bericht zu Ihrem Telefongespräch').first()).toBeVisible();
  await expect(page.getByText('Nicht alle Einträge')).toBeHidden();
});
