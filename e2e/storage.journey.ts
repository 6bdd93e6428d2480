import { expect, test } from '@playwright/test';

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
