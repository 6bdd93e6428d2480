/*
 * Joins the login pages, tokens, mails and second factor into one app, and itself answers for the
 * public keys, the userinfo and the logout. Those parts bring their full paths, except for the
 * second factor, which is mounted under /mfa.
 */
import { Hono } from 'hono';
import { authorize } from './authorize.ts';
import { mails } from './mails.ts';
import { mfa } from './mfa.ts';
import { accountOfToken, claimsOf, issuerOf, publicKeys } from './sessions.ts';
import { token } from './token.ts';

/** The identity service: an OpenID Connect provider that the app's identity client works with. */
export function identity(appOrigins: string[]): Hono {
  const app = new Hono();
  app.get('/.well-known/jwks.json', (context) => context.json(publicKeys));
  app.get('/userinfo', async (context) => {
    const account = await accountOfToken(
      context.req.header('authorization'),
      `${issuerOf(context.req.url)}userinfo`,
    );
    return account ? context.json(claimsOf(account)) : context.json({ error: 'invalid_token' }, 401);
  });
  app.get('/v2/logout', (context) => {
    const target = context.req.query('returnTo') ?? '';
    // Same rule as for the callback in authorize. Another or a missing target gets a plain "OK"
    // instead of a redirect.
    const isOurs = appOrigins.some((origin) => target === origin || target.startsWith(`${origin}/`));
    return isOurs ? context.redirect(target) : context.text('OK');
  });
  app.route('/', authorize(appOrigins));
  app.route('/', token());
  app.route('/', mails());
  app.route('/mfa', mfa());
  return app;
}
