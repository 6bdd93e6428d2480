import { type Context, Hono } from 'hono';
import { environment } from '../../src/app/core/settings/environment.ts';
import type { Account } from '../accounts.ts';
import { accountOfToken } from '../identity/sessions.ts';
import { dossier } from './dossier.ts';
import { home } from './home.ts';
import { identity } from './identity.ts';
import { knowledge } from './knowledge.ts';
import { onboarding } from './onboarding.ts';

/** Whose request it is. Only public addresses have nobody. */
export interface Signed {
  Variables: { account: Account };
}

const PUBLIC = [
  '/profile/create-guest-profile',
  '/content/layout/config',
  '/content/cities',
  '/lexicon/medicaments',
  '/lexicon/symptom',
  '/healthprovider/doctors/public',
  '/healthprovider/providers/public/search',
];

/** The backend: one file for each area of the app. */
export function backend(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.use(async (context, next) => {
    if (context.req.header('x-api-key') !== environment.apiKey)
      return refuse(context, 403, 'INVALID_API_KEY');
    if (PUBLIC.some((path) => context.req.path.includes(path))) return next();
    const account = await accountOfToken(context.req.header('authorization'));
    if (!account) return refuse(context, 401, 'INVALID_TOKEN');
    context.set('account', account);
    return next();
  });
  app.route('/profile/basic-insurance', onboarding());
  app.route('/profile', identity());
  app.route('/content', home());
  app.route('/content', dossier());
  app.route('/lexicon', knowledge());
  return app;
}

export const refuse = (context: Context, status: 400 | 401 | 403 | 404 | 409, code: string) =>
  context.json({ code }, status);
