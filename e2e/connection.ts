import { type Page, expect } from '@playwright/test';

/** Requests to such an address fail until the page tries again. */
export const cut = (page: Page, address: string) => page.route(address, (route) => route.abort());

/** The page says that it lacks something, and gets it once the connection is back. */
export async function tryAgain(page: Page): Promise<void> {
  await expect(page.getByText('Die Daten konnten nicht geladen werden.')).toBeVisible();
  await page.unrouteAll();
  await page.getByRole('button', { name: 'Erneut versuchen' }).click();
}
