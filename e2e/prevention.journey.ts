import { type Page, type Route, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { cut, mend, once, tryAgain } from './connection.ts';
import { comeIn, test } from './world.ts';

const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
// The last one: a page on its way out may still show.
const question = (page: Page, text: RegExp) => page.getByRole('heading', { level: 1, name: text }).last();

async function answer(page: Page, text: RegExp, name: string): Promise<void> {
  await expect(question(page, text)).toBeVisible();
  await tap(page, name);
}

async function enter(page: Page, label: string, value: string): Promise<void> {
  await expect(page.getByRole('textbox', { name: label })).toBeFocused();
  await page.keyboard.type(value);
  await page.keyboard.press('Enter');
}

/** From home to the question of whom it is about. */
async function openPrevention(page: Page): Promise<void> {
  await expect(page.getByRole('heading', { name: /^Guten Tag \w/ })).toBeVisible();
  await page.goto('/prevention');
  await checkAccessibility(page);
  await tap(page, 'Empfehlung erhalten');
  await expect(page.getByText('Um wen geht es?')).toBeVisible();
}

/** "No" to whatever comes, until that is enough. */
async function denyTheRest(page: Page): Promise<void> {
  const enough = question(page, /^Danke/);
  for (;;) {
    const heading = page.getByRole('heading', { level: 1 });
    const asked = await heading.textContent();
    if (await enough.isVisible()) return;
    await tap(page, 'Nein');
    await expect(heading).not.toHaveText(asked ?? '');
  }
}

test('a check for oneself becomes more personal and opens again from the dossier', async ({
  page,
  world,
}) => {
  const profile = { firstName: 'Reto', lastName: 'Lang', gender: 'm', birthdate: '1970-03-17' } as const;
  await comeIn(page, await world.newPerson('insured', { profile, dossier: [] }));
  await openPrevention(page);
  await checkAccessibility(page);
  await tap(page, 'Ich selbst');
  await expect(question(page, /nach Alter und Geschlecht/)).toBeFocused();
  await checkAccessibility(page);
  await tap(page, 'Empfehlung anzeigen');
  await expect(page.getByText('Empfehlung für Reto Lang')).toBeVisible();
  await page.getByRole('button', { name: 'Darmkrebs früh erkennen' }).click();
  await expect(page.getByRole('heading', { name: 'Nutzen und Risiken' })).toHaveCount(1);
  await checkAccessibility(page);

  await tap(page, 'Weitere Fragen beantworten');
  await enter(page, 'Grösse', '181');
  await checkAccessibility(page);
  await enter(page, 'Gewicht', '79');
  await denyTheRest(page);
  await tap(page, 'Empfehlung anzeigen');
  await expect(page.getByRole('heading', { name: 'Persönliche Vorsorge' })).toBeFocused();
  // That height and weight are saved now is said below what the result is about.
  const saved = page.locator('ion-toast .toast-wrapper');
  const { y = 0 } = (await saved.boundingBox()) ?? {};
  const about = await page.getByRole('heading', { name: 'Nach Ihren Antworten' }).boundingBox();
  expect(y).toBeGreaterThan((about?.y ?? 0) + (about?.height ?? Infinity));
  await checkAccessibility(page);

  await page.getByRole('link', { name: 'Im Dossier ansehen' }).click();
  const entries = page.locator('vylo-dossier-entry').filter({ hasText: 'Vorsorge' });
  await expect(entries).toHaveCount(1);
  await entries.locator('button').first().click();
  await expect(page).toHaveURL(/\/prevention\/assessment\//);
  await expect(page.getByRole('main').getByText('Empfehlung für Reto Lang')).toBeVisible();
  await checkAccessibility(page);
  await page.reload();
  await expect(page.getByRole('heading', { level: 1, name: 'Persönliche Vorsorge' })).toBeVisible();
});

test('a "yes" about a parent can be taken back', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('insured', { dossier: [] }));
  await openPrevention(page);
  await tap(page, 'Jemand anderes');
  await page.getByRole('textbox', { name: 'Name' }).fill('Rosa');
  await page.getByLabel('Geburtsdatum').fill('17.03.1960');
  await tap(page, 'Weiblich');
  await checkAccessibility(page);
  await tap(page, 'Weiter');

  await answer(page, /nach Alter und Geschlecht/, 'Weitere Fragen beantworten');
  await enter(page, 'Grösse', '160');
  await enter(page, 'Gewicht', '58');
  await expect(question(page, /Raucht/)).toBeVisible();
  await page.getByRole('button', { name: 'Nein', exact: true }).dblclick();
  await answer(page, /Blutdruck/, 'Nein');
  await page.goBack();
  await expect(page.getByText('Um wen geht es?')).toBeVisible();
  await page.goForward();
  for (const asked of [/Hat die Person Diabetes/, /Geschwistern/, /Schwangerschaft/])
    await answer(page, asked, 'Nein');
  await answer(page, /PCO/, 'Nein');
  await answer(page, /Gluten/, 'Nein');
  await answer(page, /vor dem 40. Geburtstag/, 'Ja');
  await expect(question(page, /Darmkrebs/)).toBeVisible();
  await tap(page, 'Zurück');
  await answer(page, /vor dem 40. Geburtstag/, 'Nein');
  await denyTheRest(page);
  const saved = page.waitForRequest(/prevention-assessments$/);
  await tap(page, 'Empfehlung anzeigen');
  expect((await saved).postDataJSON()).toMatchObject({ patientName: 'Rosa', familyHeartAttack: false });
  await expect(page.getByText('Empfehlung für Rosa')).toBeVisible();
  await expect(page.getByText('Angegebene Risiken')).toHaveCount(0);

  await tap(page, 'Ergebnis besprechen');
  await expect(page.getByRole('link', { name: 'Telemedizinische Beratung' })).toBeVisible();
  await checkAccessibility(page);
  await tap(page, 'Zurück');
  await page.getByRole('link', { name: 'Im Dossier ansehen' }).click();
  await expect(page.locator('vylo-dossier-entry').filter({ hasText: 'Rosa' })).toBeVisible();
});

test('without a connection nothing is lost without a word', async ({ page, world }) => {
  const dossier = [{ type: 'PREVENTION_ASSESSMENT' as const, id: 'own' }];
  await comeIn(page, await world.newPerson('insured', { dossier }));
  await openPrevention(page);
  await tap(page, 'Ich selbst');
  await cut(page, '**/rules.dmn*');
  await answer(page, /nach Alter und Geschlecht/, 'Empfehlung anzeigen');
  await expect(page.getByText('Das hat nicht geklappt.')).toBeVisible();
  mend(page);
  await cut(page, '**/prevention-assessments');
  await answer(page, /nach Alter und Geschlecht/, 'Empfehlung anzeigen');
  await expect(page.getByText('konnte nicht in Ihrem Dossier gespeichert werden')).toBeVisible();
  await expect(page.getByText('Empfehlung für Luca Meier')).toBeVisible();

  // Nobody knows any more of whom the questions spoke.
  const slowly = async (route: Route) => {
    await new Promise((resolve) => setTimeout(resolve, 2000));
    await route.continue();
  };
  await once(page, '**/profile/profiles**', slowly);
  await page.reload();
  await expect(page.getByText('Um wen geht es?')).toBeVisible();
  await tap(page, 'Ich selbst');
  await expect(question(page, /nach Alter und Geschlecht/)).toBeVisible();

  // The dossier would bring it, too.
  await cut(page, '**/content/dossier**');
  await cut(page, '**/prevention-assessments/own');
  await page.goto('/prevention/assessment/own');
  await tryAgain(page);
  await expect(page.getByText('Empfehlung für Luca Meier')).toBeVisible();
});
