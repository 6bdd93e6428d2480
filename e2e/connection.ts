import { type Page, type Route, expect } from '@playwright/test';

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

/** What becomes of the next request to an address. Here, too, the route stays. */
export async function once(
  page: Page,
  address: string,
  happen: (route: Route) => Promise<unknown>,
): Promise<void> {
  let isOver = false;
  await page.route(address, (route) => {
    if (isOver) return route.fallback();
    isOver = true;
    return happen(route);
  });
}

/** The server has done what it was asked for. */
export async function loseAnswer(route: Route): Promise<void> {
  await route.fetch();
  await route.abort();
}

/** The page says that it lacks something, and gets it once the connection is back. */
export async function tryAgain(page: Page): Promise<void> {
  await expect(
    page.getByText('Die Daten konnten nicht geladen werden.').filter({ visible: true }),
  ).toBeVisible();
  mend(page);
  await page.getByRole('button', { name: 'Erneut versuchen' }).click();
}
