import { randomBytes } from 'node:crypto';
import { type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { type Phone, logInAt, pretendPhone } from './phone.ts';
import { DOT } from './picture.ts';
import { type Person, behaveAsSafari, comeIn, test } from './world.ts';

const form = (page: Page) => page.locator('vylo-medical-document');
const nameField = (page: Page) => form(page).getByLabel('Name des Dokuments');
const save = (page: Page) => form(page).getByRole('button', { name: 'Speichern' }).click();
const card = (page: Page, name: string) => page.locator('vylo-dossier-entry', { hasText: name });

async function openDossier(page: Page): Promise<void> {
  await page.getByRole('tab', { name: 'Dossier' }).click();
}

async function addFile(page: Page, source: string, name: string, buffer: Buffer): Promise<void> {
  await page.getByRole('button', { name: 'Dokument hinzufügen' }).click();
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: source }).click();
  await (await chooser).setFiles({ name, mimeType: 'image/png', buffer });
}

/** Somebody on a phone, logged in. */
async function comeInOnPhone(page: Page, phone: Phone, person: Person): Promise<void> {
  await page.getByRole('button', { name: 'Anmelden' }).click();
  const url = await logInAt(page.context(), await phone.openedPage(), person);
  await phone.tellApp('browserFinished');
  await phone.tellApp('appUrlOpen', { url });
  await expect(page).toHaveURL(/\/page\/home$/);
}

test('a document is photographed, described, opened, shared and deleted', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('insured', { dossier: [] }));
  await openDossier(page);
  await addFile(page, 'Foto aufnehmen', 'IMG_1.png', DOT);
  await nameField(page).fill('Laborbericht');
  await form(page).getByRole('button', { name: 'Knie' }).click();
  await checkAccessibility(page);
  await save(page);
  await expect(page.locator('ion-toast').getByText('Ihr Dokument ist jetzt im Dossier.')).toBeInViewport();
  const report = card(page, 'Laborbericht');
  await expect(report.getByText('Knie', { exact: true })).toBeVisible();

  await behaveAsSafari(page);
  await report.getByRole('button', { name: 'Laborbericht' }).first().click();
  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Ansehen' }).click();
  await (await opened).close();

  const openMenu = () => report.getByRole('button', { name: 'Menü' }).click();
  await openMenu();
  const shared = page.waitForEvent('download');
  await page
    .getByRole('menuitem', { name: 'Teilen' })
    .or(page.getByRole('button', { name: 'Teilen' }))
    .click();
  expect((await shared).suggestedFilename()).toBe('photo.png');

  await openMenu();
  await page.getByRole('button', { name: 'Löschen' }).click();
  await page.locator('vylo-confirm-modal').getByRole('button', { name: 'Löschen' }).click();
  await expect(report).toHaveCount(0);
});

test('a half-written form asks before the browser leaves it, but never outlives its account', async ({
  page,
  context,
  world,
}) => {
  await comeIn(page, await world.newPerson('insured', { dossier: [] }));
  await page.waitForURL('**/page/home');
  await page.goto('/page/dossier');
  await addFile(page, 'Foto aufnehmen', 'IMG_1.png', DOT);
  await nameField(page).fill('Laborbericht');
  page.on('dialog', (question) => void question.dismiss());
  const asked = page.waitForEvent('dialog');
  void page.goBack().catch(() => undefined);
  expect((await asked).type()).toBe('beforeunload');
  await expect(nameField(page)).toHaveValue('Laborbericht');

  const other = await context.newPage();
  await other.goto('/auth/profile/overview');
  await other.getByRole('button', { name: 'Abmelden' }).click();
  await expect(page.getByRole('button', { name: 'Anmelden' })).toBeVisible();
  await expect(form(page)).toHaveCount(0);
});

/** Not compressed, and so larger than what the server takes. */
function largePicture(): Buffer {
  const [width, height] = [1500, 1400];
  const head = Buffer.alloc(54);
  head.write('BM');
  head.writeUInt32LE(54, 10);
  head.writeUInt32LE(40, 14);
  head.writeInt32LE(width, 18);
  head.writeInt32LE(height, 22);
  head.writeUInt16LE(1, 26);
  head.writeUInt16LE(24, 28);
  return Buffer.concat([head, randomBytes(width * height * 3)]);
}

test('a file that is too large is refused at once, and a picture made smaller', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('insured', { dossier: [] }));
  await openDossier(page);
  await behaveAsSafari(page);
  await addFile(page, 'Datei auswählen', 'film.png', Buffer.alloc(6_000_001));
  await expect(page.getByText('Die Datei ist zu gross.')).toBeVisible();
  await expect(form(page)).toHaveCount(0);

  await addFile(page, 'Foto aufnehmen', 'IMG_2.bmp', largePicture());
  await nameField(page).fill('Röntgenbild');
  await save(page);
  await expect(card(page, 'Röntgenbild')).toBeVisible();
});

test('on a phone paper is scanned, and other apps hand over their files', async ({ page, world }) => {
  const phone = await pretendPhone(page, 'android', '1.2.0');
  await page.goto('/auth/login');
  await comeInOnPhone(page, phone, await world.newPerson('insured', { dossier: [] }));
  await openDossier(page);
  await page.getByRole('button', { name: 'Dokument hinzufügen' }).click();
  await page.getByRole('button', { name: 'Dokument scannen' }).click();
  await nameField(page).fill('Rechnung');
  const stored = page.waitForResponse((response) => response.url().endsWith('/medicalstorage/documents'));
  await save(page);
  expect(await (await stored).json()).toMatchObject({
    fileName: 'Rechnung.pdf',
    contentType: 'application/pdf',
  });
  await expect(card(page, 'Rechnung')).toBeVisible();

  await phone.shareFile('7f3a---Röntgenbild.pdf', Buffer.from('%PDF-1.4'));
  await expect(nameField(page)).toHaveValue('Röntgenbild.pdf');
  await save(page);
  await expect(card(page, 'Röntgenbild.pdf')).toBeVisible();
});

test('a photograph comes back when the phone has ended the app behind the camera', async ({
  page,
  world,
}) => {
  const phone = await pretendPhone(page, 'android', '1.2.0');
  await page.goto('/auth/login');
  const person = await world.newPerson('insured', { dossier: [] });
  await comeInOnPhone(page, phone, person);
  await phone.restartWithPhoto(DOT.toString('base64'));
  await expect(page).toHaveURL(/\/auth\/login$/);
  await comeInOnPhone(page, phone, person);
  await nameField(page).fill('Rezept');
  expect(await page.evaluate(() => localStorage.getItem('phone:file:photo.png'))).toBeNull();
  await save(page);
  await expect(page.locator('ion-toast').getByText('Ihr Dokument ist jetzt im Dossier.')).toBeInViewport();
});

test('a guest is helped to an account first', async ({ page }) => {
  await page.goto('/?trackingGroup=80');
  await page.getByRole('button', { name: 'Zuerst umsehen' }).click();
  await page.getByRole('button', { name: 'Nubra' }).click();
  await page.locator('ion-header').getByRole('button', { name: 'Überspringen' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await page.goto('/page/dossier?upload=true');
  const steps = page.locator('vylo-vylo-plus-modal');
  await expect(steps).toBeVisible();
  await steps.getByRole('button', { name: 'Schliessen' }).click();
  await expect(steps).toHaveCount(0);
  await expect(page.locator('ion-action-sheet')).toHaveCount(0);
  await expect(page).toHaveURL(/\/page\/dossier$/);
});
