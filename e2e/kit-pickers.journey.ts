import { type Page, expect, test } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { pretendPhone } from './phone.ts';

const open = async (page: Page, section: string) => {
  await page.goto('/debug/components');
  return page.locator(section);
};

test('a carousel goes where its dots, its buttons and the finger say', async ({ page }) => {
  const media = await open(page, 'vylo-debug-media');
  const shown = media.getByRole('status');
  const isCentred = (index: number) =>
    expect
      .poll(() =>
        media
          .locator(`[data-slide-index="${index}"]`)
          .evaluate((slide) => Math.round(slide.getBoundingClientRect().left)),
      )
      .toBe(20);

  await isCentred(0);
  await media.getByRole('group').press('ArrowRight');
  await isCentred(1);
  await media.getByRole('button', { name: '3 / 4' }).click();
  await isCentred(2);
  await expect(shown).toHaveText('slide 2');

  await media.getByRole('button', { name: 'previous' }).click({ clickCount: 2 });
  await isCentred(0);
  await expect(shown).toHaveText('slide 0');

  await media.locator('.strip').evaluate((strip) => strip.scrollBy({ left: 300 }));
  await isCentred(1);
  await expect(shown).toHaveText('slide 1');

  await media.getByRole('group').press('ArrowRight');
  await isCentred(2);
  await media.getByRole('button', { name: 'Card C' }).press('Enter');
  await media.getByRole('button', { name: 'next' }).click();
  await expect(media.getByRole('button', { name: 'Card D' })).toBeInViewport({ ratio: 1 });
  await expect(shown).toHaveText('slide 2');
});

test('a place is chosen with the keyboard alone', async ({ page }) => {
  test.slow();
  const pickers = await open(page, 'vylo-debug-pickers');
  const place = pickers.getByRole('button', { name: 'Ort oder Postleitzahl, ' });
  await place.press('Enter');
  await expect(page.getByRole('dialog', { name: 'Ort oder Postleitzahl' })).toBeVisible();
  const sheet = page.locator('ion-modal');
  await expect(sheet.getByPlaceholder('Suchen …')).toBeFocused();
  await page.keyboard.type('ber');
  await expect(sheet.getByRole('button', { name: 'Bern, 3000' })).toBeVisible();
  await checkAccessibility(page);
  await sheet.getByRole('button', { name: 'Bern, 3000' }).press('Enter');
  await expect(sheet).toBeHidden();
  await expect(place).toHaveAccessibleName('Ort oder Postleitzahl, Bern, 3000');

  const radius = pickers.getByRole('slider');
  await radius.press('ArrowRight');
  await expect(pickers.getByText('Umkreis: 15 km')).toBeVisible();
  await expect(pickers.locator('pre')).toContainText('"radius": 15000');

  await place.press('Tab');
  await page.keyboard.press('Enter');
  await expect(pickers.getByText('Umkreis: 15 km')).toBeHidden();
  await expect(pickers.getByRole('button', { name: 'Ort oder Postleitzahl, ' })).toBeFocused();
});

test('a long list is there as far as one scrolls', async ({ page }) => {
  test.slow();
  const pickers = await open(page, 'vylo-debug-pickers');
  await pickers.getByRole('button', { name: 'Länder, Schweiz; ' }).click();
  const sheet = page.locator('ion-modal');
  await checkAccessibility(page);
  const last = sheet.getByRole('checkbox', { name: 'Bulgarien' });
  await expect(async () => {
    await sheet.getByRole('checkbox').last().scrollIntoViewIfNeeded();
    await expect(last).toBeVisible({ timeout: 100 });
  }).toPass();
  await last.check();
  await sheet.getByRole('button', { name: 'Bestätigen' }).click();
  await expect(pickers.getByRole('button', { name: 'Entfernen: Bulgarien' })).toBeVisible();
});

test('the back button of the phone closes a list before it leaves the page', async ({ page }) => {
  await pretendPhone(page, 'android', '1.2.0');
  const pickers = await open(page, 'vylo-debug-pickers');
  await pickers.getByRole('button', { name: 'Versicherung, ' }).click();
  const sheet = page.locator('ion-modal');
  await expect(sheet).toBeVisible();
  await page.evaluate(() => document.dispatchEvent(new Event('backbutton')));
  await expect(sheet).toBeHidden();
  await expect(page).toHaveURL(/debug\/components/);
});

test('a map shows the places and tells which one was tapped', async ({ page }) => {
  const map = await open(page, 'vylo-debug-map');
  const pins = map.locator('.leaflet-marker-icon');
  await expect(pins).toHaveCount(4);
  await pins.first().click();
  await expect(map.getByRole('status')).toHaveText('Bern');
  await expect(map.locator('[src*=selected]')).toHaveCount(1);
  await map.getByRole('button', { name: 'more places' }).click();
  await expect(pins).toHaveCount(5);
  await expect(map.locator('[src*=selected]')).toHaveCount(1);
});

test('a page keeps its size while Android draws a map behind it', async ({ page }) => {
  await pretendPhone(page, 'android', '1.2.0');
  const fingers = await page.context().newCDPSession(page);
  const enlarge = async () => {
    await fingers.send('Emulation.setPageScaleFactor', { pageScaleFactor: 2 });
    return page.evaluate(() => visualViewport?.scale);
  };
  await page.goto('/debug');
  await page.getByText('Components', { exact: true }).click();
  await expect.poll(enlarge).toBe(2);
  await page.locator('vylo-debug-map').evaluate((map) => map.scrollIntoView());
  await expect.poll(enlarge).toBe(1);
  await page.evaluate(() => document.dispatchEvent(new Event('backbutton')));
  await expect.poll(enlarge).toBe(2);
});

test('on a phone that lies on its side, a finger scrolls a list back up and keeps it open', async ({
  page,
}) => {
  await page.setViewportSize({ width: 844, height: 390 });
  await page.goto('/debug/components/country-selector');
  await page.getByRole('button', { name: /^Countries/ }).click();
  const sheet = page.locator('ion-modal .ion-page');
  await expect(sheet.getByRole('searchbox')).toBeFocused();
  const finger = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...places: number[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: places.map((y) => ({ x: 420, y })) });
  await sheet.evaluate((page) => page.scrollTo(0, 400));
  await touch('touchStart', 40);
  for (const place of [80, 120, 160, 200]) await touch('touchMove', place);
  await expect.poll(() => sheet.evaluate((page) => page.scrollTop)).toBeLessThan(300);
  expect((await sheet.boundingBox())?.y).toBe(0);
  await touch('touchEnd');
});
