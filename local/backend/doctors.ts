/*
 * Answers searches for doctors and practices, keeps an account's favorites and connections, and
 * lets documents be sent to connected doctors. Providers come from one fixed list, and `seenBy`
 * turns each into the view of the account before it goes out. Favorites and connections live in
 * what `ownDoctorsOf` returns and are changed there in place. Sending relies on that state: the
 * connection has to exist before a document is accepted.
 */
import { type Context, Hono } from 'hono';
import type { DoctorSearchResponse } from '../../src/app/doctors/public/doctor-search.ts';
import { findProviders } from './doctor-search.ts';
import { connectionOf, isConnectedWith, ownDoctorsOf, seenBy } from './own-doctors.ts';
import { PROVIDERS, connects } from './providers.ts';
import { recordsOf } from './records.ts';
import { refuse } from './refuse.ts';
import { type Signed, accountIfAny } from './signed.ts';
import { assessments } from './symptomchecker.ts';

/**
 * The types of records that count as documents here; a record of another type is answered as
 * unknown even if the account has it.
 */
const SENDABLE = ['UPLOADED_MEDICAL_DOCUMENT', 'RECEIVED_MEDICAL_DOCUMENT'];

/** Doctors and practices: found, remembered, connected with. */
export function doctors(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.on('POST', ['/providers/search', '/providers/public/search'], (context) => search(context, false));
  app.on('POST', ['/providers/doctors/search', '/providers/doctors/public/search'], (context) =>
    search(context, true),
  );

  // Both addresses share one handler. `accountIfAny` is used instead of `context.get('account')`
  // because the public one has to work without an account.
  app.on('GET', ['/doctors/:id', '/doctors/public/:id'], (context) => {
    const provider = PROVIDERS.find(({ id }) => id === context.req.param('id'));
    return provider
      ? context.json(seenBy(accountIfAny(context), provider))
      : refuse(context, 404, 'UNKNOWN_PROVIDER');
  });
  app.get('/providers/public/:id/doctors', (context) =>
    context.json(
      PROVIDERS.filter(
        ({ practitioner, organization }) => practitioner && organization.id === context.req.param('id'),
      ).map((doctor) => seenBy(accountIfAny(context), doctor)),
    ),
  );
  /** The bookmarked ones, and those through whose record a connection runs. */
  app.get('/doctors', (context) => {
    const account = context.get('account');
    // A provider that is both a favorite and connected appears once, since the list is filtered
    // rather than joined. The order is that of `PROVIDERS`.
    const own = PROVIDERS.filter(
      ({ id }) =>
        ownDoctorsOf(account).favorites.has(id) ||
        ['PROCESSING', 'CONNECTED'].includes(connectionOf(account, id)?.status ?? ''),
    );
    return context.json({ data: own.map((provider) => seenBy(account, provider)) });
  });

  /** Whoever wants to chat with a doctor is made known to the partner. */
  app.post('/doctors/chat/users', (context) => context.body(null, 204));

  app.on(['POST', 'DELETE'], '/doctors/:id/favorites', (context) => {
    const id = context.req.param('id');
    // Keeps ids without a provider out of the favorites.
    if (!PROVIDERS.some((provider) => provider.id === id)) return refuse(context, 404, 'UNKNOWN_PROVIDER');
    const { favorites } = ownDoctorsOf(context.get('account'));
    // Favorites are a set: adding twice or removing what is not there changes nothing and still
    // gives 204.
    if (context.req.method === 'POST') favorites.add(id);
    else favorites.delete(id);
    return context.body(null, 204);
  });

  app.post('/doctors/:id/connection', (context) => {
    const id = context.req.param('id');
    // An id that no provider has is refused here too, with the same 409.
    if (!connects.has(id)) return refuse(context, 409, 'NOT_CONNECTABLE');
    // Replaces an earlier entry, so asking again starts from now, also after a connection was
    // ended.
    ownDoctorsOf(context.get('account')).connections.set(id, { askedAt: Date.now(), isEnded: false });
    // Reads the state back through `connectionOf`, so the answer has the same form as the GET
    // route's.
    return context.json(connectionOf(context.get('account'), id));
  });
  app.get('/doctors/:id/connection', (context) => {
    const connection = connectionOf(context.get('account'), context.req.param('id'));
    return connection ? context.json(connection) : refuse(context, 404, 'NO_CONNECTION');
  });
  app.delete('/doctors/:id/connection', (context) => {
    const connection = ownDoctorsOf(context.get('account')).connections.get(context.req.param('id'));
    if (!connection) return refuse(context, 404, 'NO_CONNECTION');
    // The entry is marked and stays in the map, so ending it a second time gives 204 again and not
    // 404.
    connection.isEnded = true;
    return context.body(null, 204);
  });
  return app;
}

async function search(context: Context<Signed>, onlyDoctors: boolean) {
  // Pages count from 0: page 2 with size 20 holds the entries 40 to 59.
  const number = Number(context.req.query('page') ?? 0);
  const { found, total } = findProviders(await context.req.json(), onlyDoctors);
  // Without a size, everything found goes on one page.
  const size = Number(context.req.query('size') ?? found.length);
  // `totalElements` counts what can be paged through, at most 100. With 130 matches it is 100, and
  // `omittedResults` tells of the other 30.
  const answer: DoctorSearchResponse = {
    content: found
      .slice(number * size, (number + 1) * size)
      .map((provider) => seenBy(accountIfAny(context), provider)),
    page: { number, size, totalElements: found.length },
    metadata: { totalIncludingOmitted: total, omittedResults: total - found.length },
  };
  return context.json(answer);
}

/** Assessments and documents of the dossier on their way to a doctor. */
export function documentSharing(): Hono<Signed> {
  // Both routes first work out whether the account owns the document and leave the rest to `send`.
  const app = new Hono<Signed>();
  app.post('/symptomchecker/assessment/:token/send', (context) =>
    send(
      context,
      assessments.of(context.get('account')).some(({ token }) => token === context.req.param('token')),
    ),
  );
  app.post('/medicalstorage/documents/:id/send', (context) =>
    send(
      context,
      recordsOf(context.get('account')).some(
        ({ id, type }) => id === context.req.param('id') && SENDABLE.includes(type),
      ),
    ),
  );
  return app;
}

async function send(context: Context<Signed>, isKnown: boolean) {
  const { doctorId } = await context.req.json<{ doctorId: string }>();
  if (!isKnown) return refuse(context, 404, 'UNKNOWN_DOCUMENT');
  // Comes after the document check, so an unknown document is reported as such even when there is
  // no connection either.
  if (!isConnectedWith(context.get('account'), doctorId)) return refuse(context, 409, 'NOT_CONNECTED');
  return context.body(null, 204);
}
