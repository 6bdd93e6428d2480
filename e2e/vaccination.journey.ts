import { type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { cut, mend } from './connection.ts';
import { comeIn, shown, test } from './world.ts';

const button = (page: Page, name: string | RegExp) => shown(page).getByRole('button', { name, exact: true });
/** Pages look alike: the next tap has to wait for the next page. */
async function goOn(page: Page): Promise<void> {
  const left = await shown(page).elementHandle();
  await button(page, 'Weiter').click();
  await left?.waitForElementState('hidden');
}
const choose = (page: Page, question: string, answer: string) =>
  shown(page).getByRole('radiogroup', { name: question }).getByText(answer, { exact: true }).click();

/** Ticks entries of a picker. */
async function pick(page: Page, field: RegExp, ...entries: string[]): Promise<void> {
  await shown(page).getByRole('button', { name: field }).click();
  const picker = page.locator('ion-modal');
  for (const name of entries) await picker.getByRole('checkbox', { name }).click();
  await picker.getByRole('button', { name: 'Bestätigen' }).click();
  await expect(picker).toBeHidden();
}

async function beginConsultation(page: Page): Promise<void> {
  await page.waitForURL('**/page/home');
  await page.goto('/vaccination/consultation/steps');
  await button(page, 'Los geht’s').click();
  await goOn(page);
}

test('somebody who travels is called about vaccinations, and has told everything before', async ({
  page,
  world,
}) => {
  test.slow();
  const document = { type: 'UPLOADED_MEDICAL_DOCUMENT' as const, id: 'card', dateTime: '-30d' };
  const prescriptions = { type: 'PRESCRIPTION' as const, dateTime: '-1d', times: 20 };
  const person = await world.newPerson('insured', {
    dossier: [prescriptions, document],
    profile: { gender: 'f' },
  });
  await comeIn(page, person);
  await page.waitForURL('**/page/home');
  await page.goto('/flu-vaccination');
  await checkAccessibility(page);
  await goOn(page);
  await checkAccessibility(page);
  await shown(page)
    .getByRole('link', { name: /^Impfberatung/ })
    .click();
  await expect(shown(page).getByText('Vorteile und Bedingungen')).toBeVisible();
  await checkAccessibility(page);
  await goOn(page);
  await checkAccessibility(page);
  await button(page, 'Los geht’s').click();
  await goOn(page);

  await expect(button(page, 'Weiter')).toBeDisabled();
  await choose(page, 'Worum geht es?', 'Impfung für eine Reise');
  await button(page, 'Welche Impfungen brauche ich für mein Reiseziel?').click();
  await expect(shown(page).getByRole('link', { name: 'reisemedizin.example' })).toBeVisible();
  await checkAccessibility(page);
  await goOn(page);

  await pick(page, /^In welche Länder reisen Sie/, 'Albanien', 'Ägypten');
  const year = new Date().getFullYear() + 1;
  await shown(page).getByLabel('Wann beginnt die Reise?').fill(`14.3.${year}`);
  await shown(page).getByLabel('Wie viele Tage sind Sie unterwegs?').fill('14');
  await pick(page, /^Was für eine Reise ist es/, 'Städtereise');
  await checkAccessibility(page);
  await goOn(page);

  // Who listens hears that this is another page.
  await expect(shown(page).getByRole('heading', { name: 'Gesundheit und Beruf' })).toBeFocused();
  await choose(page, 'Sind Sie schwanger?', 'Nein');
  await choose(page, 'Planen Sie eine Schwangerschaft?', 'Weiss nicht');
  await choose(page, 'Stillen Sie?', 'Nein');
  await choose(page, 'Gehören Sie oder Ihre nächsten Angehörigen zu einer Risikogruppe?', 'Ja');
  await shown(page).getByLabel('Haben Sie chronische Krankheiten? Wenn ja, welche?').fill('Asthma');
  await choose(page, 'Brauchen Sie für Ihren Beruf besonderen Impfschutz?', 'Nein');
  await checkAccessibility(page);
  await goOn(page);

  await choose(page, 'Sind Sie allergisch auf Medikamente oder Impfstoffe?', 'Nein');
  await choose(page, 'Hatten Sie nach einer Impfung schon starke Nebenwirkungen?', 'Nein');
  await goOn(page);
  await choose(page, 'Haben Sie länger als 6 Monate im Ausland gelebt?', 'Nein');
  // Whoever looks back finds the answers.
  await button(page, 'Zurück').click();
  await expect(shown(page).getByRole('radio', { name: 'Nein' }).first()).toBeChecked();
  await goOn(page);
  await choose(page, 'Haben Sie länger als 6 Monate im Ausland gelebt?', 'Nein');
  await goOn(page);

  await expect(shown(page).getByText('Schritt 2: Impfunterlagen').first()).toBeVisible();
  await goOn(page);
  await shown(page)
    .getByRole('button', { name: /^Impfausweis hinzufügen/ })
    .click();
  const picker = page.locator('ion-modal');
  // By keys, past all that can't be taken: more entries are drawn on the way.
  await expect(async () => {
    await page.keyboard.press('Tab');
    await expect(picker.getByRole('button', { name: /Arztbericht/ })).toBeFocused({ timeout: 50 });
  }).toPass({ intervals: [0] });
  await page.keyboard.press('Enter');
  await picker.getByRole('button', { name: 'Auswahl übernehmen' }).click();
  await expect(picker).toBeHidden();
  await checkAccessibility(page);
  await goOn(page);
  await goOn(page);

  await expect(page).toHaveURL(/\/telemedicine\/main\?type=VACCINATION_CONSULTATION$/);
  await button(page, 'Auswählen').click();
  const preview = page.waitForRequest(/PreviewPdf/);
  await shown(page).getByText('Angaben zur Impfberatung').click();
  await preview;
  await shown(page).getByRole('checkbox').click();
  await checkAccessibility(page);
  const sent = page.waitForRequest(/assistanceCases/);
  await button(page, 'Senden').click();
  const booking = (await sent).postDataJSON() as { questions: { id: string; answers: string[] }[] };
  expect(booking).toMatchObject({
    assistanceCaseType: 'VACCINATION_CONSULTATION',
    dossierDocuments: ['card'],
  });
  expect(booking.questions).toEqual(
    expect.arrayContaining([
      { id: 'CONCERN', answers: ['VACCINATION_FOR_TRAVELLING'] },
      { id: 'DESTINATION_COUNTRIES', answers: ['AL', 'EG'] },
      { id: 'TRIP_START', answers: [`${year}-03-14`] },
      { id: 'IS_PLANNING_PREGNANCY', answers: ['unclear'] },
      { id: 'MORE_INFO_CHRONIC_ILLNESSES', answers: ['Asthma'] },
    ]),
  );
  await expect(page.getByRole('heading', { name: 'Termin gebucht' })).toBeVisible();
});

test('a son asks for his mother, and a lost connection loses nothing', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('insured'));
  await beginConsultation(page);
  await choose(page, 'Um wen geht es?', 'Um eine andere Person');
  await shown(page).getByLabel('Vorname').fill('Ada');
  await shown(page).getByLabel('Nachname').fill('Rossi');
  await shown(page).getByLabel('Geburtsdatum').fill('2.4.1950');
  await shown(page).getByRole('button', { name: 'weiblich' }).click();
  await choose(page, 'Worum geht es?', 'Fragen zu Impfungen');
  await checkAccessibility(page);
  await goOn(page);
  await shown(page).getByLabel('Was möchten Sie wissen?').fill('Wann braucht sie die Gürtelrose-Impfung?');
  await checkAccessibility(page);
  await goOn(page);
  await goOn(page);
  await goOn(page);
  await cut(page, '**/telemedicine/timeslots');
  await goOn(page);
  await button(page, 'Erneut versuchen').waitFor();
  mend(page);
  await button(page, 'Erneut versuchen').click();
  await button(page, 'Auswählen').click();
  await shown(page).getByRole('checkbox').click();

  await cut(page, '**/telemedicine/assistanceCases');
  await button(page, 'Senden').click();
  await button(page, 'Zur Telemedizin').click();
  mend(page);
  await button(page, 'Auswählen').click();
  const sent = page.waitForRequest(/assistanceCases/);
  await button(page, 'Senden').click();
  const booking = (await sent).postDataJSON() as { questions: unknown[] };
  expect(booking).toMatchObject({
    assistanceCaseThirdPerson: { firstName: 'Ada', lastName: 'Rossi', dateOfBirth: '1950-04-02' },
  });
  expect(booking.questions).toContainEqual({
    id: 'CONCERN_DETAIL',
    answers: ['Wann braucht sie die Gürtelrose-Impfung?'],
  });
  await expect(page.getByRole('heading', { name: 'Termin gebucht' })).toBeVisible();
});

test('after a reload the consultation begins again', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('insured'));
  await beginConsultation(page);
  await choose(page, 'Worum geht es?', 'Impfkontrolle');
  await goOn(page);
  await expect(page).toHaveURL(/life-situation$/);
  await page.reload();
  await expect(page).toHaveURL(/\/vaccination\/consultation\/start$/);
  await page.goto('/telemedicine/main?type=VACCINATION_CONSULTATION');
  await expect(page).toHaveURL(/\/vaccination\/consultation\/start$/);
});
