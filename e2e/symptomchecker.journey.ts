import { type Locator, type Page, expect } from '@playwright/test';
import { symptoms } from '../local/backend/symptoms.ts';
import { TriageDialog } from '../local/backend/triage-dialog.ts';
import { checkAccessibility } from './check-accessibility.ts';
import { loseAnswer, once } from './connection.ts';
import { comeIn, styleAtFirst, test } from './world.ts';

const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const question = (page: Page, text: RegExp) => page.getByRole('heading', { level: 1, name: text });

/** From home to the question of whom it is about. */
async function openSymptomchecker(page: Page): Promise<void> {
  await tap(page, 'Beschwerden abklären');
  await page.getByRole('checkbox').check();
  await tap(page, 'Beschwerden abklären');
}

async function startForMe(page: Page): Promise<void> {
  await openSymptomchecker(page);
  await tap(page, 'Ich selbst');
  await tap(page, 'Ja, weiter');
}

async function answer(page: Page, text: RegExp, name: string): Promise<void> {
  await expect(question(page, text)).toBeVisible();
  await tap(page, name);
}

async function choose(page: Page, symptom: string): Promise<void> {
  await page.getByPlaceholder('Beschwerde suchen').fill(symptom);
  await tap(page, symptom);
}

test('own symptoms lead to a doctor today', async ({ page, world }) => {
  await comeIn(page, await world.newPerson());
  await openSymptomchecker(page);
  await tap(page, 'Ich selbst');
  await expect(page.getByText('Luca Meier (m, ')).toBeVisible();
  await checkAccessibility(page);
  await tap(page, 'Ja, weiter');

  await expect(question(page, /starke Schmerzen in der Brust/)).toBeFocused();
  // Who listens is at the question, and has not read what stands above it.
  await expect(question(page, /starke Schmerzen in der Brust/)).toHaveAccessibleDescription(/144/);
  await checkAccessibility(page);
  await tap(page, 'Nein, nichts davon');
  await answer(page, /chronische Krankheit/, 'Nein');
  await page.getByPlaceholder('Beschwerde suchen').fill('knieweh');
  await expect(page.getByText('Knieweh')).toBeVisible();
  await checkAccessibility(page);
  const reach = styleAtFirst(page, 'vylo-symptomchecker-answer vylo-checkbox', 'pointerEvents');
  await page.getByRole('button', { name: 'Kniebeschwerden' }).click();
  // The second of two quick taps must not tick anything.
  expect(await reach).toBe('none');

  // As a browser does that translates the page.
  await page.getByText('Nichts davon', { exact: true }).evaluate((button) => {
    const translation = document.createElement('font');
    translation.append('None of these');
    button.firstChild?.replaceWith(translation);
  });
  await page.getByRole('checkbox', { name: 'Muskelschmerzen' }).check();
  await expect(page.getByText('Weiter', { exact: true })).toBeVisible();
  // Answers that have shown stay, also for a tap beside them.
  await page.getByRole('heading', { level: 1 }).last().click();
  const opacity = await page.locator('.answers').evaluate((answers) => getComputedStyle(answers).opacity);
  expect(opacity).toBe('1');
  await checkAccessibility(page);
  await tap(page, 'Weiter');
  await answer(page, /Gelenk rot/, 'Nein');
  await answer(page, /aufzutreten/, 'Nein');
  await answer(page, /taub/, 'Nein');
  await answer(page, /Seit wann/, 'Seit ein paar Tagen');
  await answer(page, /Wie stark/, 'Mittel');
  await expect(page.getByText('Heute in die Arztpraxis')).toBeVisible();
  await expect(page.locator('ion-toast').getByText('in Ihrem Dossier gespeichert')).toBeVisible();
});

test('a child with a high fever gets a result of its own', async ({ page, world }) => {
  await comeIn(page, await world.newPerson());
  await openSymptomchecker(page);
  await tap(page, 'Jemand anderes');
  await page.getByRole('textbox', { name: 'Name' }).fill('Mia');
  await page.getByLabel('Geburtsdatum').fill('02.04.2019');
  await checkAccessibility(page);
  await tap(page, 'Weiblich');
  await page.getByLabel('Geburtsdatum').press('Enter');

  await answer(page, /starke Schmerzen in der Brust/, 'Nein, nichts davon');
  await answer(page, /chronische Krankheit/, 'Nein');
  await choose(page, 'Fieber');
  await page.getByRole('checkbox', { name: 'Müdigkeit' }).uncheck();
  await page.getByRole('checkbox', { name: 'Muskelschmerzen' }).uncheck();
  // On a small screen the way on comes after the last symptom, and hides none.
  await page.setViewportSize({ width: 360, height: 360 });
  const topOf = async (target: Locator) => (await target.boundingBox())?.y ?? 0;
  expect(await topOf(page.getByRole('button', { name: 'Nichts davon' }))).toBeGreaterThan(
    await topOf(page.getByRole('checkbox').last()),
  );
  await tap(page, 'Nichts davon');
  await answer(page, /höher als 39 Grad/, 'Ja');
  await answer(page, /Nacken/, 'Nein');
  await answer(page, /Seit wann/, 'Seit heute');
  await answer(page, /Wie stark/, 'Leicht');
  await expect(page.getByText(/Mia, \d\d\./)).toBeVisible();
  await expect(page.getByText('Heute in die Arztpraxis')).toBeVisible();
});

test('answers can be taken back, and only the new ones count', async ({ page, world }) => {
  await comeIn(page, await world.newPerson());
  await startForMe(page);
  await answer(page, /starke Schmerzen in der Brust/, 'Nein, nichts davon');
  await answer(page, /chronische Krankheit/, 'Ja');
  await expect(question(page, /ist die wichtigste/)).toBeVisible();
  await page.goBack();
  await tap(page, 'Hier bleiben');

  await tap(page, 'Zurück');
  await expect(question(page, /chronische Krankheit/)).toBeVisible();
  await tap(page, 'Zurück');
  await answer(page, /starke Schmerzen in der Brust/, 'Nein, nichts davon');
  await answer(page, /chronische Krankheit/, 'Nein');
  await choose(page, 'Insektenstich');
  await tap(page, 'Nichts davon');
  await answer(page, /Seit wann/, 'Seit heute');
  await answer(page, /Wie stark/, 'Leicht');
  await expect(page.getByText('Heute in die Apotheke')).toBeVisible();
});

test('an emergency ends the questions, and 144 waits for no server', async ({ page, world }) => {
  await comeIn(page, await world.newPerson());
  await startForMe(page);
  await once(page, '**/provideAnswer', (route) => route.abort());
  await once(page, '**/evaluateAssessment', loseAnswer);
  await expect(page.getByRole('link', { name: '144' })).toHaveAttribute('href', 'tel:144');
  await answer(page, /starke Schmerzen in der Brust/, 'Ja');
  await expect(page.getByRole('alert').getByRole('link', { name: '144' })).toBeVisible();
  await answer(page, /starke Schmerzen in der Brust/, 'Ja');
  await checkAccessibility(page);
  await answer(page, /starke Schmerzen in der Brust/, 'Ja');
  const result = page.locator('vylo-symptomchecker-result-page');
  await expect(result.getByRole('link', { name: '144' })).toBeVisible();
  await expect(page.locator('ion-toast')).toHaveCount(0);
  await tap(page, 'Im Dossier ansehen');
  // The one whose reply got lost stays beside it.
  await expect(page.getByRole('button', { name: /^Notfall, / })).toHaveCount(2);
});

test('who has left an emergency is told to call 144, and finds the number', async ({ page, world }) => {
  await comeIn(page, await world.newPerson());
  await startForMe(page);
  let loseLine = (): void => undefined;
  const lineIsLost = new Promise<void>((resolve) => (loseLine = resolve));
  await page.route('**/evaluateAssessment', async (route) => {
    await lineIsLost;
    await route.abort();
  });
  await answer(page, /starke Schmerzen in der Brust/, 'Ja');
  await tap(page, 'Schliessen');
  await page.waitForURL('**/page/home');
  loseLine();
  const message = page.locator('ion-toast').getByText('Rufen Sie sofort 144 an!');
  await expect(message).toBeVisible();
  await page.getByRole('link', { name: 'Notfallnummern' }).click();
  await expect(page.getByRole('link', { name: /^144/ })).toBeVisible();
  await expect(message).toBeHidden();
});

test('a lost connection costs one more tap, not the answers', async ({ page, world }) => {
  const person = await world.newPerson();
  await comeIn(page, person);
  await world.fail(person, { path: 'startAssessment', status: 503, times: 1 });
  await startForMe(page);
  await tap(page, 'Erneut versuchen');
  await answer(page, /starke Schmerzen in der Brust/, 'Nein, nichts davon');

  await expect(question(page, /chronische Krankheit/)).toBeVisible();
  await page.context().setOffline(true);
  await tap(page, 'Nein');
  await expect(page.getByRole('alert').getByRole('link', { name: '144' })).toBeVisible();
  await expect(question(page, /chronische Krankheit/)).toBeVisible();
  await page.context().setOffline(false);
  await tap(page, 'Nein');
  await expect(question(page, /ist die wichtigste/)).toBeVisible();
});

test('a baby with a fever is sent to a doctor', () => {
  const dialog = new TriageDialog('de', false, true);
  dialog.chooseMainSymptom('fever');
  expect(dialog.outcome).toBe('doctor.today');
});

test('the triage comes to 18 results, by symptom and by answers', () => {
  const outcomeOf = (symptom: string, severity: string) => {
    const dialog = new TriageDialog('de', false);
    dialog.chooseMainSymptom(symptom);
    dialog.answer('severity', severity);
    return dialog.outcome;
  };
  const outcomes = Object.keys(symptoms).flatMap((symptom) => [
    outcomeOf(symptom, 'light'),
    outcomeOf(symptom, 'strong'),
  ]);
  expect(new Set([...outcomes, 'ambulance.emergency']).size).toBe(18);
});
