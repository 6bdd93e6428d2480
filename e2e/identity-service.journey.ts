import { createHash } from 'node:crypto';
import type * as identityClient from '@auth0/auth0-spa-js';
import { type Page, expect } from '@playwright/test';
import { checkAccessibility } from './check-accessibility.ts';
import { logIn, test } from './world.ts';

/** Global in the page, once the library's script has run there. */
declare const auth0: typeof identityClient;
declare const client: identityClient.Auth0Client;

const library = 'node_modules/@auth0/auth0-spa-js/dist/auth0-spa-js.production.js';

async function startClient(page: Page, tenantUrl: string): Promise<void> {
  await page.goto('/onboarding/hello');
  await page.addScriptTag({ path: library });
  await page.evaluate((domain) => {
    const authorizationParams = {
      audience: 'https://api.vylo.example/',
      redirect_uri: `${location.origin}/auth/login`,
    };
    const options = {
      domain,
      clientId: 'vylo-local',
      useRefreshTokens: true,
      cacheLocation: 'localstorage',
      authorizationParams,
    } as const;
    Object.assign(window, { client: new auth0.Auth0Client(options) });
  }, tenantUrl);
}

test('the identity client logs in by window, renews its tokens, and ends with the session', async ({
  page,
  world,
}) => {
  // Tokens this short are renewed at every request.
  const person = await world.newPerson('insured', { tokenSeconds: 30 });
  await startClient(page, `${world.url}/identity`);
  const opened = page.waitForEvent('popup');
  const loggedIn = page.evaluate(() => client.loginWithPopup({ authorizationParams: { ui_locales: 'fr' } }));
  const popup = await opened;
  await expect(popup.getByRole('heading', { name: 'Se connecter' })).toBeVisible();
  await checkAccessibility(popup);
  await logIn(popup, { ...person, password: 'wrong' });
  await expect(popup.getByRole('alert')).toHaveText('L’e-mail ou le mot de passe est incorrect.');
  await logIn(popup, person);
  await loggedIn;

  const claims = await page.evaluate(() => client.getIdTokenClaims());
  expect(claims).toMatchObject({
    email: person.email,
    email_verified: true,
    'https://vylo.example/claims/connection': 'Username-Password-Authentication',
    'https://vylo.example/claims/loginCount': 1,
  });
  const first = await page.evaluate(() => client.getTokenSilently());
  const second = await page.evaluate(() => client.getTokenSilently());
  expect(second).not.toBe(first);

  await world.endSessions(person);
  const error = await page.evaluate(() =>
    client.getTokenSilently().catch((reason: { error: string }) => reason.error),
  );
  expect(error).toBe('invalid_grant');
});

test('who signs up confirms the number by SMS and the address by mail', async ({ page, world }) => {
  await startClient(page, `${world.url}/identity`);
  const opened = page.waitForEvent('popup');
  const signedUp = page.evaluate(() =>
    client.loginWithPopup({ authorizationParams: { screen_hint: 'signup', insurerId: '32' } }),
  );
  const popup = await opened;
  const email = `new.${crypto.randomUUID()}@vylo.example`;
  await popup.locator('[name=phone]').fill('079 000 00 00');
  await logIn(popup, { email, password: 'Guet-gnueg-8' });
  await expect(popup.getByRole('alert')).toHaveText('Diese Mobilnummer ist nicht gültig.');
  const phone = `+4178${Date.now() % 10_000_000}`.padEnd(12, '1');
  await popup.locator('[name=phone]').fill(phone);
  await logIn(popup, { email, password: 'Guet-gnueg-8' });
  await popup.getByLabel('SMS-Code').fill((await world.lastMessage(phone)).code ?? '');
  await popup.getByRole('button', { name: 'Weiter' }).click();
  await signedUp;
  expect(await page.evaluate(() => client.getUser())).toMatchObject({ email, email_verified: false });

  await page.goto((await world.lastMessage(email)).link ?? '');
  await expect(page.getByText('Ihre E-Mail-Adresse ist bestätigt.')).toBeVisible();
});

test('a login by redirect leads back into the app, with a code that only its sender can use', async ({
  request,
  world,
}) => {
  const identity = `${world.url}/identity`;
  const verifier = crypto.randomUUID().repeat(2);
  const redirect_uri = 'ch.vylo.app://login.vylo.example/auth/login';
  const client_id = 'vylo-local';
  const ask = (more: Record<string, string>) =>
    request.get(`${identity}/authorize`, {
      params: {
        client_id,
        redirect_uri,
        response_type: 'code',
        scope: 'openid offline_access',
        audience: 'https://api.vylo.example/',
        state: 'a state',
        code_challenge: createHash('sha256').update(verifier).digest('base64url'),
        code_challenge_method: 'S256',
        ...more,
      },
    });
  const logInAt = async (path: string, form: Record<string, string>) => {
    const [action] = /\/login\/[\w-]+/.exec(await (await ask({})).text()) ?? [];
    const answer = await request.post(`${identity}${action}/${path}`, { form, maxRedirects: 0 });
    return new URL(answer.headers()['location'] ?? '');
  };

  expect((await ask({ redirect_uri: 'https://elsewhere.example/' })).status()).toBe(400);

  const { email, password } = await world.newPerson();
  const deepLink = await logInAt('login', { email, password });
  expect(deepLink.href.startsWith(redirect_uri)).toBe(true);
  expect(deepLink.searchParams.get('state')).toBe('a state');
  const code = deepLink.searchParams.get('code');
  const exchange = (code_verifier: string) =>
    request.post(`${identity}/oauth/token`, {
      data: { grant_type: 'authorization_code', client_id, redirect_uri, code, code_verifier },
    });
  expect((await exchange('somebody else')).status()).toBe(403);

  const refusal = await logInAt('google-oauth2', { email });
  expect(refusal.searchParams.get('error_description')).toBe(
    `MUST_USE_MAIN_IDENTITY:Username-Password-Authentication:${email}`,
  );
});

test('a new phone number replaces the second factor once both numbers are proved', async ({
  request,
  world,
}) => {
  const identity = `${world.url}/identity`;
  const { email, password, phone } = await world.newPerson();
  const client_id = 'vylo-local';
  const post = async (path: string, data: object, bearer = '') => {
    const answer = await request.post(`${identity}${path}`, {
      data,
      headers: { authorization: `Bearer ${bearer}` },
    });
    return (await answer.json()) as Record<string, string>;
  };
  const grant = { grant_type: 'password', client_id, audience: `${identity}/mfa/`, username: email };
  expect(await post('/oauth/token', { ...grant, password: 'wrong' })).toMatchObject({
    error: 'invalid_grant',
  });
  const { error, mfa_token = '' } = await post('/oauth/token', { ...grant, password });
  expect(error).toBe('mfa_required');
  const prove = async (oob_code: string | undefined, number: string) =>
    post('/oauth/token', {
      grant_type: 'http://auth0.com/oauth/grant-type/mfa-oob',
      client_id,
      mfa_token,
      oob_code,
      binding_code: (await world.lastMessage(number)).code,
    });
  const authenticators = async () =>
    (await (
      await request.get(`${identity}/mfa/authenticators`, {
        headers: { authorization: `Bearer ${mfa_token}` },
      })
    ).json()) as { id: string; authenticator_type: string }[];
  const current = (await authenticators()).find((each) => each.authenticator_type === 'oob');

  const challenge = await post('/mfa/challenge', {
    client_id,
    challenge_type: 'oob',
    mfa_token,
    authenticator_id: current?.id,
  });
  const { access_token } = await prove(challenge['oob_code'], phone);
  const removed = await request.delete(
    `${identity}/mfa/authenticators/${encodeURIComponent(current?.id ?? '')}`,
    {
      headers: { authorization: `Bearer ${access_token}` },
    },
  );
  expect(removed.status()).toBe(204);

  const enrol = { authenticator_types: ['oob'], oob_channels: ['sms'] };
  expect(await post('/mfa/associate', { ...enrol, phone_number: '+41790000000' }, mfa_token)).toEqual({
    error: 'bad_gateway',
    error_description: 'The phone number is invalid.',
  });
  const newPhone = phone.replace('+4179', '+4176');
  const { oob_code } = await post('/mfa/associate', { ...enrol, phone_number: newPhone }, mfa_token);
  expect(await prove(oob_code, newPhone)).toHaveProperty('access_token');
  expect(await authenticators()).toHaveLength(2);
});
