/*
 * Keeps the second step of a login: an MFA token stands for a password that was right, a challenge
 * for an SMS code that awaits its answer. With the token a client lists its authenticators, then
 * asks /challenge for a code to the known phone or /associate for one to a new phone. Both return
 * an oob_code, which answerChallenge later takes together with the digits from the SMS. The two
 * maps hold the account objects themselves, so a change made here is a change to the account.
 */
import { randomInt } from 'node:crypto';
import { type Context, Hono } from 'hono';
import { type Account, newAuthenticator } from '../accounts.ts';
import { send } from '../outbox.ts';
import { text } from './forms.ts';
import { toPhoneNumber } from './rules.ts';
import { accountOfToken, issuerOf, newSecret } from './sessions.ts';

/** Proves a right password; the second factor is still missing. */
const mfaTokens = new Map<string, { account: Account; until: number }>();
/** Codes on their way. One sent to a new number makes that number the second factor. */
const challenges = new Map<string, { account: Account; code: string; newPhone?: string }>();
const TEN_MINUTES = 600_000;

export function newMfaToken(account: Account): string {
  const token = newSecret();
  mfaTokens.set(token, { account, until: Date.now() + TEN_MINUTES });
  return token;
}

export function accountOfMfaToken(token = ''): Account | undefined {
  // The token comes bare from a JSON body or with "Bearer " from a header, so the prefix is cut
  // before the lookup. Reading does not use it up: one token serves listing, challenge and answer
  // until its ten minutes are over.
  const entry = mfaTokens.get(token.replace(/^Bearer /, ''));
  return entry && entry.until > Date.now() ? entry.account : undefined;
}

/** Who answered a challenge with the right code. */
export function answerChallenge(mfaToken: string, challengeCode: string, code: string): Account | undefined {
  const challenge = challenges.get(challengeCode);
  // Comparing accounts ties the code to the login that asked for it. An expired MFA token yields
  // undefined, which equals no account. After a wrong code the challenge stays, so the user can
  // type it again.
  if (!challenge || challenge.code !== code || challenge.account !== accountOfMfaToken(mfaToken))
    return undefined;
  challenges.delete(challengeCode);
  // A new number counts only from here on, when its owner has shown the code, and not when it was
  // typed in.
  if (challenge.newPhone) challenge.account.authenticator = newAuthenticator(challenge.newPhone);
  return challenge.account;
}

function sendChallenge(account: Account, phone: string, newPhone?: string): string {
  const challengeCode = newSecret();
  // The upper bound is exclusive: the range is 100000 to 999999, so the code has six digits and no
  // leading zero.
  const code = String(randomInt(100_000, 1_000_000));
  challenges.set(challengeCode, { account, code, newPhone });
  send({ to: phone, text: text(account.profile.language, 'smsCode'), code });
  return challengeCode;
}

/** The second factors of an account. */
export function mfa(): Hono {
  const app = new Hono();
  app.get('/authenticators', async (context) => {
    const account = await accountOf(context, 'read:authenticators');
    if (!account) return refuse(context);
    const { authenticator } = account;
    // An account without an authenticator gives a falsy value here, and the list then holds the
    // recovery code alone.
    const active = authenticator && {
      id: authenticator.id,
      authenticator_type: 'oob',
      oob_channel: 'sms',
      active: true,
      name: `XXXXXXXX${authenticator.phone.slice(-4)}`,
    };
    const recovery = { id: 'recovery-code|dev_local', authenticator_type: 'recovery-code', active: true };
    return context.json([recovery, ...(active ? [active] : [])]);
  });
  app.delete('/authenticators/:id', async (context) => {
    const audience = `${issuerOf(context.req.url)}mfa/`;
    // An MFA token is not enough to remove a factor. This takes an access token for the mfa/
    // audience with this scope, such as the second-factor grant issues.
    const account = await accountOfToken(
      context.req.header('authorization'),
      audience,
      'remove:authenticators',
    );
    if (!account) return refuse(context);
    // With no authenticator left the id is undefined and matches nothing, so deleting twice
    // answers 404 the second time.
    if (account.authenticator?.id !== context.req.param('id')) {
      return context.json({ error: 'not_found', error_description: 'Authenticator not found.' }, 404);
    }
    account.authenticator = null;
    return context.body(null, 204);
  });
  app.post('/challenge', async (context) => {
    const asked = await context.req.json<Record<string, string>>();
    const account = accountOfMfaToken(asked['mfa_token']);
    if (!account) return refuse(context);
    if (!account.authenticator || account.authenticator.id !== asked['authenticator_id']) {
      return context.json({ error: 'invalid_request', error_description: 'Unknown authenticator.' }, 400);
    }
    const oob_code = sendChallenge(account, account.authenticator.phone);
    return context.json({ challenge_type: 'oob', binding_method: 'prompt', oob_code });
  });
  app.post('/associate', async (context) => {
    const account = accountOfMfaToken(context.req.header('authorization'));
    if (!account) return refuse(context);
    // An account holds one authenticator, so a new phone can be enrolled only after the old one
    // was deleted.
    if (account.authenticator) {
      return context.json({ error: 'access_denied', error_description: 'User is already enrolled.' }, 403);
    }
    // "079 123 45 67" becomes "+41791234567"; a text that is no reachable number becomes undefined
    // and ends in the 502 below.
    const phone = toPhoneNumber((await context.req.json<{ phone_number?: string }>()).phone_number ?? '');
    if (!phone) {
      return context.json({ error: 'bad_gateway', error_description: 'The phone number is invalid.' }, 502);
    }
    // The number goes in twice: as the place to send the code to, and as the one to enrol once the
    // code comes back.
    const oob_code = sendChallenge(account, phone, phone);
    return context.json({
      authenticator_type: 'oob',
      oob_channel: 'sms',
      binding_method: 'prompt',
      oob_code,
    });
  });
  return app;
}

/** Both an MFA token and a full token with the right scope may look. */
async function accountOf(context: Context, scope: string): Promise<Account | undefined> {
  const authorization = context.req.header('authorization');
  const audience = `${issuerOf(context.req.url)}mfa/`;
  // The MFA token is a plain map lookup and goes first; what is not found there is then verified
  // as a signed access token.
  return accountOfMfaToken(authorization) ?? (await accountOfToken(authorization, audience, scope));
}

const refuse = (context: Context) =>
  context.json({ error: 'expired_token', error_description: 'mfa_token is expired' }, 401);
