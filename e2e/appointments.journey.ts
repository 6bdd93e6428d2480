import { expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { comeIn, shown, test } from './world.ts';

test('an appointment in the dossier is cancelled on its page, and stays cancelled on the way back', async ({
  page,
  world,
}) => {
  await comeIn(page, await world.newPerson());
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.getByRole('tab', { name: /Dossier/ }).click();
  const entry = page
    .locator('vylo-dossier-entry')
    .filter({ hasText: 'Grippeimpfung' })
    .filter({ hasText: '10:15' });
  await entry.locator('button').first().click();
  await expect(page.getByText('Marktgasse 3, 3011 Bern')).toBeVisible();
  await checkAccessibility(page);

  await page.getByRole('button', { name: 'Termin absagen' }).click();
  await page.getByRole('button', { name: 'Ja, absagen' }).click();
  await expect(page.getByText('Ihr Rezept bleibt bei dieser Apotheke.')).toBeVisible();
  await checkAccessibility(page);
  await page.goBack();
  await expect(page.getByText(/abgesagt, oder er gehört zu einem anderen Konto/)).toBeVisible();
  await page.getByRole('button', { name: 'Zum Dossier' }).click();
  await expect(page.locator('vylo-dossier-entry').first()).toBeVisible();
  await expect(entry).toHaveCount(0);
});

test('an appointment is moved, and shows its new time', async ({ page, world }) => {
  // Always on a Wednesday: at weekends nobody has time.
  const dateTime = `+${10 - new Date().getDay()}d 08:15`;
  const dossier = [{ type: 'GENERIC_APPOINTMENT' as const, id: 'generic-1', dateTime }];
  await comeIn(page, await world.newPerson('insured', { dossier }));
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/generic-appointment/detail/generic-1');
  const card = shown(page).locator('vylo-appointment-card-large');
  await expect(card).toContainText('08:15');
  const [day = ''] = /\d\d\.\d\d\.\d{4}/.exec((await card.textContent()) ?? '') ?? [];
  await shown(page).getByRole('button', { name: 'Termin verschieben' }).click();
  await expect(page).toHaveURL(/\/calendar-select$/);
  // Whoever wants another hour only stays on the day.
  await expect(shown(page).getByRole('heading', { name: day })).toBeVisible();
  await shown(page).getByRole('button', { name: '14:00' }).click();
  await shown(page).getByRole('button', { name: 'Weiter' }).click();
  await expect(card).toContainText('14:00');
  await expect(card).toContainText(`${day}, 08:15`);
  await checkAccessibility(page);
  await shown(page).getByRole('button', { name: 'Speichern' }).click();
  await expect(page.getByRole('heading', { name: 'Ihr Termin ist verschoben' })).toBeVisible();
  await expect(shown(page).getByText(day)).toBeVisible();
  await shown(page).getByRole('button', { name: 'Zu den Terminen' }).click();
  await expect(page).toHaveURL(/\/detail\/generic-1$/);
  await expect(card).toContainText('14:00');
});

test('no link can claim that an appointment is booked or cancelled', async ({ page, world }) => {
  await comeIn(page, await world.newPerson());
  await expect(page).toHaveURL(/\/page\/home$/);
  for (const address of [
    '/generic-appointment/cancel/generic-1?status=success',
    '/doctor/appointment/confirmation/accepted',
    '/doctor/appointment/detail/result?result=success',
    '/doctor/appointment-goschedule/confirmation/marco-bianchi/1?mode=delete&status=success',
    '/pharmacy-appointment/book-appointment/success/1?mode=delete',
  ]) {
    await page.goto(address);
    await expect(page, address).toHaveURL(/\/page\/dossier$/);
  }
});
