import { type Locator, type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { comeIn, test } from './world.ts';

const entries = (page: Page) => page.locator('vylo-dossier-entry');
const entry = (page: Page, name: string) => entries(page).filter({ hasText: name });
const modal = (page: Page) => page.locator('ion-modal').last();

async function openDossier(page: Page): Promise<void> {
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.getByRole('tab', { name: /Dossier/ }).click();
  await expect(page.getByRole('heading', { level: 1, name: 'Dossier' })).toBeVisible();
}

async function chooseFromMenu(item: Locator, choice: string): Promise<void> {
  await item.getByRole('button', { name: /^Menü/ }).click();
  const menu = item.page().locator('ion-popover');
  await menu.getByRole('button', { name: choice }).click();
  await expect(menu).toHaveCount(0);
  await expect(item.page()).toHaveTitle(/^Dossier/);
}

test('entries are found by search and filter, carry labels, and are deleted only when the user says so', async ({
  page,
  world,
}) => {
  await comeIn(page, await world.newPerson());
  await openDossier(page);
  await expect(entry(page, 'In Bearbeitung')).toBeVisible();
  await checkAccessibility(page);
  // Paper takes all of it, not the first screen.
  await page.emulateMedia({ media: 'print' });
  const height = () => page.evaluate(() => document.documentElement.scrollHeight);
  await expect.poll(height).toBeGreaterThan(page.viewportSize()?.height ?? 0);
  // Else sheets end in the middle of a line, and a long dossier keeps the browser busy for half a minute.
  await expect(page.locator('ion-tabs')).toHaveCSS('container-type', 'normal');
  await expect(page.locator('vylo-root')).toHaveCSS('display', 'block');
  await expect(page.locator('vylo-dossier-item-card').first()).toHaveCSS('box-shadow', 'none');
  await page.emulateMedia({ media: 'screen' });

  const search = page.getByRole('searchbox');
  await search.click();
  await search.pressSequentially('mri');
  await expect(entries(page)).toHaveCount(1);
  await expect(page.getByRole('button', { name: 'Dokument hinzufügen' })).toHaveCount(0);
  const phone = page.viewportSize();
  await page.setViewportSize({ width: 1280, height: 800 });
  await page.getByRole('button', { name: 'Schliessen' }).click();
  await expect(search).toHaveValue('');
  if (phone) await page.setViewportSize(phone);

  await page.getByRole('button', { name: 'Filter' }).click();
  await modal(page).getByText('Ratgeber').click();
  await modal(page).getByRole('button', { name: 'Familie' }).click();
  await checkAccessibility(page);
  await modal(page).getByRole('button', { name: 'Anzeigen (1)' }).click();
  await expect(entries(page)).toHaveCount(1);
  const fever = entry(page, 'Fieber');

  // A label that is made on the way belongs to the entry at once.
  await chooseFromMenu(fever, 'Labels');
  await page.getByRole('button', { name: 'Labels verwalten' }).click();
  const names = page.locator('vylo-manage-personal-labels input');
  const makeLabel = async (name: string): Promise<void> => {
    await page.getByRole('button', { name: 'Neues Label' }).click();
    await expect(names.last()).toBeFocused();
    await page.keyboard.type(name);
  };
  await makeLabel('Nicht gewollt');
  await page.getByRole('button', { name: 'Löschen: ' }).last().click();
  await makeLabel('Mias Arzt');
  await names.first().fill('Kinder');
  await checkAccessibility(page);
  await modal(page).getByRole('button', { name: 'Schliessen' }).last().click();
  await expect(page.locator('vylo-manage-personal-labels')).toHaveCount(0);
  await expect(modal(page).getByRole('button', { name: 'Mias Arzt' })).toHaveAttribute(
    'aria-pressed',
    'true',
  );
  await expect(modal(page).getByRole('button', { name: 'Nicht gewollt' })).toHaveCount(0);
  await checkAccessibility(page);
  await modal(page).getByRole('button', { name: 'Speichern' }).click();
  await expect(fever.getByText('Mias Arzt', { exact: true })).toBeVisible();
  await expect(fever.getByText('Kinder', { exact: true })).toBeVisible();

  await chooseFromMenu(fever, 'Information');
  await expect(modal(page).getByText('Mia', { exact: true })).toBeVisible();
  await checkAccessibility(page);
  await modal(page).getByRole('button', { name: 'Schliessen' }).click();
  await chooseFromMenu(fever, 'Löschen');
  await modal(page).getByRole('button', { name: 'Abbrechen' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await chooseFromMenu(fever, 'Löschen');
  await modal(page).getByRole('button', { name: 'Löschen' }).click();
  await expect(fever).toHaveCount(0);
  await page.reload();
  await expect(entries(page).first()).toBeVisible();
  await search.fill('Fieber');
  await expect(page.getByRole('heading', { name: 'Keine Treffer' })).toBeVisible();
});

test('without a connection the dossier says so, and never that it is empty', async ({ page, world }) => {
  const person = await world.newPerson();
  await world.fail(person, { method: 'GET', path: 'content/dossier' });
  await comeIn(page, person);
  await openDossier(page);
  await expect(page.getByText('Nicht alle Einträge konnten geladen werden.')).toBeVisible();
  await expect(page.locator('vylo-dossier vylo-no-content')).toHaveCount(0);
});

test('a link into the dossier asks who has logged out to log in, and does not look empty', async ({
  page,
  world,
}) => {
  await comeIn(page, await world.newPerson());
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/auth/profile/overview');
  await page.getByRole('button', { name: 'Abmelden' }).click();
  await expect(page).toHaveURL(/\/auth\/login$/);
  await page.goto('/page/dossier');
  await expect(page.getByRole('button', { name: 'Anmelden' })).toBeVisible();
});

test('a link opens the dossier with a filter, which the user can take away for good', async ({
  page,
  world,
}) => {
  await comeIn(page, await world.newPerson());
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/page/dossier?filter=appointments');
  const appointments = page.getByRole('button', { name: 'Termine', exact: true });
  await expect(appointments).toHaveAttribute('aria-pressed', 'true');
  await expect(page).toHaveURL(/\/page\/dossier$/);
  await page.getByRole('button', { name: 'Alle', exact: true }).click();
  await page.getByRole('tab', { name: 'Start' }).click();
  await page.getByRole('tab', { name: /Dossier/ }).click();
  await expect(appointments).toHaveAttribute('aria-pressed', 'false');
});

test('a guest reads what the dossier is for, and needs an account for more', async ({ page }) => {
  await page.goto('/?trackingGroup=80');
  await page.getByRole('button', { name: 'Zuerst umsehen' }).click();
  await page.getByRole('button', { name: 'Nubra' }).click();
  await page.locator('ion-header').getByRole('button', { name: 'Überspringen' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await openDossier(page);
  await page.getByRole('button', { name: 'Über das Dossier', exact: false }).first().click();
  await expect(page).toHaveURL(/\/dossier\/education-detail$/);
  await page.getByRole('button', { name: 'Was kann ich hinzufügen?' }).click();
  await expect(page.getByText('Arztberichte und Laborwerte')).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Dokument hinzufügen' }).click();
  await expect(page.locator('ion-modal')).toContainText('Konto');
});

test('the second of two quick taps in a menu opens nothing below it and answers no question', async ({
  page,
  world,
}) => {
  await comeIn(page, await world.newPerson());
  await openDossier(page);
  // Prescriptions come from there, too, and may stand above it.
  const menu = entry(page, '10:30 - 11:00').getByRole('button', { name: /^Menü/ });
  const cancel = page.locator('ion-popover').getByRole('button', { name: 'Termin absagen' });
  const phone = await page.context().newCDPSession(page);
  for (const [reducedMotion, height, slowness] of [
    ['no-preference', 844, 1],
    ['reduce', 844, 1],
    // The second tap lies beside the question, and must not send it away.
    ['reduce', 1400, 1],
    // The question is there for a while before it shows.
    ['reduce', 844, 8],
  ] as const) {
    await page.emulateMedia({ reducedMotion });
    await page.setViewportSize({ width: 390, height });
    for (const pause of [100, 330]) {
      await menu.click();
      await expect(cancel).toBeVisible();
      await phone.send('Emulation.setCPUThrottlingRate', { rate: slowness });
      await cancel.evaluate(tapTwice, pause);
      await phone.send('Emulation.setCPUThrottlingRate', { rate: 1 });
      await expect(modal(page).getByRole('button', { name: 'Ja, absagen' })).toBeVisible();
      await modal(page).getByRole('button', { name: 'Nein, behalten' }).click();
      await expect(modal(page)).toHaveCount(0);
      await expect(page).toHaveURL(/\/page\/dossier$/);
    }
  }
});

/** Runs inside the page: from outside, a busy machine would bring the second tap late. */
async function tapTwice(element: Element, pause: number): Promise<void> {
  const { left, top } = element.getBoundingClientRect();
  const tap = () => {
    const met = document.elementFromPoint(left + 20, top + 20);
    const inner = met?.shadowRoot?.elementFromPoint(left + 20, top + 20) ?? met;
    inner?.dispatchEvent(new MouseEvent('click', { bubbles: true, composed: true }));
  };
  const start = performance.now();
  tap();
  await new Promise((resolve) => setTimeout(resolve, pause));
  // Who taps much later has seen what came.
  if (performance.now() - start < 600) tap();
}

test('who leaves a menu is at its button again, also where a tap gives it no focus', async ({
  page,
  world,
}) => {
  // As Safari does.
  await page.addInitScript(() => addEventListener('mousedown', (event) => event.preventDefault(), true));
  await comeIn(page, await world.newPerson());
  await openDossier(page);
  // Prescriptions come from there, too, and may stand above it.
  const menu = entry(page, '10:30 - 11:00').getByRole('button', { name: /^Menü/ });
  await menu.click();
  await expect(page.locator('ion-popover')).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(menu).toBeFocused();
});
