import { type Page, expect, test } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { pretendPhone } from './phone.ts';

const text = (value: string) => ({
  nodeType: 'document',
  data: {},
  content: [{ nodeType: 'paragraph', data: {}, content: [{ nodeType: 'text', value, marks: [], data: {} }] }],
});

const fine = {
  disabled: false,
  disabledMessage: text('Wir sind gleich zurück.'),
  minVersion: '1.0.0',
  minVersionMessage: text('Diese Version wird nicht mehr unterstützt.'),
  infoVersion: '1.0.0',
  infoVersionMessage: text('Die neue Version ist schneller.'),
};

/** What editors say of the app. Gives a way to change it. */
async function declareStatus(page: Page, first: Partial<typeof fine>) {
  let fields = { ...fine, ...first };
  await page.route(/\/content\/.*content_type=appStatus/, (route) =>
    route.fulfill({ json: { items: [{ sys: { id: 'app-status', type: 'Entry' }, fields }] } }),
  );
  return (changes: Partial<typeof fine>) => (fields = { ...fine, ...changes });
}

test('a version that is too old leads to the store and nowhere else', async ({ page, context }) => {
  await pretendPhone(page, 'ios', '1.2.0');
  await declareStatus(page, { minVersion: '1.3.0', disabled: true });
  await context.route('https://apps.apple.com/**', (route) => route.fulfill({ body: 'Store' }));
  await page.goto('/');

  const message = page.locator('ion-modal');
  await expect(message.getByRole('heading')).toHaveText('Bitte aktualisieren Sie die App');
  await expect(message).toContainText('nicht mehr unterstützt');
  await expect(message.getByRole('link', { name: '144' })).toBeInViewport();
  await checkAccessibility(page);
  await page.keyboard.press('Escape');
  const store = context.waitForEvent('page');
  await message.getByRole('button').click();
  expect((await store).url()).toContain('apps.apple.com');
  await expect(page.locator('ion-modal')).toHaveCount(1);
});

test('a disabled app comes back by itself', async ({ page }) => {
  const phone = await pretendPhone(page, 'android', '1.2.0');
  const declare = await declareStatus(page, { disabled: true });
  await page.goto('/');
  await expect(page.locator('ion-modal')).toContainText('Wir sind gleich zurück.');
  await expect(page.getByRole('link', { name: '144' })).toBeInViewport();
  await checkAccessibility(page);

  await phone.tellApp('pause');
  await phone.tellApp('resume');
  declare({});
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(page.getByRole('heading', { level: 1 })).toBeVisible();
});

test('an update that can wait is offered once', async ({ page }) => {
  await pretendPhone(page, 'ios', '1.2.0');
  await declareStatus(page, { infoVersion: '1.3' });
  await page.goto('/');
  await expect(page.locator('ion-modal')).toContainText('schneller');
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Schliessen' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);

  await page.reload();
  await expect(page.getByRole('heading', { level: 1 })).toBeVisible();
  await expect(page.locator('ion-modal')).toHaveCount(0);
});
