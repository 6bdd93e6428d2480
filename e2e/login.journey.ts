import { expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { everythingStored } from './stored.ts';
import { behaveAsSafari, comeIn, logIn, openLoginPage, test } from './world.ts';

test('who signs up comes in by a code on the phone', async ({ page, world }) => {
  // What a login needs may still be on its way at the tap.
  let arrive: () => void = () => undefined;
  const hasArrived = new Promise<void>((resolve) => (arrive = resolve));
  await page.route(/auth0/, (route) => hasArrived.then(() => route.continue()));
  await page.goto('/auth/login');
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Brauchen Sie Hilfe?' }).click();
  const help = page.locator('vylo-login-help');
  await expect(help.getByRole('link', { name: '+41 44 000 00 00' })).toHaveAttribute(
    'href',
    'tel:+41440000000',
  );
  await checkAccessibility(page);
  await help.getByRole('button', { name: 'Schliessen' }).click();

  await behaveAsSafari(page);
  const loginPage = await openLoginPage(page, 'Konto erstellen');
  arrive();
  const phone = `+4177${Date.now() % 10_000_000}`.padEnd(12, '1');
  await loginPage.locator('[name=phone]').fill(phone);
  await logIn(loginPage, { email: `new.${crypto.randomUUID()}@vylo.example`, password: 'Guet-gnueg-8' });
  await loginPage.getByLabel('SMS-Code').fill((await world.lastMessage(phone)).code ?? '');
  const firstEntry = page.waitForResponse(/\/dossier\/[\w-]+\/labels$/);
  await loginPage.getByRole('button', { name: 'Weiter' }).click();

  await page.getByText('gelesen und akzeptiere sie').click();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Akzeptieren' }).click();

  await expect(page.getByRole('heading', { name: 'Wählen Sie Ihre Krankenkasse' })).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Tessan' }).click();
  await expect(page.getByRole('heading', { name: 'Wobei soll Ihnen die App helfen?' })).toBeVisible();
  await checkAccessibility(page);
  await page.locator('ion-header').getByRole('button', { name: 'Überspringen' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(page).toHaveURL(/\/page\/home$/);
  expect((await firstEntry).ok()).toBe(true);
  await expect(page.locator('ion-loading')).toHaveCount(0);
});

test('whoever needs ten minutes to sign up still has the window', async ({ page, world }) => {
  const person = await world.newPerson();
  await page.clock.install();
  await page.goto('/auth/login');
  const loginPage = await openLoginPage(page);
  await expect(loginPage.locator('[name=email]')).toBeVisible();
  await expect(page.locator('vylo-login-window')).toBeVisible();
  await page.clock.runFor('10:00');
  // The clock is that of all windows, and fails in one that closes.
  const closed = loginPage.waitForEvent('close');
  await logIn(loginPage, person);
  await closed;
  await page.clock.runFor(3000);
  await expect(page).toHaveURL(/page\/home$/);
});

test('a second way into an account leads to the one that works', async ({ page, world }) => {
  const person = await world.newPerson();
  await page.goto('/auth2?from=mail');
  const providerPage = await openLoginPage(page);
  await providerPage.getByRole('link', { name: 'Google' }).click();
  await providerPage.locator('[name=email]').fill(person.email);
  await providerPage.locator('button.primary').click();

  await expect(page.getByRole('heading', { name: 'Sie haben schon ein Konto' })).toBeVisible();
  await expect(page.getByText(person.email)).toBeVisible();
  await checkAccessibility(page);
  const loginPage = await openLoginPage(page);
  await expect(loginPage.locator('[name=email]')).toHaveValue(person.email);
  await logIn(loginPage, person);
  await expect(page).toHaveURL(/\/page\/home$/);
});

test('after the logout nothing is left of the user, whatever still arrives', async ({ page, world }) => {
  // The values themselves: a browser shortens objects to a word.
  const logged: Promise<unknown>[] = [];
  page.on('console', (message) =>
    logged.push(...message.args().map((value) => value.jsonValue().catch(() => message.text()))),
  );
  const anna = await world.newPerson('insured', { profile: { firstName: 'Annabarbara' } });
  await comeIn(page, anna);
  await expect(page).toHaveURL(/\/page\/home$/);
  const before = await everythingStored(page);
  expect(before).toContain('Annabarbara');
  const tokens = before.match(/eyJ[\w-]+\.[\w-]+\.[\w-]+/g) ?? [];
  expect(tokens.length).toBeGreaterThan(0);

  let answerLate: () => void = () => undefined;
  const isLate = new Promise<void>((resolve) => (answerLate = resolve));
  await page.route('**/profile/profiles', (route) =>
    isLate.then(() => route.continue()).catch(() => undefined),
  );
  await page.goto('/auth/profile/overview');
  await expect(page.getByRole('heading', { name: 'Annabarbara' })).toBeVisible();
  await page.getByRole('button', { name: 'Abmelden' }).click();
  await expect(page.getByText('Sie sind abgemeldet')).toBeVisible();
  await expect(page).toHaveURL(/\/auth\/login$/);
  answerLate();

  const loginPage = await openLoginPage(page);
  await expect(loginPage.locator('[name=email]')).toHaveValue('');
  const traces = ['Annabarbara', anna.email, ...tokens];
  const left = (await everythingStored(page)) + (await page.content());
  for (const trace of traces) expect(left).not.toContain(trace);
  const lines = JSON.stringify(await Promise.all(logged));
  expect(lines).toContain('Logging to console');
  for (const secret of [anna.password, ...tokens]) expect(lines).not.toContain(secret);

  await logIn(loginPage, await world.newPerson('other-insurer'));
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/auth/profile/overview');
  await expect(page.getByRole('heading', { name: 'Reto Lang' })).toBeVisible();
});

test('a session that ends in the middle of a form leads to the login, which knows who it was', async ({
  page,
  world,
}) => {
  const person = await world.newPerson();
  await comeIn(page, person);
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/auth/profile/data/personal');
  await page.getByLabel('Nachname').fill('Meier-Huber');
  // Not before it is saved: else something that still loads notices first.
  await page.route('**/profile/profiles', async (route, request) => {
    if (request.method() === 'PUT') await world.endSessions(person);
    await route.continue();
  });
  await page.getByRole('button', { name: 'Speichern' }).click();
  await expect(page).toHaveURL(/\/auth\/login$/);

  const loginPage = await openLoginPage(page);
  await expect(loginPage.locator('[name=email]')).toHaveValue(person.email);
  await logIn(loginPage, person);
  await expect(page).toHaveURL(/\/page\/home$/);
});

test('a link to an appointment leads there after the login, for a stranger as for who has logged out', async ({
  page,
  world,
}) => {
  for (const from of ['mail', 'calendar']) {
    await page.goto(`/generic-appointment/detail/generic-1?from=${from}`);
    await logIn(await openLoginPage(page), await world.newPerson());
    await expect(page).toHaveURL(new RegExp(`/generic-appointment/detail/generic-1\\?from=${from}$`));
    await expect(page.locator('vylo-appointment-card-large')).toContainText('08:15');

    await page.goto('/auth/profile/overview');
    await page.getByRole('button', { name: 'Abmelden' }).click();
    await expect(page).toHaveURL(/\/auth\/login$/);
  }
  // Whoever comes next did not ask for it.
  await logIn(await openLoginPage(page), await world.newPerson('other-insurer'));
  await expect(page).toHaveURL(/\/page\/home$/);
});
