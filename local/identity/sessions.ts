import { randomBytes, randomUUID } from 'node:crypto';
import { SignJWT, exportJWK, generateKeyPair, jwtVerify } from 'jose';
import { CONNECTION_CLAIM, LOGIN_COUNT_CLAIM } from '../../src/app/identity/public/session.types.ts';
import { environment } from '../../src/app/core/settings/environment.ts';
import { type Account, findAccountById } from '../accounts.ts';

export interface Session {
  id: string;
  account: Account;
  clientId: string;
  audience: string;
  scope: string;
  startedAt: number;
}

const { publicKey, privateKey } = await generateKeyPair('RS256');
export const publicKeys = {
  keys: [{ ...(await exportJWK(publicKey)), kid: 'local', alg: 'RS256', use: 'sig' }],
};

const sessions = new Map<string, Session>();
/** A token that was already exchanged stays known for a moment: its answer may have been lost on the way. */
const refreshTokens = new Map<string, { session: Session; usedAt?: number }>();
const REUSE_MILLISECONDS = 10_000;

export const newSecret = () => randomBytes(32).toString('base64url');

/** The address that stands in the tokens, with the slash at its end that identity clients expect. */
export const issuerOf = (requestUrl: string) => `${new URL(requestUrl).origin}/identity/`;

export function startSession(details: Omit<Session, 'id' | 'startedAt'>): Session {
  const session = { ...details, id: randomUUID(), startedAt: seconds() };
  sessions.set(session.id, session);
  return session;
}

export function endSessions(account: Account): void {
  for (const [id, session] of sessions) if (session.account === account) sessions.delete(id);
}

/** The session of a refresh token, which is good for one exchange. */
export function exchangeRefreshToken(token: string | undefined): Session | undefined {
  const entry = refreshTokens.get(token ?? '');
  if (!entry || !sessions.has(entry.session.id)) return undefined;
  if (entry.usedAt && Date.now() - entry.usedAt > REUSE_MILLISECONDS) {
    // Somebody else holds a copy: nobody may go on with it.
    sessions.delete(entry.session.id);
    return undefined;
  }
  entry.usedAt ??= Date.now();
  return entry.session;
}

export async function issueTokens(session: Session, issuer: string, nonce?: string) {
  const { account, scope } = session;
  const refreshToken = scope.includes('offline_access') ? newSecret() : undefined;
  if (refreshToken) refreshTokens.set(refreshToken, { session });
  return {
    access_token: await sign(session, issuer, [session.audience, `${issuer}userinfo`], { scope }),
    id_token: await sign(session, issuer, session.clientId, {
      ...claimsOf(account),
      nonce,
      auth_time: session.startedAt,
    }),
    refresh_token: refreshToken,
    scope,
    expires_in: account.tokenSeconds,
    token_type: 'Bearer',
  };
}

export function claimsOf(account: Account) {
  const { firstName, lastName } = account.profile;
  return {
    sub: account.id,
    name: [firstName, lastName].filter(Boolean).join(' ') || account.email,
    email: account.email,
    email_verified: account.isEmailConfirmed,
    [CONNECTION_CLAIM]: account.connection,
    [LOGIN_COUNT_CLAIM]: account.loginCount,
  };
}

/** Whose access token it is; nobody's when it is forged, expired, withdrawn or meant for another audience. */
export async function accountOfToken(
  authorization = '',
  audience = environment.auth0.audience,
  scope = '',
): Promise<Account | undefined> {
  try {
    const { payload } = await jwtVerify(authorization.replace(/^Bearer /, ''), publicKey, { audience });
    const isAllowed = String(payload['scope']).split(' ').includes(scope) || !scope;
    return sessions.has(String(payload['sid'])) && isAllowed ? findAccountById(payload.sub) : undefined;
  } catch {
    return undefined;
  }
}

const sign = (
  session: Session,
  issuer: string,
  audience: string | string[],
  claims: Record<string, unknown>,
) =>
  new SignJWT({ ...claims, sid: session.id })
    .setProtectedHeader({ alg: 'RS256', kid: 'local' })
    .setIssuer(issuer)
    .setSubject(session.account.id)
    .setAudience(audience)
    .setIssuedAt()
    .setJti(randomUUID())
    .setExpirationTime(seconds() + session.account.tokenSeconds)
    .sign(privateKey);

const seconds = () => Math.floor(Date.now() / 1000);
