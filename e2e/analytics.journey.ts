import { type Request, expect, test } from '@playwright/test';

const toCollector = (request: Request) => request.url().endsWith('/tp2') && request.method() === 'POST';
const labelsOf = (request: Request) => request.postData()?.match(/(?<=\\"label\\":\\")[^\\]+/g);

test('only the steps of a user who agreed are counted', async ({ page }) => {
  const sent: Request[] = [];
  page.on('request', (request) => toCollector(request) && sent.push(request));
  await page.goto('/');
  await expect(page.getByRole('heading', { level: 1 })).toBeVisible();

  await page.evaluate(() => localStorage.setItem('CapacitorStorage.tracking-opt-in', 'true'));
  const arrived = page.waitForResponse((response) => toCollector(response.request()));
  await page.reload();
  expect((await arrived).ok()).toBe(true);
  expect(sent.flatMap(labelsOf)).toEqual(['onboarding hello']);
});
