import { type Page, type Route, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { cut, mend } from './connection.ts';
import { DOT } from './picture.ts';
import { comeIn, shown, styleAtFirst, test } from './world.ts';

const button = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true });

test('a message from the practice is read with its documents', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('family-doctor'));
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/medical-message/detail/message-1');
  await expect(shown(page).getByText('Bitte kommen Sie nüchtern')).toBeVisible();
  await expect(button(page, 'Laborbericht')).toBeVisible();
  await checkAccessibility(page);
  await shown(page).getByText('Kniebeschwerden').click();
  await expect(page).toHaveURL(/\/symptomchecker\/result\/assessment-2$/);
});

test('a practice takes messages once the user has agreed', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('family-doctor', { doctors: {} }));
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/medical-message/activation/praxis-am-see/result');
  await expect(page).toHaveURL(/\/activation\/praxis-am-see$/);
  await expect(button(page, 'Aktivieren')).toBeDisabled();
  await shown(page).getByRole('checkbox').click();
  await checkAccessibility(page);
  await button(page, 'Aktivieren').click();
  await expect(shown(page).getByRole('heading', { name: 'Nachrichten aktiviert' })).toBeVisible();
  await checkAccessibility(page);
  await button(page, 'Nachricht schreiben').click();

  await expect(shown(page).getByText('Praxis am See')).toBeVisible();
  await expect(shown(page).getByText('Noch 10 MB frei')).toBeVisible();
  await shown(page).getByRole('textbox', { name: 'Betreff' }).fill('Blutdruck');
  await shown(page).getByRole('textbox', { name: 'Nachricht' }).fill('Heute 120/80, gestern <110');
  await button(page, 'Zurück').click();
  await page.locator('ion-modal').getByRole('button', { name: 'Hier bleiben' }).click();
  await shown(page)
    .getByRole('button', { name: /^Dokumente/ })
    .click();
  const picker = page.locator('ion-modal');
  await picker.getByRole('button', { name: /Laborbericht/ }).click();
  await picker.getByRole('button', { name: 'Auswahl übernehmen' }).click();
  await expect(shown(page).getByText('Laborbericht')).toBeVisible();
  await shown(page).getByRole('checkbox').click();
  await checkAccessibility(page);
  // What became of it is told, also when the app can fetch nothing more.
  await cut(page, '**/*.js');
  const pointerEvents = styleAtFirst(page, 'vylo-medical-message-outcome ion-footer', 'pointerEvents');
  await button(page, 'Senden').click();
  expect(await pointerEvents).toBe('none');
  await expect(shown(page).getByRole('heading', { name: 'Nachricht gesendet' })).toBeVisible();
  mend(page);
  await checkAccessibility(page);
  // Nobody finds it there to send it again.
  await page.goBack();
  await expect(shown(page).getByRole('textbox', { name: 'Betreff' })).toHaveValue('');
  // The practice’s answer may arrive at any moment, and moves what is below it.
  await page.goto('/page/dossier', { waitUntil: 'networkidle' });
  await shown(page)
    .getByRole('button', { name: /^Blutdruck/ })
    .first()
    .click();
  await expect(shown(page).getByText('Heute 120/80, gestern <110')).toBeVisible();
});

test('a practice that is chosen for a message is activated on the way', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('family-doctor', { doctors: {} }));
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/medical-message/compose-message');
  const search = page.locator('ion-modal');
  const choose = async () => {
    await search.getByText('Praxis am See').first().click();
    await expect(page).toHaveURL(/\/activation\/praxis-am-see$/);
  };
  await shown(page)
    .getByRole('button', { name: /^Arztpraxis/ })
    .click();
  await choose();
  await button(page, 'Zurück').click();
  await choose();
  await shown(page).getByRole('checkbox').click();
  await button(page, 'Aktivieren').click();
  await shown(page).getByText('Schliessen', { exact: true }).click();
  await expect(button(page, 'Arztpraxis, Praxis am See')).toBeVisible();
});

test('a practice that takes messages never asks for consent again', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('family-doctor'));
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/doctor/list/praxis-am-see');
  for (let visit = 0; visit < 2; visit++) {
    await shown(page).getByText('Nachricht an die Praxis').first().click();
    await expect(page).toHaveURL(/\/compose-message$/);
    await button(page, 'Zurück').click();
    await expect(page).toHaveURL(/\/doctor\/list\/praxis-am-see$/);
  }
  await shown(page).getByText('Nachricht an die Praxis').first().click();
  await expect(page).toHaveURL(/\/compose-message$/);
  const subject = shown(page).getByRole('textbox', { name: 'Betreff' });
  await subject.fill('Blutdruck');
  await page.goBack();
  await expect(page).toHaveURL(/\/doctor\/list\/praxis-am-see$/);
  await page.goForward();
  await expect(button(page, 'Arztpraxis, Praxis am See')).toBeVisible();
  await expect(subject).toHaveValue('Blutdruck');
});

test('a half-written message is still there when the phone has thrown its page away', async ({
  page,
  world,
}) => {
  await comeIn(page, await world.newPerson('family-doctor'));
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/doctor/list/praxis-am-see');
  await shown(page).getByText('Nachricht an die Praxis').first().click();
  await shown(page).getByRole('textbox', { name: 'Nachricht' }).fill('Seit drei Tagen Schwindel');
  await page.waitForTimeout(1000);
  await page.reload();
  await expect(button(page, 'Arztpraxis, Praxis am See')).toBeVisible();
  const message = shown(page).getByRole('textbox', { name: 'Nachricht' });
  await expect(message).toHaveValue('Seit drei Tagen Schwindel');

  // Or the whole app, which then begins at home.
  await page.goto('/page/home');
  await button(page, 'Arzt oder Praxis finden').click();
  await shown(page).getByText('Praxis am See').first().click();
  await button(page, 'Nachricht an die Praxis Aktiv').click();
  await expect(message).toHaveValue('Seit drei Tagen Schwindel');

  // Nobody sends it twice who loses the page while it is on its way.
  await shown(page).getByRole('textbox', { name: 'Betreff' }).fill('Schwindel');
  await shown(page).getByRole('checkbox').click();
  const isSent = new Promise<void>((resolve) => {
    void page.route('**/send', async (route) => {
      await route.fetch();
      resolve();
    });
  });
  await button(page, 'Senden').click();
  await isSent;
  await page.waitForTimeout(1000);
  await page.reload();
  await expect(message).toHaveValue('Seit drei Tagen Schwindel');
  await expect(shown(page).getByText('Wir wissen nicht, ob Ihre Nachricht angekommen ist.')).toBeVisible();
});

test('a message waits for the document that is still being uploaded', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('family-doctor'));
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto('/doctor/list/praxis-am-see');
  await shown(page).getByText('Nachricht an die Praxis').first().click();
  await shown(page).getByRole('textbox', { name: 'Betreff' }).fill('Ausschlag');
  await shown(page).getByRole('textbox', { name: 'Nachricht' }).fill('Siehe Bild');
  await shown(page).getByRole('checkbox').click();
  await expect(button(page, 'Senden')).toBeEnabled();

  const uploads: Route[] = [];
  await page.route('**/medicalstorage/documents', (route) =>
    route.request().method() === 'POST' ? void uploads.push(route) : route.continue(),
  );
  const form = page.locator('vylo-medical-document');
  const add = async (name: string) => {
    await button(page, 'Dokument hinzufügen').click();
    const chooser = page.waitForEvent('filechooser');
    await page.getByRole('button', { name: 'Foto aufnehmen' }).click();
    await (await chooser).setFiles({ name: 'IMG_1.png', mimeType: 'image/png', buffer: DOT });
    await form.getByLabel('Name des Dokuments').fill(name);
    await form.getByRole('button', { name: 'Speichern' }).click();
  };
  await add('Mein Arm');
  await expect.poll(() => uploads.length).toBe(1);
  await form.getByRole('button', { name: 'Schliessen' }).click();
  await expect(shown(page).getByText('Mein Arm')).toBeVisible();
  await expect(button(page, 'Senden')).toBeDisabled();

  await uploads[0]?.continue();
  await expect(button(page, 'Senden')).toBeEnabled();
  await page.unroute('**/medicalstorage/documents');
  await add('Mein Bein');
  await expect(form).toHaveCount(0);
  await expect(shown(page).getByText('Mein Bein')).toHaveCount(1);
  const sent = page.waitForRequest('**/send');
  await button(page, 'Senden').click();
  expect((await sent).postDataJSON()).toMatchObject({
    attachments: [{ name: 'Mein Bein' }, { name: 'Mein Arm' }],
  });
});
