import { expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { comeIn, test } from './world.ts';

test('somebody says what they think of the app', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('insured'));
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/customer-satisfaction-survey');
  const forward = page.getByRole('button', { name: 'Weiter' });
  const back = page.getByRole('button', { name: 'Zurück' });

  const reason = page.getByLabel('Warum geben Sie diese Bewertung?');
  await expect(forward).toBeDisabled();
  await expect(back).toBeHidden();
  // Who holds Enter until it repeats is led to the question, and has not answered it.
  await forward.focus();
  for (const key of ['Enter', 'Enter']) await page.keyboard.down(key);
  await page.keyboard.up('Enter');
  const lowest = page.getByRole('button', { name: '0', exact: true });
  await expect(lowest).toBeFocused();
  await expect(lowest).toHaveAttribute('aria-pressed', 'false');
  await page.getByRole('button', { name: '10', exact: true }).click();
  await reason.fill('x'.repeat(501));
  await expect(forward).toBeDisabled();
  await reason.fill('Alles an einem Ort');
  await checkAccessibility(page);
  // The second of two quick taps meets a grey button, and hasn't asked what that one waits for.
  await forward.dblclick();
  const feeling = page.getByLabel('Sehr enttäuschend');
  await expect(feeling).toBeVisible();
  await expect(feeling).not.toBeFocused();

  await feeling.check();
  await expect(forward).toBeDisabled();
  await page.getByLabel('Für wen ist Vylo').fill('Familien');
  await checkAccessibility(page);
  await back.click();
  await expect(page.getByRole('button', { name: '10', exact: true })).toHaveAttribute('aria-pressed', 'true');
  await expect(reason).toHaveValue('Alles an einem Ort');
  // No step is skipped by a double tap, which a busy machine would draw out. The "Weiter" before it is no part of it.
  await page.waitForTimeout(500);
  await forward.evaluate((button: HTMLElement) => [1, 2].forEach(() => button.click()));
  await expect(page.getByLabel('Für wen ist Vylo')).toHaveValue('Familien');
  await forward.click({ delay: 500 });

  await page.getByLabel('Wie können wir').fill('x'.repeat(501));
  await expect(forward).toBeDisabled();
  await page.getByRole('button', { name: 'Überspringen' }).click({ delay: 500 });
  await expect(page.getByRole('heading', { name: 'Vielen Dank!' })).toBeVisible();
  await checkAccessibility(page);

  // Nobody comes back to a form that is done.
  await expect(page.locator('vylo-customer-satisfaction-1')).toHaveCount(0);
  await page.getByRole('button', { name: 'Schliessen' }).last().click();
  await expect(page).toHaveURL(/\/page\/home$/);
});
