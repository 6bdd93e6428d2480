import { type Page, expect, test } from '@playwright/test';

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
