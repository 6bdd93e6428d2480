/*
 * Reads and changes the basic insurance in the profile of the signed-in account. Changes go
 * through changeInsurance, which fills missing fields and sets the time of confirmation; deleting
 * writes the profile directly.
 */
import { Hono } from 'hono';
import { getInsurer } from '../../src/app/profile/public/insurer-lookup.ts';
import type { BasicInsurance } from '../../src/app/profile/public/user-profile.ts';
import type { Account } from '../accounts.ts';
import { refuse } from './refuse.ts';
import type { Signed } from './signed.ts';
import { lookUpCard } from './card-registry.ts';

const EMPTY: BasicInsurance = {
  insurerId: null,
  fophId: null,
  cardId: null,
  modelId: null,
  productId: null,
  customerId: null,
  cardValidUntil: null,
  confirmed: null,
  dataSharingConsent: null,
  gkProviderId: null,
  gkProviderInfo: null,
};

/** Who names the insurer confirms it for this year. */
export function changeInsurance(account: Account, changes: Partial<BasicInsurance>): BasicInsurance {
  // Changes without an insurer keep the earlier confirmation.
  const confirmed = changes.insurerId ? new Date().toISOString() : account.profile.basicInsurance?.confirmed;
  // Later spreads win: empty fields, then what is stored, then the changes. confirmed stands last,
  // so a value for it in the changes has no effect.
  return (account.profile.basicInsurance = {
    ...EMPTY,
    ...account.profile.basicInsurance,
    ...changes,
    confirmed,
  });
}

/** The basic insurance of a person. */
export function onboarding(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.get('/', (context) => context.json(context.get('account').profile.basicInsurance ?? EMPTY));
  app.on(['PUT', 'PATCH'], '/', async (context) => {
    const changes = await context.req.json<Partial<BasicInsurance>>();
    // Checked before the profile is touched, so a refused request changes nothing.
    if (changes.insurerId && !getInsurer(changes.insurerId)) return refuse(context, 400, 'UNKNOWN_INSURER');
    const account = context.get('account');
    // Makes PUT replace where PATCH merges. Sending only a cardId by PATCH keeps the insurer; by
    // PUT the insurer becomes null.
    if (context.req.method === 'PUT') account.profile.basicInsurance = null;
    return context.json(changeInsurance(account, changes));
  });
  /** Only the insurer is left, and when it was confirmed. */
  app.delete('/', (context) => {
    const { profile } = context.get('account');
    // The defaults also cover a profile without insurance, which ends up with all fields null.
    const { insurerId = null, fophId = null, confirmed = null } = profile.basicInsurance ?? {};
    profile.basicInsurance = { ...EMPTY, insurerId, fophId, confirmed };
    return context.json(profile.basicInsurance);
  });
  app.get('/load', (context) => context.json(lookUpCard(context.get('account').profile)));
  return app;
}
