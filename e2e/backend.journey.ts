import { expect } from '@playwright/test';
import { layoutOf } from '../local/backend/layouts.ts';
import { insurersByName } from '../src/app/profile/public/insurer-registry.ts';
import { VavurErrorCode } from '../src/app/profile/public/vavur.ts';
import { serviceFeatureRegistry } from '../src/app/services/public/service-feature-registry.ts';
import { logInTo } from './api.ts';
import { checkAccessibility } from './check-accessibility.ts';
import { test } from './world.ts';

test('the backend wants its key and a token, and says what is wrong with an input', async ({
  request,
  world,
}) => {
  const known = await world.newPerson();
  const api = await logInTo(request, world);
  expect((await request.get(`${world.url}/api/content/cities`)).status()).toBe(403);
  const headers = { 'x-api-key': 'local-api-key' };
  expect((await request.get(`${world.url}/api/content/cities`, { headers })).status()).toBe(200);
  expect((await request.get(`${world.url}/api/profile/profiles`, { headers })).status()).toBe(401);
  for (const [email, code] of [
    ['nobody', 'INVALID_EMAIL_ADDRESS'],
    [known.email, 'EMAIL_ALREADY_EXISTS'],
  ]) {
    expect(await api('PUT', 'profile/profiles', { email })).toEqual({ status: 400, body: { code } });
  }
  const { body } = await api('PUT', 'profile/profiles', { firstName: 'Mia', userId: 'somebody else' });
  expect(body).toMatchObject({ firstName: 'Mia', userId: expect.stringContaining('auth0|') });
});

test('the card registry has a card for each of its answers', async ({ request, world }) => {
  const api = await logInTo(request, world);
  const cards = (await (await request.get(`${world.url}/control/cards/1580`)).json()) as Record<
    string,
    string
  >;
  const load = async (insurerId: string, cardId = '') => {
    await api('PATCH', 'profile/basic-insurance', { insurerId, cardId });
    return (await api('GET', 'profile/basic-insurance/load')).body;
  };
  expect(await load('1580', cards['plexicor'])).toMatchObject({
    error: null,
    data: {
      insurerId: '1580',
      productId: '12',
      customerId: expect.any(String),
      gkProviderInfo: expect.any(String),
    },
  });
  const answers: Record<string, string> = { ...cards, INVALID_CARD: '80756015800000000010' };
  for (const code of Object.values(VavurErrorCode).filter((each) => each !== 'NOT_SUPPORTED')) {
    expect(await load('1580', answers[code]), code).toMatchObject({ error: { code } });
  }
  expect(await load('1562', '80756015621234567893')).toMatchObject({ error: { code: 'NOT_SUPPORTED' } });
});

test('every service is there for the customers of some insurer', () => {
  const active = [...insurersByName.keys()].flatMap((name) => layoutOf(name)?.activeServices ?? []);
  const services = serviceFeatureRegistry.all.map(({ layoutKey }) => layoutKey);
  expect(services.filter((layoutKey) => !active.includes(layoutKey))).toEqual([]);
});

test('a layout has its cards in the language asked for, without those that were hidden', async ({
  request,
  world,
}) => {
  const api = await logInTo(request, world);
  const cards = async () => {
    const { body } = await api(
      'GET',
      'content/layout/user-config?insurance=Tessan&locale=fr-CH&trackingGroupId=0',
    );
    return (body as { spotlights: { id: string; frontside: { linkText?: string } }[] }).spotlights;
  };
  expect((await cards()).find(({ id }) => id === 'checkUp')?.frontside.linkText).toBe(
    'Rester en bonne santé',
  );
  await api('PUT', 'content/layout/user-config/spotlights/hidden/checkUp');
  expect((await cards()).map(({ id }) => id)).not.toContain('checkUp');
});

test('what is booked stands in the dossier, and on home until it is over', async ({ request, world }) => {
  const api = await logInTo(request, world, {}, [
    { id: 'later', type: 'PHARMACY_APPOINTMENT', dateTime: '+4d 17:45' },
    { id: 'soon', type: 'TELEMEDICINE_APPOINTMENT', dateTime: '+20m' },
    { id: 'over', type: 'TELEMEDICINE_APPOINTMENT', dateTime: '-1h' },
    { id: 'refused', type: 'MEDICO_SEARCH_DOCTOR_APPOINTMENT', dateTime: '+20h', bookingStatus: 'REJECTED' },
  ]);
  const { body: dossier } = await api('GET', 'content/dossier');
  const { body: layout } = await api('GET', 'content/layout/user-config?insurance=Tessan&locale=de-CH');
  const ids = (list: unknown) => (list as { id: string }[]).map(({ id }) => id);
  expect(ids((dossier as { items: unknown }).items)).toEqual(['later', 'soon', 'over', 'refused']);
  expect(ids((layout as { spotlights: unknown }).spotlights).slice(0, 3)).toEqual([
    'soon',
    'later',
    expect.not.stringMatching(/over|refused/),
  ]);
});

test('the dossier keeps documents and refuses what it cannot keep', async ({ request, world }) => {
  const api = await logInTo(request, world, {}, [
    { id: 'sent', type: 'RECEIVED_MEDICAL_DOCUMENT', read: false },
  ]);
  const upload = (fileType: string, contentType: string, content: string) => {
    const form = new FormData();
    form.append('file', new File([content], 'a'));
    for (const [key, value] of Object.entries({ name: 'Befund', contentType, fileType })) {
      form.append(key, value);
    }
    return api('POST', 'medicalstorage/documents', form);
  };
  for (const [fileType, contentType, content, status] of [
    ['DOCUMENT', 'text/html', '<p>', 400],
    ['DOCUMENT', 'application/pdf', '%PDF'.padEnd(6_000_001), 413],
    ['STRUCTURED', 'application/json', 'no vaccines', 400],
  ] as const) {
    expect(await upload(fileType, contentType, content)).toMatchObject({ status });
  }
  const { body } = await upload('STRUCTURED', 'application/pdf', '%PDF');
  expect(body).toMatchObject({ type: 'STRUCTURED_DOCUMENT', source: 'USER', size: 4 });

  const knee = { id: 'own', name: 'Knie', color: '#349d57' };
  await api('POST', 'content/dossier-labels', knee);
  await api('POST', 'content/dossier-labels', { ...knee, name: 'Noch einmal' });
  await api('PUT', 'content/dossier/sent/labels', [knee, { ...knee, id: 'gone' }]);
  expect((await api('PATCH', 'medicalstorage/documents/sent', { doctorName: 'Ich' })).status).toBe(400);
  expect((await api('PATCH', 'medicalstorage/documents/sent', { documentName: 'Neu' })).status).toBe(204);
  const document = await api('GET', 'medicalstorage/documents/sent');
  expect(document.body).toMatchObject({
    name: 'Neu',
    file: expect.stringMatching(/^JVBERi/),
    labels: [knee],
  });

  await api('DELETE', 'content/dossier-labels/own');
  const { body: dossier } = await api('GET', 'content/dossier');
  expect(dossier).toMatchObject({ items: [{ id: 'sent', read: true, labels: [] }, { name: 'Befund' }] });
});

test('an identity check tells where document and profile disagree, and leads back to the app', async ({
  page,
  request,
  world,
}) => {
  const api = await logInTo(request, world, { firstName: 'Mia', lastName: 'Frey', birthdate: '1990-05-01' });
  const { body } = await api('POST', 'profile/kyc/ident/transaction', {});
  const { transactionCode } = body as { transactionCode: string };
  await page.goto(`${world.url}/partners/identity-check?tc=${transactionCode}&lang=it`);
  await checkAccessibility(page);
  await page.getByLabel('Cognome').fill('Frei');
  await page.getByRole('button', { name: 'Verifichi', exact: true }).click();
  await expect(page.getByRole('link', { name: 'Torni all’app' })).toHaveAttribute(
    'href',
    /\/auth\/kyc-finished$/,
  );
  expect(await api('GET', 'profile/kyc/transaction')).toMatchObject({
    body: { status: 'ERROR', firstName: null, lastName: 'Frei', birthdate: null },
  });
});
