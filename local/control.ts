import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import { type AccountDetails, addAccount, findAccount, namedAccounts, resetAccounts } from './accounts.ts';
import { sampleCards } from './backend/card-registry.ts';
import { published, resetPublished } from './content/published.ts';
import { type Fault, addFault, removeFaults } from './faults.ts';
import { endSessions } from './identity/sessions.ts';

/**
 * For tests and developers, who shape the world from outside:
 *   curl -d '{"case":"new-terms"}' http://127.0.0.1:4201/control/accounts
 */
export function control(): Hono {
  const app = new Hono();
  /** A fresh account like one of the named ones, with what differs. */
  app.post('/accounts', async (context) => {
    const { case: wanted = 'insured', ...details } = await context.req.json<
      AccountDetails & { case?: string }
    >();
    const model = namedAccounts.find((account) => account.case === wanted);
    if (!model) return context.json({ error: `There is no case "${wanted}"` }, 404);
    const { email, password, profile } = addAccount({
      ...model.details,
      email: `${wanted}.${randomUUID().slice(0, 8)}@vylo.example`,
      ...details,
      profile: { ...model.details.profile, ...details.profile },
    });
    return context.json({ email, password, phone: profile.phoneNumber }, 201);
  });
  /** Withdraws every token of an account: the next request of the app is refused. */
  app.delete('/sessions/:email', (context) => {
    const account = findAccount(context.req.param('email'));
    if (account) endSessions(account);
    return context.body(null, account ? 204 : 404);
  });
  app.post('/faults', async (context) => {
    addFault(await context.req.json<Fault>());
    return context.body(null, 204);
  });
  app.delete('/faults/:email?', (context) => {
    removeFaults(context.req.param('email'));
    return context.body(null, 204);
  });
  /** An insurance card for each answer of the card registry. */
  app.get('/cards/:insurerId', (context) => context.json(sampleCards(context.req.param('insurerId'))));
  /**
   * For everybody: {"disabled": true} stops the app, {"terms": ["2030-01-01"]} publishes new terms,
   * {"featureToggle": {}} turns all features off that can be.
   */
  app.patch('/content', async (context) =>
    context.json(Object.assign(published, await context.req.json<Partial<typeof published>>())),
  );
  /** As it was at the start. Journeys share one world and leave this alone. */
  app.post('/reset', (context) => {
    resetPublished();
    resetAccounts();
    removeFaults();
    return context.body(null, 204);
  });
  return app;
}
