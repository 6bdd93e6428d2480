import { type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { cut, tryAgain } from './connection.ts';
import { pretendPhone } from './phone.ts';
import { comeIn, logIn, openLoginPage, test } from './world.ts';

const search = (page: Page) => page.getByPlaceholder('Medikament suchen');
const card = (page: Page, text: string | RegExp) =>
  page.locator('vylo-card', { hasText: text }).filter({ visible: true }).first();
// The control's own button lets taps through to what is around it.
const tab = (page: Page, name: string) => page.locator('ion-segment-button', { hasText: name });
const title = (page: Page, name: string) => page.getByRole('heading', { level: 1, name });

test('a medicine is found, filtered, compared with a cheaper one, and its leaflet read', async ({
  page,
  world,
}) => {
  await comeIn(page, await world.newPerson('insured'));
  await page.getByRole('button', { name: 'Medikamente', exact: true }).click();
  await expect(page.getByRole('button', { name: 'Kopfschmerzen' })).toBeVisible();
  await checkAccessibility(page);

  await search(page).fill('ibuprofn');
  await expect(page.getByText('12 Treffer für «Ibuprofen»')).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Filter setzen' }).click();
  await expect(page.getByRole('checkbox', { name: 'Originale ausblenden' })).toBeChecked();
  await page.getByRole('checkbox', { name: 'Ohne Rezept' }).check();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Anzeigen (6)' }).click();
  await expect(page.getByText('6 Treffer für «Ibuprofen»')).toBeVisible();
  await page.getByRole('button', { name: 'Entfernen: Originale ausblenden' }).click();
  await expect(page.getByText('8 Treffer für «Ibuprofen»')).toBeVisible();

  await card(page, 'Dolorivo').click();
  await expect(title(page, 'Dolorivo Filmtabletten 400 mg')).toBeVisible();
  await expect(page).toHaveTitle(/^Medikamente/);
  await expect(page.getByText('Selbstbehalt = 40%')).toBeVisible();
  await checkAccessibility(page);
  await card(page, '-30%').click();
  await expect(title(page, 'Ibuprofen Filmtabletten 400 mg')).toBeVisible();
  await expect(page.getByText('Selbstbehalt')).toBeHidden();

  await page.getByRole('link', { name: 'Mehr in der Packungsbeilage' }).nth(2).click();
  await expect(page.getByRole('link', { name: '145' })).toHaveAttribute('href', 'tel:145');
  await expect(page.getByRole('link', { name: '145' })).toBeInViewport();
  await checkAccessibility(page);
});

/** In this group nobody is asked for an account before. */
async function lookAround(page: Page): Promise<void> {
  await page.goto('/?trackingGroup=80');
  await page.getByRole('button', { name: 'Zuerst umsehen' }).click();
  await page.getByRole('button', { name: 'Andere Krankenkasse' }).click();
  await page.getByPlaceholder('Suchen').fill('helsa');
  await page.getByRole('button', { name: 'Helsana', exact: true }).click();
  await page.locator('ion-modal ion-header').getByRole('button', { name: 'Überspringen' }).click();
  await expect(page.getByRole('heading', { name: 'Willkommen' })).toBeVisible();
}

test('a package is scanned', async ({ page }) => {
  const phone = await pretendPhone(page, 'ios', '1.2.0');
  await lookAround(page);
  await page.goto('/medifinder');
  const scan = page.getByRole('button', { name: 'Strichcode scannen' });
  const scannerTitle = title(page, 'Strichcode scannen');

  await scan.click();
  await expect(scannerTitle).toBeVisible();
  await expect(search(page)).toBeHidden();
  await page.getByRole('button', { name: 'Schliessen' }).click();
  await expect(scannerTitle).toBeHidden();

  await scan.click();
  await expect(scannerTitle).toBeVisible();
  await phone.tellApp('barcodesScanned', { barcodes: [{ rawValue: '4000000000006' }] });
  await expect(page.getByText('Zu diesem Strichcode gibt es kein Medikament.')).toBeVisible();

  await scan.click();
  await expect(scannerTitle).toBeVisible();
  await phone.tellApp('barcodesScanned', { barcodes: [{ rawValue: '7680504110121' }] });
  await expect(title(page, 'Ibuprofen Filmtabletten 400 mg')).toBeVisible();
});

test('without a connection every page says so, and tries again', async ({ page, world }) => {
  await comeIn(page, await world.newPerson('insured'));
  await expect(page.getByRole('heading', { name: 'Guten Tag Luca' })).toBeVisible();

  await cut(page, '**/lexicon/**');
  await page.goto('/medifinder');
  await tryAgain(page);
  await expect(page.getByRole('button', { name: 'Kopfschmerzen' })).toBeVisible();

  await cut(page, '**/lexicon/**');
  await page.goto('/medifinder/home/favorites');
  await tryAgain(page);
  await expect(card(page, 'Xylometazolin')).toBeVisible();

  await cut(page, '**/lexicon/**');
  await search(page).fill('Schmerzen');
  await tryAgain(page);
  await expect(page.getByText('46 Treffer für «Schmerzen»')).toBeVisible();

  await cut(page, '**/lexicon/**');
  await card(page, 'Febrisol').click();
  await tryAgain(page);
  await expect(title(page, 'Febrisol Tabletten 500 mg')).toBeVisible();

  await cut(page, '**/lexicon/**');
  await page.goto('/medifinder/1336630/packageinsert');
  await tryAgain(page);
  await expect(page.getByRole('button', { name: 'Wie wenden Sie es an?' })).toBeVisible();
});

test('a guest reads, and gets the bookmark with the account', async ({ page, world }) => {
  test.slow();
  await lookAround(page);
  await page.goto('/medifinder/home/favorites');
  await expect(tab(page, 'Gemerkt')).toHaveCount(0);
  await page.getByRole('button', { name: 'Schnupfen' }).click();
  await card(page, 'Pollivert').click();
  await page.getByRole('button', { name: 'Merken', exact: true }).click();
  await page.getByRole('checkbox').check();
  const signUpPage = await openLoginPage(page, 'Starten');
  const phone = `+4176${Date.now() % 10_000_000}`.padEnd(12, '1');
  await signUpPage.locator('[name=phone]').fill(phone);
  await logIn(signUpPage, { email: `new.${crypto.randomUUID()}@vylo.example`, password: 'Guet-gnueg-8' });
  await signUpPage.getByLabel('SMS-Code').fill((await world.lastMessage(phone)).code ?? '');
  await signUpPage.getByRole('button', { name: 'Weiter' }).click();
  await expect(title(page, 'Pollivert Filmtabletten 10 mg')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Gemerkt – entfernen' })).toBeVisible();
});
