import { type BrowserContext, type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { cut, tryAgain } from './connection.ts';
import { comeIn, shown, test } from './world.ts';

const button = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true });

/** What a tap opens outside the app. */
async function opened(context: BrowserContext, tap: Promise<void>): Promise<string> {
  const [page] = await Promise.all([context.waitForEvent('page'), tap]);
  await page.waitForURL(/example/);
  const url = page.url();
  await page.close();
  return url;
}

test.beforeEach(async ({ context }) => {
  await context.route(/^https:\/\/\w+\.example\//, (route) => route.fulfill({ body: 'Elsewhere' }));
});

test('people with an allergy read about it, and find who tests them', async ({ page, context, world }) => {
  await comeIn(page, await world.newPerson());
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/allergies');
  await expect(button(page, 'Pollen')).toBeVisible();
  await checkAccessibility(page);
  expect(await opened(context, button(page, 'Pollen').click())).toBe(
    'https://allergiezentrum.example/de/pollen?contentonly&showlinks&origin=vylo',
  );

  await shown(page).getByText('Allergiepass hochladen').click();
  await expect(page.locator('ion-action-sheet')).toBeVisible();
  await page.locator('ion-action-sheet').getByRole('button', { name: 'Abbrechen' }).click();
  await shown(page).getByText('Dort auf Allergien testen lassen').click();
  await expect(page).toHaveURL(/\/my-pharmacies\/search\?filter=allergyCheck/);
});

test('who wants to give blood finds an appointment, at the second attempt', async ({
  page,
  context,
  world,
}) => {
  await comeIn(page, await world.newPerson());
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/blood-donation');
  await button(page, 'Mehr dazu lesen').click();
  await expect(shown(page).getByText('Sie wiegen mindestens 50 Kilogramm.')).toBeVisible();
  await checkAccessibility(page);
  await button(page, 'Spendetermin finden').click();

  const place = shown(page).getByLabel('Ort oder Postleitzahl');
  await expect(button(page, 'Suchen')).toBeDisabled();
  await place.fill('8000 Zürich');
  expect(await opened(context, button(page, 'Suchen').click())).toMatch(
    /\?search%5Bterm%5D=8000%20Z%C3%BCrich$/,
  );
  await expect(page).toHaveURL(/\/done$/);
  await checkAccessibility(page);
  await button(page, 'Nein').click();
  await expect(page).toHaveURL(/\/search$/);
  await expect(place).toHaveValue('');

  await place.fill('Bern');
  await opened(context, place.press('Enter'));
  await button(page, 'Ja').click();
  await expect(shown(page).getByText('Füllen Sie kurz vor dem Termin')).toBeVisible();
  await checkAccessibility(page);
  // Who goes back is asked again: that page has no other way on.
  await page.goBack();
  await button(page, 'Ja').click();
  await button(page, 'Spenderausweis hochladen').click();
  await expect(page).toHaveURL(/\/page\/dossier/);
  await expect(page.locator('ion-action-sheet')).toBeVisible();
});

test('a spot on the skin is shown to a service of one’s choice', async ({ page, context, world }) => {
  await comeIn(page, await world.newPerson());
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/skin-check/start');
  await expect(shown(page).getByText('melden Sie sich vorher bei der Telemedizin')).toBeVisible();
  await checkAccessibility(page);
  await button(page, 'Weiter').click();
  await expect(button(page, 'Zum Anbieter')).toBeDisabled();
  await button(page, 'derma2go').click();
  await button(page, 'OnlineDoctor').click();
  await expect(shown(page).getByText('bei Tessan Versicherte weniger')).toBeVisible();
  await checkAccessibility(page);
  expect(await opened(context, button(page, 'Zum Anbieter').click())).toBe(
    'https://onlinedoctor.example/de/tessan',
  );
  await page.reload();
  await expect(button(page, 'OnlineDoctor')).toHaveAttribute('aria-pressed', 'true');
  await page.goBack();
  await expect(page).toHaveURL(/\/skin-check\/start$/);

  await page.goto('/resources/pre-inappbrowser/dermatologie');
  await expect(shown(page).getByText('bei Tessan Versicherte weniger')).toBeVisible();
  await checkAccessibility(page);
  await page.goto('/resources/pre-inappbrowser/unknown');
  await expect(page).toHaveURL(/\/skin-check\/start$/);
});

test('the insured of one insurer get their points by e-mail, at the second attempt', async ({
  page,
  world,
}) => {
  const person = await world.newPerson();
  await world.fail(person, { method: 'POST', path: 'strideo/send-promotion-code', times: 1 });
  await comeIn(page, person);
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/strideo-marketing-campaign');
  await checkAccessibility(page);
  await button(page, 'strideoPoints anfordern').click();
  await expect(page.locator('ion-toast')).toContainText('Das hat nicht geklappt.');
  await button(page, 'strideoPoints anfordern').click();
  await expect(shown(page).getByText('Ihre strideoPoints sind unterwegs')).toBeVisible();
  await checkAccessibility(page);
  expect((await world.lastMessage(person.email)).link).toBe('https://strideo.example/points');
  await shown(page)
    .getByText(/^E.Mail noch einmal senden/)
    .click();
  await expect(page.locator('ion-toast').last()).toContainText('Wir haben Ihnen einen Link');
  await expect(page).toHaveURL(/\/overview$/);
});

test('the guide for a chronic disease leads to help, also after a lost connection', async ({
  page,
  context,
  world,
}) => {
  await comeIn(page, await world.newPerson());
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/chronic-guide');
  await checkAccessibility(page);
  await cut(page, '**/content/spaces/**');
  await button(page, 'Weiter').click();
  await tryAgain(page);
  await expect(button(page, 'Übergewicht')).toBeVisible();
  await checkAccessibility(page);
  await button(page, 'Diabetes').click();
  await expect(shown(page).getByRole('link', { name: '144' })).toHaveAttribute('href', 'tel:144');
  await shown(page).getByText('Was Sie selbst tun können').click();
  await expect(shown(page).getByText('Schauen Sie jeden Tag Ihre Füsse an.')).toBeVisible();
  await checkAccessibility(page);
  expect(await opened(context, button(page, 'Meinung sagen').click())).toContain('/umfrage/');

  await shown(page).getByText('Diabetesberatung').click();
  await expect(shown(page).getByText('Auch Angehörige sind willkommen.')).toBeVisible();
  await checkAccessibility(page);
  expect(await opened(context, button(page, 'Zur Beratung').click())).toBe(
    'https://diabetesberatung.example/',
  );
  await page.goBack();
  await shown(page).getByText('Für Diabetes und Hormone').click();
  await expect(page).toHaveURL(/\/doctor\/search\?specialty=1022$/);

  await cut(page, '**/content/spaces/**');
  await page.goto('/chronic-guide/cardiovascular');
  await tryAgain(page);
  await expect(shown(page).getByRole('heading', { level: 1, name: 'Herz und Kreislauf' })).toBeVisible();
});
