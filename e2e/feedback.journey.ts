import { type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { logIn, openLoginPage, styleAtFirst, test } from './world.ts';

const rating = (page: Page) => page.getByText(/^Wie zufrieden sind Sie/);

test('somebody says how good a service was, but not while they need help', async ({ page, world }) => {
  await page.goto('/auth/login');
  await logIn(await openLoginPage(page), await world.newPerson('insured'));
  await expect(page).toHaveURL(/\/page\/home$/);

  await page.goto('/medical-condition/detail/grippe');
  await page.getByRole('heading', { level: 1 }).waitFor();
  // At once, however busy the machine is: the question comes after a second.
  await page.evaluate(() => {
    const search = new MutationObserver(() => {
      const numbers = document.querySelector<HTMLElement>('vylo-home vylo-sos-button a');
      if (!numbers) return;
      search.disconnect();
      numbers.click();
    });
    search.observe(document.body, { childList: true, subtree: true });
  });
  await page.getByRole('button', { name: 'Schliessen' }).click();
  await expect(page).toHaveURL(/\/sos$/);
  await page.waitForTimeout(2000);
  await expect(rating(page)).toHaveCount(0);

  // Nor does it take a tap that was meant for what it rises over.
  const pointerEvents = styleAtFirst(
    page,
    'ion-modal:not(.overlay-hidden) vylo-star-rating',
    'pointerEvents',
  );
  await page.getByRole('button', { name: 'Schliessen' }).click();
  await expect(rating(page)).toHaveText(/Krankheit/);
  expect(await pointerEvents).toBe('none');
  await page.getByRole('button', { name: '4 von 5 Sternen' }).click();
  await page.getByLabel('Weshalb 4 von 5 Sternen?').fill('Schnell gefunden');
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Senden' }).click();
  await expect(rating(page)).toHaveCount(0);
});

test('somebody who gave up a call-back is asked why, until they want no more of it', async ({
  page,
  world,
}) => {
  const question = page.getByText('Warum haben Sie die Buchung abgebrochen?');
  const giveUp = async () => {
    await page.goto('/telemedicine/main');
    await page.getByRole('button', { name: 'Schliessen' }).click();
    await page.getByRole('button', { name: 'Beenden' }).click();
    await expect(page).toHaveURL(/\/page\/home$/);
  };
  await page.goto('/auth/login');
  await logIn(await openLoginPage(page), await world.newPerson('insured'));
  await expect(page).toHaveURL(/\/page\/home$/);

  await giveUp();
  await expect(question).toBeVisible();
  await checkAccessibility(page);
  const isKept = page.waitForResponse(/\/personalisation$/);
  await page.getByRole('button', { name: 'Nicht mehr fragen' }).click();
  await expect(question).toHaveCount(0);
  await isKept;
  await giveUp();
  await page.waitForTimeout(2000);
  await expect(question).toHaveCount(0);
});
