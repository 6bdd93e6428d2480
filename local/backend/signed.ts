import type { Context, MiddlewareHandler } from 'hono';
import { isPublicAddress } from '../../src/app/identity/public/public-addresses.ts';
import { environment } from '../../src/app/core/settings/environment.ts';
import type { Account } from '../accounts.ts';
import { accountOfToken } from '../identity/sessions.ts';
import { refuse } from './refuse.ts';

/** Whose request it is: `new Hono<Signed>()`, then `context.get('account')`. */
export interface Signed {
  Variables: { account: Account };
}

/** At public addresses, where guests ask, too. */
export const accountIfAny = (context: Context<Signed>): Account | undefined => context.get('account');

export const sign: MiddlewareHandler<Signed> = async (context, next) => {
  if (context.req.header('x-api-key') !== environment.apiKey) return refuse(context, 403, 'INVALID_API_KEY');
  const token = context.req.header('authorization');
  const account = await accountOfToken(token);
  if (account) context.set('account', account);
  else if (token || !isPublicAddress(context.req.path.replace('/api/', '')))
    return refuse(context, 401, 'INVALID_TOKEN');
  return next();
};
