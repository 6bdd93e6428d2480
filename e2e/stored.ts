import type { Page } from '@playwright/test';

/** All that the app keeps in the browser, in clear, what it has sealed included. */
export async function everythingStored(page: Page): Promise<string> {
  const stored = await page.evaluate(async () => {
    const opening = indexedDB.open('vylo-secure');
    await new Promise((resolve) => (opening.onsuccess = resolve));
    const read = async (store: string, what: 'getAll' | 'getAllKeys') => {
      const reading = opening.result.transaction(store).objectStore(store)[what]();
      await new Promise((resolve) => (reading.onsuccess = resolve));
      return reading.result as unknown[];
    };
    const [key] = (await read('keys', 'getAll')) as [CryptoKey];
    const sealed = (await read('values', 'getAll')) as { iv: Uint8Array<ArrayBuffer>; data: ArrayBuffer }[];
    const values = await Promise.all(
      sealed.map(async ({ iv, data }) =>
        new TextDecoder().decode(await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key, data)),
      ),
    );
    return [await read('values', 'getAllKeys'), values, { ...localStorage }, { ...sessionStorage }];
  });
  return JSON.stringify([stored, await page.context().cookies()]);
}
