import { type Route, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { everythingStored } from './stored.ts';
import { comeIn, logIn, openLoginPage, test } from './world.ts';

test('after a lost session nobody else sees whose it was', async ({ page, world }) => {
  const visit = { type: 'GENERIC_APPOINTMENT' as const, id: 'visit', dateTime: '+1d 10:30' };
  const anna = await world.newPerson('insured', {
    profile: { firstName: 'Annabarbara' },
    dossier: [{ ...visit, name: 'Praxis für Annabarbara' }],
  });
  await comeIn(page, anna);
  await expect(page).toHaveURL(/\/page\/home$/);
  // Loading a page anew would empty the app's memory.
  await page.getByRole('tab', { name: 'Dossier' }).click();
  await expect(page.getByRole('main').getByText('Praxis für Annabarbara')).toBeVisible();
  await page.getByRole('link', { name: 'Profil' }).click();
  await page.getByRole('button', { name: 'Persönliche Angaben' }).click();
  await page.getByRole('button', { name: 'Bearbeiten' }).last().click();
  await page.getByLabel('Nachname').fill('Meier-Huber');
  // Or something that still loads notices first.
  await page.waitForLoadState('networkidle');
  await world.endSessions(anna);
  await page.getByRole('button', { name: 'Speichern' }).click();
  await expect(page.getByText('Ihre Anmeldung ist abgelaufen')).toBeVisible();
  await checkAccessibility(page);
  await page.goBack();
  await expect(page).toHaveURL(/\/auth\/login$/);

  const seen: string[] = [];
  await page.exposeFunction('see', (text: string) => seen.push(text));
  await page.evaluate(() => {
    const tell = () => void (window as unknown as { see(text: string): void }).see(document.body.innerText);
    new MutationObserver(tell).observe(document.body, {
      subtree: true,
      childList: true,
      characterData: true,
    });
  });
  const reto = await world.newPerson('other-insurer');
  // Nothing of his own takes the place of what the app might still hold.
  await world.fail(reto, { path: 'content/dossier', status: 500 });
  await logIn(await openLoginPage(page), reto);
  await expect(page).toHaveURL(/\/page\/home$/);
  await expect(page.getByRole('heading', { name: 'Guten Tag Reto' })).toBeVisible();
  await page.getByRole('tab', { name: 'Dossier' }).click();
  await expect(page.getByText('Nicht alle Einträge konnten geladen werden.')).toBeVisible();
  expect(seen.join('\n')).not.toContain('Annabarbara');
  expect(await everythingStored(page)).not.toContain('Annabarbara');
  await expect(page.getByText('Annabarbara')).toHaveCount(0);

  await expect(page.locator('ion-loading')).toHaveCount(0);
  await page.goBack();
  await expect(page).toHaveURL(/\/page\/home$/);
});

test('a session that the browser says has ended stays so when the page is loaded again, and ends in all tabs', async ({
  page,
  context,
  world,
}) => {
  const person = await world.newPerson('insured', { profile: { firstName: 'Annabarbara' } });
  await comeIn(page, person);
  await expect(page).toHaveURL(/\/page\/home$/);
  const forgotten = await context.newPage();
  await forgotten.goto('/auth/profile/overview');
  await expect(forgotten.getByRole('heading', { name: 'Annabarbara' })).toBeVisible();
  await forgotten.waitForLoadState('networkidle');
  await page.waitForLoadState('networkidle');
  await world.fail(person, { path: 'api/profile/profiles', status: 401, times: 1 });
  await page.goto('/auth/profile/overview');
  const notice = page.getByText('Ihre Anmeldung ist abgelaufen');
  await expect(notice).toBeVisible();
  await expect(forgotten.getByText('Ihre Anmeldung ist abgelaufen')).toBeVisible();
  expect(await everythingStored(page)).not.toMatch(/refresh_token|eyJ/);

  await page.goto('/page/home');
  await expect(page).toHaveURL(/\/auth\/login$/);
  await expect(notice).toBeVisible();
  await logIn(await openLoginPage(page), person);
  await expect(page.getByRole('heading', { name: 'Guten Tag Annabarbara' })).toBeVisible();
});

test('who logs out in one tab is logged out in all', async ({ page, context, world }) => {
  const anna = await world.newPerson('insured', { profile: { firstName: 'Annabarbara' } });
  await comeIn(page, anna);
  await expect(page).toHaveURL(/\/page\/home$/);
  const forgotten = await context.newPage();
  await forgotten.goto('/auth/profile/overview');
  await expect(forgotten.getByRole('heading', { name: 'Annabarbara' })).toBeVisible();

  await page.goto('/auth/profile/overview');
  await page.getByRole('button', { name: 'Abmelden' }).click();
  await expect(page).toHaveURL(/\/auth\/login$/);
  await expect(forgotten.getByRole('button', { name: 'Anmelden' })).toBeVisible();
  await expect(forgotten.getByText('Annabarbara')).toHaveCount(0);
  expect(await everythingStored(page)).not.toContain('Annabarbara');

  await logIn(await openLoginPage(page), await world.newPerson('other-insurer'));
  await expect(page).toHaveURL(/\/page\/home$/);
  await expect(forgotten).toHaveURL(/\/page\/home$/);
});

test('a page that the browser kept for the way back shows nobody after a logout', async ({
  page,
  context,
  world,
}) => {
  // It hears nothing meanwhile.
  await page.addInitScript(() => {
    window.BroadcastChannel = class extends EventTarget {
      postMessage = () => undefined;
    } as unknown as typeof BroadcastChannel;
  });
  await comeIn(page, await world.newPerson('insured', { profile: { firstName: 'Annabarbara' } }));
  await expect(page.getByRole('heading', { name: 'Guten Tag Annabarbara' })).toBeVisible();
  await expect(page.locator('ion-loading')).toHaveCount(0);
  const comeBack = () =>
    page.evaluate(() => window.dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true })));
  await comeBack();

  const other = await context.newPage();
  await other.goto('/auth/profile/overview');
  await other.getByRole('button', { name: 'Abmelden' }).click();
  await expect(other).toHaveURL(/\/auth\/login$/);
  await expect(page.getByRole('heading', { name: 'Guten Tag Annabarbara' })).toBeVisible();
  await comeBack();
  await expect(page).toHaveURL(/\/auth\/login$/);
});

test('a login can be given up beside its window', async ({ page }) => {
  await page.goto('/auth/login');
  const loginPage = await openLoginPage(page);
  await expect(page.getByText('Bitte melden Sie sich im anderen Fenster an.')).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Abbrechen' }).click();
  await expect.poll(() => loginPage.isClosed()).toBe(true);
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Anmelden' })).toBeVisible();
});

test('a login that was given up lets in nobody, also when its tokens come later', async ({ page, world }) => {
  const person = await world.newPerson();
  const held: Route[] = [];
  await page.route('**/oauth/token', (route) => void held.push(route));
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  await page.goto('/auth/login');
  await logIn(await openLoginPage(page), person);
  await expect.poll(() => held.length).toBe(1);
  const tokens = await held[0]?.fetch();
  await page.getByRole('button', { name: 'Abbrechen' }).click();
  // The notice is still closing.
  await held[0]?.fulfill({ response: tokens });
  await page.waitForTimeout(1500);
  await page.goto('/prescription/overview');
  await expect(page).toHaveURL(/\/auth\/profile\/overview$/);
});

test('who logs in in one tab needs no login in the other', async ({ page, context, world }) => {
  const forgotten = await context.newPage();
  await forgotten.goto('/auth/login');
  const leftOpen = await openLoginPage(forgotten);
  await comeIn(page, await world.newPerson());
  await expect(page).toHaveURL(/\/page\/home$/);
  await expect(forgotten).toHaveURL(/\/page\/home$/);
  await expect.poll(() => leftOpen.isClosed()).toBe(true);
});

test('tabs renew the tokens of one session in turn', async ({ page, context, world }) => {
  // Each request needs new ones, and old ones are soon refused.
  await context.route('**/oauth/token', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: { ...((await response.json()) as object), expires_in: 1 } });
  });
  await comeIn(page, await world.newPerson());
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.waitForLoadState('networkidle');
  const other = await context.newPage();
  await other.goto('/page/home');
  await other.waitForLoadState('networkidle');
  await page.waitForTimeout(11_000);
  for (const tab of [page, other]) {
    await tab.bringToFront();
    await tab.getByRole('tab', { name: 'Dossier' }).click();
    await tab.waitForLoadState('networkidle');
    await expect(tab).toHaveURL(/\/page\/dossier$/);
  }
  // The next ones may just be on their way.
  await context.unrouteAll({ behavior: 'ignoreErrors' });
});
