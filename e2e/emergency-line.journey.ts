import { type Page, expect } from '@playwright/test';
import { type World, comeIn, logIn, openLoginPage, test } from './world.ts';

test.use({ viewport: { width: 360, height: 640 } });

/** Where somebody is held up, and how they got there. */
const PLACES: Record<string, (page: Page, world: World) => Promise<unknown>> = {
  'the login page': (page) => page.goto('/auth/login'),
  'the first page': (page) => page.goto('/'),
  'the help with the login': async (page) => {
    await page.goto('/auth/login');
    await page.getByRole('button', { name: 'Brauchen Sie Hilfe?' }).click();
    await page.locator('vylo-login-help').waitFor();
  },
  'a guest’s first question': async (page) => {
    await page.goto('/?trackingGroup=80');
    await page.getByRole('button', { name: 'Zuerst umsehen' }).click();
    await page.getByRole('heading', { name: 'Wählen Sie Ihre Krankenkasse' }).waitFor();
  },
  'the yearly question': async (page, world) => {
    await comeIn(page, await world.newPerson('new-year'));
    await page.getByRole('heading', { name: 'Ist Ihre Krankenkasse noch dieselbe?' }).waitFor();
  },
  'new terms': async (page, world) => {
    await comeIn(page, await world.newPerson('new-terms'));
    await page.getByRole('button', { name: 'Akzeptieren' }).waitFor();
  },
  'a symptom check without an answer': async (page, world) => {
    const person = await world.newPerson();
    await world.fail(person, { path: 'startAssessment', status: 503 });
    await comeIn(page, person);
    await page.getByRole('button', { name: 'Beschwerden abklären', exact: true }).click();
    await page.getByRole('checkbox').check();
    for (const name of ['Beschwerden abklären', 'Ich selbst', 'Ja, weiter'])
      await page.getByRole('button', { name, exact: true }).click();
    await page.getByRole('button', { name: 'Erneut versuchen' }).waitFor();
  },
  'a search that finds something else': async (page, world) => {
    // The tab is there for some groups only.
    await comeIn(page, await world.newPerson('insured', { profile: { trackingGroupId: 40 } }));
    await page.getByRole('tab', { name: 'Suchen' }).click();
    await page.getByPlaceholder('Suchen …').fill('zu viele Tabletten genommen');
  },
};

for (const [place, open] of Object.entries(PLACES)) {
  test(`${place}: 144 can be called`, async ({ page, world }) => {
    await open(page, world);
    const number = page.getByRole('link', { name: '144', exact: true });
    await expect(number).toBeInViewport();
    await expect(number).toHaveAttribute('href', 'tel:144');
    // Nothing lies over it.
    await number.click({ trial: true });
  });
}

test('no message lies over 144 in large letters, either', async ({ page, world }) => {
  await page.goto('/auth/login');
  await page.addStyleTag({ content: 'html { font-size: 200% }' });
  await page.route('**/oauth/token', (route) => route.abort());
  await logIn(await openLoginPage(page), await world.newPerson());
  await expect(page.locator('ion-toast .toast-wrapper')).toBeInViewport();
  // The message would be gone later.
  await page.getByRole('link', { name: '144', exact: true }).click({ trial: true, timeout: 5000 });
});

test('the yearly question waits for who taps the emergency numbers in the moment when it comes', async ({
  page,
  world,
}) => {
  await page.addInitScript(() => {
    new MutationObserver((_, observer) => {
      const numbers = document.querySelector<HTMLElement>('vylo-home vylo-sos-button a');
      if (!numbers || !document.querySelector('#modal_vylo_plus')) return;
      observer.disconnect();
      numbers.click();
    }).observe(document, { childList: true, subtree: true });
  });
  await comeIn(page, await world.newPerson('new-year'));
  await expect(page).toHaveURL(/\/sos$/);
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await page.getByRole('link', { name: /143/ }).click({ trial: true });
  await page.getByRole('button', { name: 'Schliessen' }).click();
  await expect(page.getByRole('heading', { name: 'Ist Ihre Krankenkasse noch dieselbe?' })).toBeVisible();
});

test('a tap that the app was not ready for leads nobody away from the emergency numbers', async ({
  page,
  world,
}) => {
  await comeIn(page, await world.newPerson());
  await expect(page).toHaveURL(/\/page\/home$/);
  let letThrough: () => void = () => undefined;
  const arrived = new Promise<void>((resolve) => (letThrough = resolve));
  await page.route('**/second-wave*.js', (route) => arrived.then(() => route.continue()));
  await page.reload();
  await page.getByRole('button', { name: 'Arzt oder Praxis finden' }).click();
  await expect(page.getByRole('progressbar', { name: 'Wird geladen' })).toBeVisible();
  await page.getByRole('link', { name: 'Notfallnummern' }).click();
  const emergency = page.getByRole('link', { name: /143/ });
  await emergency.waitFor();
  const hasCome = page.waitForResponse('**/second-wave*.js');
  letThrough();
  await hasCome;
  await page.waitForTimeout(1500);
  await expect(page).toHaveURL(/\/sos$/);
  await emergency.click({ trial: true });
});
