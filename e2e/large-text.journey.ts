import { expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { comeIn, test } from './world.ts';

const PAGES = [
  '/page/home',
  '/page/guide',
  '/page/doctors',
  '/page/dossier',
  '/sos',
  '/auth/profile/overview',
  '/auth/profile/settings',
  '/auth/profile/data/personal',
  '/symptomchecker/start',
  '/medical-condition',
  // With a table that is wider than the screen, and packs of a hundred.
  '/medifinder/1336630',
  // With nothing to press in its text.
  '/prevention/start',
];

/** Words that reach past the screen, or past a box that hides what does not fit. What scrolls sideways is meant to. */
function wordsOutOfSight(): string[] {
  const scrolls = (element: Element | null): boolean =>
    element !== null &&
    (/auto|scroll/.test(getComputedStyle(element).overflowX) || scrolls(element.parentElement));
  return [...document.querySelectorAll<HTMLElement>('ion-router-outlet *')]
    .filter((element) =>
      [...element.childNodes].some((node) => node.nodeType === 3 && node.textContent?.trim()),
    )
    .filter((element) => element.checkVisibility({ visibilityProperty: true }) && element.clientWidth !== 1)
    .filter((element) => !scrolls(element))
    .filter((element) => {
      const { right } = element.getBoundingClientRect();
      const isCut =
        getComputedStyle(element).overflowX !== 'visible' && element.scrollWidth > element.clientWidth + 1;
      return right > innerWidth + 1 || isCut;
    })
    .map((element) => element.textContent.trim());
}

/** Words of a table that go on in the next line: "100" must not read like 10. */
function tornWords(): string[] {
  const torn: string[] = [];
  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  for (let text = texts.nextNode(); text; text = texts.nextNode()) {
    if (!text.parentElement?.closest('td')) continue;
    for (const { 0: word, index } of (text.textContent ?? '').matchAll(/\S+/g)) {
      const range = document.createRange();
      range.setStart(text, index);
      range.setEnd(text, index + word.length);
      if (range.getClientRects().length > 1) torn.push(word);
    }
  }
  return torn;
}

for (const address of PAGES) {
  test(`letters of twice the size stay on a small screen, at ${address}`, async ({
    page,
    world,
  }, testInfo) => {
    await page.setViewportSize({ width: 360, height: 640 });
    await comeIn(page, await world.newPerson('insured'));
    await expect(page.getByRole('heading', { level: 1 })).toBeVisible();
    await page.goto(address);
    await page.addStyleTag({ content: 'html { font-size: 200% }' });
    await expect(page.locator('ion-content').last()).toBeVisible();
    await page.waitForLoadState('networkidle');
    await page.screenshot({ path: testInfo.outputPath('page.png') });
    expect.soft(await page.evaluate(wordsOutOfSight)).toEqual([]);
    expect.soft(await page.evaluate(tornWords)).toEqual([]);
    await checkAccessibility(page);
  });
}

test('a grey button leads to the tick that it waits for', async ({ page, world }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await comeIn(page, await world.newPerson('insured'));
  await expect(page.getByRole('heading', { level: 1 })).toBeVisible();
  await page.goto('/symptomchecker/start');
  await page.addStyleTag({ content: 'html { font-size: 200% }' });
  const consent = page.getByRole('checkbox');
  await expect(consent).not.toBeInViewport();
  // Playwright itself waits until a button can be used. Told not to, it also taps while the app is only starting.
  await expect(page.locator('ion-router-outlet').first()).toHaveCSS('pointer-events', 'auto');
  await page.getByRole('button', { name: 'Beschwerden abklären' }).click({ force: true });
  await expect(consent).toBeFocused();
  await expect(consent).toBeInViewport();
});

test('terms to accept leave the words of a page in sight', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await page.goto('/onboarding/hello');
  await page.addStyleTag({ content: 'html { font-size: 200% }' });
  await expect(page.getByRole('heading', { level: 1 })).toBeInViewport({ ratio: 1 });
  const terms = page.getByRole('button').last();
  await terms.scrollIntoViewIfNeeded();
  await expect(terms).toBeInViewport();
});

test('on a phone that lies on its side buttons leave the words in sight, and stay in sight themselves', async ({
  page,
}) => {
  await page.setViewportSize({ width: 568, height: 320 });
  await page.goto('/onboarding/hello');
  await expect(page.getByRole('link', { name: '144' })).toBeInViewport({ ratio: 1 });
  await page.goto('/app-tour');
  await expect(page.getByText('Weiter')).toBeInViewport({ ratio: 1 });
});

for (const [what, width, height, screenHeight] of [
  ['an upright phone', 360, 370, 640],
  ['a folding phone', 829, 356, 690],
] as const) {
  test(`the keyboard of ${what} moves no button`, async ({ browser }) => {
    const page = await browser.newPage({
      viewport: { width, height },
      screen: { width, height: screenHeight },
    });
    await page.goto('/onboarding/hello');
    await expect(page.getByRole('button').last()).toBeInViewport({ ratio: 1 });
  });
}

test('a search field stays whole while somebody types', async ({ page, world }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await comeIn(page, await world.newPerson('insured'));
  await expect(page.getByRole('heading', { level: 1 })).toBeVisible();
  await page.goto('/medifinder');
  await page.addStyleTag({ content: 'html { font-size: 200% }' });
  await page.getByRole('searchbox').fill('vit');
  await expect(page.locator('.collapsed-search-toolbar-active')).toBeAttached();
  // Until the title has moved.
  await page.waitForTimeout(500);
  await expect(page.getByRole('searchbox')).toBeInViewport({ ratio: 1 });
});
