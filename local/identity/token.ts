/*
 * Answers the OAuth token endpoint. A request is read, its client checked, and its grant_type
 * picks one of four handlers from a table. Each handler proves who is asking in its own way, then
 * starts a session or resumes one and lets give turn it into tokens. A password alone mostly leads
 * to an MFA token instead, which the client brings back with the SMS code in a second request.
 */
import { createHash } from 'node:crypto';
import { type Context, Hono } from 'hono';
import { environment } from '../../src/app/core/settings/environment.ts';
import { type Account, findAccount } from '../accounts.ts';
import { takeGrant } from './logins.ts';
import { accountOfMfaToken, answerChallenge, newMfaToken } from './mfa.ts';
import { type Session, exchangeRefreshToken, issueTokens, issuerOf, startSession } from './sessions.ts';

type Body = Record<string, string>;

/**
 * The handlers are function declarations and therefore hoisted, which lets this table name them
 * before they appear.
 */
const GRANTS: Record<string, (context: Context, body: Body) => Response | Promise<Response>> = {
  authorization_code: byCode,
  refresh_token: byRefreshToken,
  password: byPassword,
  'http://auth0.com/oauth/grant-type/mfa-oob': bySecondFactor,
};

/** Tokens for a code, a refresh token, a password or a second factor. */
export const token = () =>
  new Hono().post('/oauth/token', async (context) => {
    // Clients may send JSON or a form; both end up as the same flat record.
    const isJson = context.req.header('content-type')?.startsWith('application/json');
    const body = (isJson ? await context.req.json() : await context.req.parseBody()) as Body;
    const clients = [environment.auth0.clientId, environment.auth0.legacyClientId];
    if (!clients.includes(body['client_id'] ?? ''))
      return refuse(context, 'invalid_client', 'Unknown client.', 401);
    const grant = GRANTS[body['grant_type'] ?? ''];
    return grant
      ? grant(context, body)
      : refuse(context, 'unsupported_grant_type', 'Unsupported grant type.');
  });

function byCode(context: Context, { client_id, code, code_verifier, redirect_uri }: Body) {
  const grant = takeGrant(code);
  const challenge = createHash('sha256')
    .update(code_verifier ?? '')
    .digest('base64url');
  // The code has to come back with the redirect address and the client it was asked for with.
  if (!grant || grant.asked['redirect_uri'] !== redirect_uri || grant.asked['client_id'] !== client_id) {
    return refuse(context, 'invalid_grant', 'Invalid authorization code');
  }
  // Proof Key for Code Exchange: the login sent the SHA-256 hash of a secret in base64url, and now
  // the secret itself arrives. Hashing it again must give the same text, so a code without its
  // secret is worth nothing.
  if (grant.asked['code_challenge'] !== challenge) {
    return refuse(context, 'invalid_grant', 'Failed to verify code verifier');
  }
  const { audience, scope, nonce } = grant.asked;
  return give(context, startSession(sessionOf(grant.account, { client_id, audience, scope })), nonce);
}

function byRefreshToken(context: Context, body: Body) {
  const session = exchangeRefreshToken(body['refresh_token']);
  // Comparing the client keeps one client from using another's refresh token. The session itself
  // carries on, so its id and start time stay the same.
  if (session?.clientId === body['client_id'] && session) return give(context, session);
  return refuse(context, 'invalid_grant', 'Unknown or invalid refresh token.');
}

/** Guests of earlier versions have no second factor; everybody else needs one. */
function byPassword(context: Context, body: Body) {
  const account = findAccount(body['username']);
  // An account without a password is refused before the comparison, so a missing password in the
  // body cannot match a missing one in the account.
  if (!account?.password || account.password !== body['password']) {
    return refuse(context, 'invalid_grant', 'Wrong email or password.');
  }
  // Both must hold: a guest who comes through the current client is asked for a second factor like
  // everybody else.
  const isGuest = account.authenticator === null && body['client_id'] === environment.auth0.legacyClientId;
  if (isGuest) return give(context, startSession(sessionOf(account, body)));
  return context.json(
    {
      error: 'mfa_required',
      error_description: 'Multifactor authentication required',
      mfa_token: newMfaToken(account),
    },
    403,
  );
}

function bySecondFactor(context: Context, body: Body) {
  const { mfa_token = '', oob_code = '', binding_code = '' } = body;
  // Checked ahead of the code so that the client can tell a login that must start over (401) from
  // a mistyped code (403).
  if (!accountOfMfaToken(mfa_token)) return refuse(context, 'expired_token', 'mfa_token is expired', 401);
  const account = answerChallenge(mfa_token, oob_code, binding_code);
  if (!account) return refuse(context, 'invalid_grant', 'Invalid binding_code.');
  const audience = `${issuerOf(context.req.url)}mfa/`;
  const scope = 'enroll read:authenticators remove:authenticators';
  // Audience and scope come after the body and override what the client sent. The tokens are thus
  // for managing authenticators, and without offline_access in the scope there is no refresh
  // token.
  return give(context, startSession(sessionOf(account, { ...body, audience, scope })));
}

const sessionOf = (account: Account, { client_id = '', audience, scope }: Partial<Body>) => ({
  account,
  clientId: client_id,
  audience: audience ?? environment.auth0.audience,
  scope: scope ?? 'openid',
});

const give = async (context: Context, session: Session, nonce?: string) =>
  context.json(await issueTokens(session, issuerOf(context.req.url), nonce));

const refuse = (context: Context, error: string, error_description: string, status: 401 | 403 = 403) =>
  context.json({ error, error_description }, status);
