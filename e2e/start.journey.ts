import { expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { cut, mend, once } from './connection.ts';
import { comeIn, test } from './world.ts';

test('an unknown address leads home', async ({ page }) => {
  await page.goto('/a/page/that/never/was?from=mail');
  await expect(page).toHaveURL(/\/page\/home\?from=mail$/);
  await expect(page.getByRole('heading', { level: 1 })).toBeVisible();
});

test('a link to a page that is gone leads home, where the next appointment shows at once', async ({
  page,
  world,
}) => {
  const appointment = { type: 'PHARMACY_APPOINTMENT', dateTime: '+20h', service: 'BLOOD_PRESSURE' } as const;
  await comeIn(page, await world.newPerson('insured', { dossier: [appointment] }));
  const reminder = page.getByRole('button', { name: 'Blutdruck messen' });
  await expect(reminder).toBeVisible();
  await page.goto('/medical-condition/gone');
  await expect(page).toHaveURL(/\/page\/home$/);
  await expect(reminder).toBeVisible();
});

test('a guest can open a page deep in the app, and leave it', async ({ page }) => {
  await page.goto('/medical-condition/detail/grippe');
  await expect(page).toHaveURL(/\/medical-condition\/detail\/grippe$/);
  await expect(page.getByRole('heading', { level: 1 })).toBeVisible();
  await checkAccessibility(page);
  await page.getByRole('button', { name: 'Schliessen' }).click();
  await expect(page).toHaveURL(/\/page\/home$/);
});

test('the app starts whatever its storage holds', async ({ page }) => {
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(error.message));
  await page.goto('/');
  await expect(page).toHaveURL(/onboarding\/hello/);
  await page.evaluate(async () => {
    for (const key of Object.keys(localStorage)) localStorage.setItem(key, '{"half":');
    for (const { name } of await indexedDB.databases()) {
      await new Promise((resolve) => {
        const opening = indexedDB.open(name ?? '');
        opening.onsuccess = () => {
          const stores = [...opening.result.objectStoreNames];
          const change = opening.result.transaction(stores, 'readwrite');
          for (const store of stores) {
            const values = change.objectStore(store);
            values.getAllKeys().onsuccess = ({ target }) => {
              for (const key of (target as IDBRequest<IDBValidKey[]>).result) values.put('damaged', key);
            };
          }
          change.oncomplete = resolve;
        };
      });
    }
  });
  await page.reload();
  await expect(page.getByRole('heading', { level: 1 })).toBeVisible();
  expect(errors).toEqual([]);
});

test('on a slow line the logo shows until the app is there', async ({ page }) => {
  let letThrough: () => void = () => undefined;
  const isLetThrough = new Promise<void>((resolve) => (letThrough = resolve));
  await page.route('**/*.js', async (route) => {
    await isLetThrough;
    await route.continue();
  });
  await page.goto('/', { waitUntil: 'commit' });
  const logo = page.locator('#logo');
  await expect(logo).toBeVisible();
  letThrough();
  await expect(page.getByRole('heading', { level: 1 })).toBeVisible();
  await expect(logo).toHaveCount(0);
});

test('the emergency numbers open without a connection', async ({ page, world }) => {
  await comeIn(page, await world.newPerson());
  const numbers = page.getByRole('link', { name: 'Notfallnummern' });
  await numbers.waitFor();
  await page.waitForLoadState('networkidle');
  await page.context().setOffline(true);
  await numbers.click();
  await expect(page.getByRole('link', { name: /REGA/ })).toBeVisible();
});

test('the emergency numbers wait for nothing else, and stay when the rest cannot be fetched', async ({
  page,
  world,
}) => {
  await comeIn(page, await world.newPerson());
  await page.waitForLoadState('networkidle');
  let fail: () => void = () => undefined;
  const hasFailed = new Promise<void>((resolve) => (fail = resolve));
  await page.route(/second-wave.*\.js|i18n\/de_CH\.json/, (route) => hasFailed.then(() => route.abort()));
  await page.goto('/page/home');
  await page.getByRole('link', { name: 'Notfallnummern' }).click();
  const rega = page.getByRole('link', { name: /REGA/ });
  await expect(rega).toBeVisible();

  const isOver = page.waitForEvent('requestfailed');
  fail();
  await isOver;
  await rega.click({ trial: true });
  await page.getByRole('button', { name: 'Schliessen' }).click();
  await expect(page.getByRole('heading', { name: 'Vylo konnte nicht starten' })).toBeVisible();
});

for (const canWait of [true, false]) {
  test(`the back button of a browser that ${canWait ? 'waits' : 'does not wait'} closes what lies above the page`, async ({
    page,
    world,
  }) => {
    // As after a first way back without a tap in between.
    if (!canWait)
      await page.addInitScript(() => {
        const { prototype } = Reflect.get(window, 'NavigateEvent') as { prototype: object };
        Object.defineProperty(prototype, 'cancelable', { value: false });
      });
    await comeIn(page, await world.newPerson());
    await page.getByRole('link', { name: 'Profil' }).click();
    await page.getByRole('button', { name: 'Einstellungen' }).click();
    await page.getByRole('button', { name: 'Deutsch' }).click();
    await page.locator('ion-modal.show-modal').waitFor();
    // The page never goes, so nobody can wait for where it leads.
    void page.goBack().catch(() => undefined);
    await expect(page.locator('ion-modal')).toHaveCount(0);
    await expect(page).toHaveURL(/\/auth\/profile\/settings$/);
    await page.goBack();
    await expect(page).toHaveURL(/\/auth\/profile\/overview$/);
  });
}

test('without any texts the app says so, and offers a new start', async ({ page }) => {
  await cut(page, '**/i18n/*');
  await page.goto('/');
  await expect(page.getByRole('heading', { name: 'Vylo konnte nicht starten' })).toBeVisible();
  await checkAccessibility(page);
  mend(page);
  await page.getByRole('button', { name: 'Neu laden' }).click();
  await expect(page).toHaveURL(/onboarding\/hello/);
});

test('what a browser has kept of the texts of an older build is not shown', async ({ page }) => {
  await page.route(/assets\/i18n\/[^?]+$/, (route) => route.fulfill({ json: {} }));
  await page.goto('/');
  await expect(page.getByRole('heading', { name: 'Ihre Gesundheit, gut begleitet.' })).toBeVisible();
});

test('a page that cannot be fetched says so, and opens once the connection is back', async ({
  page,
  world,
}) => {
  await comeIn(page, await world.newPerson());
  const profile = page.getByRole('link', { name: 'Profil' });
  await profile.waitFor();
  await page.waitForLoadState('networkidle');
  // The browser still calls itself online.
  await cut(page, '**/*');
  await profile.click();
  const help = page.getByRole('button', { name: 'Hilfe und Rechtliches' });
  await help.click();
  await expect(page.getByText('Die Seite konnte nicht geöffnet werden.')).toBeVisible();
  mend(page);
  await help.click();
  await expect(page).toHaveURL(/auth\/profile\/legal/);
});

test('after a release the next page opens anew, and says that what was typed into a form is gone', async ({
  page,
  world,
}) => {
  await comeIn(page, await world.newPerson('insured', { profile: { trackingGroupId: 40 } }));
  await page.waitForURL('**/page/home');
  let isOld = true;
  await page.route(/symptomchecker[^/]*\.js$/, (route) =>
    isOld ? route.fulfill({ status: 404 }) : route.fallback(),
  );
  await page.goto('/page/discover');
  await page.getByPlaceholder('Suchen …').fill('fieber');
  page.on('request', (request) => (isOld &&= !request.isNavigationRequest()));
  const start = page.getByRole('button', { name: 'Beschwerden abklären', exact: true });
  await start.click();
  await page.getByRole('checkbox').check();
  expect(isOld).toBe(false);
  const notice = page.getByText('Bitte geben Sie noch einmal ein, was nicht gespeichert war.');
  // It would go by itself.
  expect(await notice.count()).toBe(0);
  await start.click();
  await page.getByRole('button', { name: 'Jemand anderes' }).click();

  isOld = true;
  await page.getByRole('textbox', { name: 'Name' }).fill('Mia');
  await page.getByRole('button', { name: 'Weiblich' }).click();
  await page.getByLabel('Geburtsdatum').fill('02.04.2019');
  await page.getByLabel('Geburtsdatum').press('Enter');
  await expect(notice).toBeVisible();
  await expect(page).toHaveURL(/\/symptomchecker\/patient$/);
  // Loading it once more loses nothing.
  await page.reload();
  await expect(page.getByRole('button', { name: 'Jemand anderes' })).toBeVisible();
  await page.waitForTimeout(1000);
  expect(await notice.count()).toBe(0);
});

test('a file that got lost on a bad line keeps nobody from logging in', async ({ page, world }) => {
  await once(page, '**/auth0-spa-js*', (route) => route.abort());
  await comeIn(page, await world.newPerson());
  await expect(page).toHaveURL(/\/page\/home/);
});

test('a tap whose dialog or page is slow to come gets a sign of life', async ({ page, world }) => {
  await comeIn(page, await world.newPerson());
  await page.getByRole('link', { name: 'Profil' }).click();
  await page.getByRole('button', { name: 'Einstellungen' }).click();
  const language = page.getByRole('button', { name: 'Deutsch' });
  await language.waitFor();
  await page.waitForLoadState('networkidle');
  const coming = page.getByRole('progressbar', { name: 'Wird geladen' });
  const slowly = async (act: () => Promise<unknown>) => {
    let letThrough: () => void = () => undefined;
    const arrived = new Promise<void>((resolve) => (letThrough = resolve));
    await page.route('**/*.js', (route) => arrived.then(() => route.continue()));
    await act();
    await expect(coming).toBeVisible();
    letThrough();
    await expect(coming).toHaveCount(0);
  };

  await slowly(() => language.click());
  await page.locator('ion-modal').getByRole('button', { name: 'Schliessen' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);

  await page.goto('/page/guide');
  const remedies = page.getByRole('button', { name: 'Hausmittel' });
  await remedies.waitFor();
  await page.waitForLoadState('networkidle');
  await slowly(() => remedies.click());
  await expect(page).toHaveURL(/lexikon/);
});

test('when what every page needs cannot be fetched the app offers a new start', async ({ page }) => {
  await cut(page, '**/second-wave*.js');
  await page.goto('/?trackingGroup=80');
  await expect(page.getByRole('heading', { name: 'Vylo konnte nicht starten' })).toBeVisible();
  mend(page);
  await page.getByRole('button', { name: 'Neu laden' }).click();
  await expect(page.getByRole('button', { name: 'Zuerst umsehen' })).toBeVisible();
});

test('the first screens wait for nothing else, and what is tapped meanwhile happens', async ({ page }) => {
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(error.message));
  let letThrough: () => void = () => undefined;
  const isLetThrough = new Promise<void>((resolve) => (letThrough = resolve));
  await page.route('**/second-wave*.js', async (route) => {
    await isLetThrough;
    await route.continue();
  });
  const heading = page.locator('.ion-page:not(.ion-page-hidden) h1').first();

  await page.goto('/?trackingGroup=80');
  await expect(heading).toBeVisible();
  await page.goto('/auth/login');
  await expect(heading).toBeVisible();
  await page.getByRole('button', { name: 'Hilfe' }).click();
  expect(errors).toEqual([]);

  letThrough();
  await expect(page.locator('ion-modal')).toBeVisible();
});

test('home shows what is next before the rest of the app is there', async ({ page, world }) => {
  await comeIn(page, await world.newPerson());
  await expect(page).toHaveURL(/\/page\/home$/);
  await page.waitForLoadState('networkidle');
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(error.message));
  await page.route(/second-wave.*\.js|i18n\/de_CH\.json/, () => undefined);
  await page.goto('/page/home');
  await expect(page.getByRole('heading', { level: 1 })).toBeVisible();
  await expect(page.locator('vylo-reminder-spotlight').first()).toBeVisible();
  expect(errors).toEqual([]);
});

test('what is no longer there says so wherever a link leads to it, and leads home', async ({
  page,
  world,
}) => {
  await comeIn(page, await world.newPerson());
  await expect(page).toHaveURL(/\/page\/home$/);
  for (const address of [
    '/doctor/list/gone',
    '/my-pharmacies/list/gone',
    '/medical-condition/detail/gone',
    '/lexikon/hausmittel/gone',
    '/medifinder/1',
    '/chronic-guide/gone',
    '/symptomchecker/result/gone',
    '/prevention/assessment/gone',
    '/medical-message/detail/gone',
  ]) {
    await page.goto(address);
    await expect(
      page.getByText(/^Was Sie suchen, ist hier nicht\. .*anderen Konto\.$/),
      address,
    ).toBeVisible();
  }
  await page.getByRole('button', { name: 'Zur Startseite' }).click();
  await expect(page).toHaveURL(/\/page\/home$/);
});

test('the licences of the font, the icons and what only phones run go along with the app', async ({
  request,
}) => {
  const licences = await (await request.get('/3rdpartylicenses.txt')).text();
  for (const part of ['@fontsource-variable/inter', '@iconify-json/material-symbols', '@capacitor/ios']) {
    expect(licences).toContain(`${part} (`);
  }
});
