import { type Page, expect } from '@playwright/test';
import { type World, comeIn, test } from './world.ts';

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

test('the yearly question waits until the user is back from the emergency numbers', async ({
  page,
  world,
}) => {
  await comeIn(page, await world.newPerson('new-year'));
  const question = page.getByRole('heading', { name: 'Ist Ihre Krankenkasse noch dieselbe?' });
  await page.getByRole('link', { name: 'Notfallnummern' }).click();
  await page.waitForTimeout(2500);
  await expect(question).toHaveCount(0);
  await page.getByRole('button', { name: 'Schliessen' }).click();
  await expect(question).toBeVisible();
});
