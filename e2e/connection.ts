import { type Page, expect } from '@playwright/test';

/** The addresses that a page can't reach at the moment. */
const outOfReach = new WeakMap<Page, Set<string>>();

/** Requests to such an address fail until the page tries again. */
export async function cut(page: Page, address: string): Promise<void> {
  const addresses = outOfReach.get(page) ?? new Set();
  outOfReach.set(page, addresses.add(address));
  await page.route(address, (route) => (addresses.has(address) ? route.abort() : route.fallback()));
}

/** The routes stay: what is being fetched ahead while they go would never come. */
export function mend(page: Page): void {
  outOfReach.get(page)?.clear();
}

/** The page says that it lacks something, and gets it once the connection is back. */
export async function tryAgain(page: Page): Promise<void> {
  await expect(
    page.getByText('Die Daten konnten nicht geladen werden.').filter({ visible: true }),
  ).toBeVisible();
  mend(page);
  await page.getByRole('button', { name: 'Erneut versuchen' }).click();
}
