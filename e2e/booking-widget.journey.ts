import { type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { cut, tryAgain } from './connection.ts';
import { type Person, comeIn, test } from './world.ts';

const widget = (page: Page) => page.frameLocator('iframe');
const slots = (page: Page, time: string) => widget(page).getByRole('checkbox', { name: time });
const appointments = (page: Page) => page.locator('vylo-dossier-entry').filter({ hasText: 'Kontrolle' });

/** From the page of a doctor to the partner's widget. */
async function openWidget(page: Page, person: Person, doctorId = 'regula-staempfli'): Promise<void> {
  await comeIn(page, person);
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.goto(`/doctor/list/${doctorId}`);
  await page.getByRole('button', { name: 'Termin buchen' }).click();
  const next = page.getByRole('button', { name: 'Weiter' });
  await expect(next).toBeDisabled();
  await checkAccessibility(page);
  await page.getByRole('checkbox').click();
  await next.click();
}

async function book(page: Page, ...chosen: ReturnType<typeof slots>[]): Promise<void> {
  // The form comes before its looks, which move it.
  await expect(widget(page).locator('.choice').first()).toHaveCSS('display', 'grid');
  for (const slot of chosen) await slot.check();
  await widget(page).getByRole('button', { name: 'Termin buchen' }).click();
}

test('an appointment that is booked in the widget stands in the dossier, and can be cancelled there', async ({
  page,
  world,
}) => {
  await openWidget(page, await world.newPerson('insured', { dossier: [] }));
  await expect(slots(page, '08:00').first()).toBeVisible();
  // The doctor's data may arrive together with the page in the frame: the app then asks for the widget twice.
  await page.locator('iframe').dispatchEvent('load');
  const bookings: string[] = [];
  page.on('request', (request) => void (request.url().endsWith('/bookings') && bookings.push(request.url())));
  // Somebody else is always quicker at this time.
  const areSlotsNew = page.waitForResponse(/\/slots$/);
  await book(page, slots(page, '16:45').first());
  await expect(page.getByText('Dieser Termin ist nicht mehr frei.')).toBeVisible();
  await areSlotsNew;
  expect(bookings).toHaveLength(1);
  await checkAccessibility(page);
  await book(page, slots(page, '08:00').last());

  await expect(page.getByRole('heading', { name: 'Ihr Termin ist bestätigt' })).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Zum Dossier' }).click();
  const entries = appointments(page);
  await expect(entries).toHaveCount(1);
  await entries.locator('button').first().click();
  await expect(page.getByRole('button', { name: 'Dr. med. Regula Stämpfli', exact: true })).toBeVisible();
  await checkAccessibility(page);

  await page.getByRole('button', { name: 'Termin absagen' }).click();
  await page.getByRole('button', { name: 'Ja, absagen' }).click();
  await expect(page.getByText('Ihr Termin ist abgesagt.')).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Zum Dossier' }).click();
  await expect(page).toHaveURL(/\/page\/dossier$/);
  await expect(entries).toHaveCount(0);
});

test('whoever has booked is never sent back to the widget, whatever becomes of our own copy', async ({
  page,
  world,
}) => {
  const person = await world.newPerson('insured', { dossier: [] });
  await world.fail(person, { method: 'POST', path: 'medicosearch/appointments', times: 1 });
  await openWidget(page, person, 'jonas-egli');
  await expect(slots(page, '08:00').first()).toBeVisible();
  await page.getByRole('button', { name: 'Schliessen' }).click();
  await page.getByRole('button', { name: 'Hier bleiben' }).click();
  await book(page, slots(page, '08:00').first());
  await expect(page.getByText('Bitte buchen Sie nicht noch einmal.')).toBeVisible();
  await page.getByRole('button', { name: 'Zurück' }).click();
  await page.getByRole('button', { name: 'Weiter' }).click();

  await book(page, slots(page, '08:00').first(), slots(page, '10:15').first());
  await expect(page.getByRole('heading', { name: 'Ihre Terminanfrage wird geprüft' })).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(/\/doctor\/appointment\/info\/jonas-egli$/);
  await page.goto('/page/dossier');
  await expect(appointments(page)).toHaveCount(2);
});

test('without a connection the widget can be asked for again', async ({ page, world }) => {
  await cut(page, '**/widget/api/js*');
  await openWidget(page, await world.newPerson());
  await tryAgain(page);
  await expect(slots(page, '08:00').first()).toBeVisible();
});

test('the app’s own host serves no page that runs the partner’s program', async ({ request }) => {
  const answer = await request.get('/assets/widgets/medico-search-widget/index.html');
  expect(answer.status()).toBe(404);
});
