import { type Page, expect } from '@playwright/test';
import axe from 'axe-core';

/** What a machine can find of barriers on the screen that shows now. What others show in a frame is left to them. */
export async function checkAccessibility(page: Page): Promise<void> {
  // It stays until the page is loaded anew: to bring it takes longer than to look.
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(axe.source);
  const found = await page.evaluate(async () => {
    // Where less motion is wanted, a button's new colour reaches its words some frames later.
    for (let still = 0; still < 4; still++) {
      await new Promise(requestAnimationFrame);
      if (document.getAnimations().some((one) => one instanceof CSSTransition)) still = 0;
    }
    const { violations } = await axe.run({
      runOnly: ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa'],
      resultTypes: ['violations'],
      iframes: false,
    });
    return violations.map(({ id, nodes }) => `${id}: ${nodes.map((node) => node.html).join(' | ')}`);
  });
  expect(found).toEqual([]);
}
