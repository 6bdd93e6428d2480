/*
 * Two small Hono apps: one translates complaints for the client and lists or changes bookmarked
 * conditions, the other does the same for bookmarked home remedies. The complaint lookup reads
 * shared content only, while the bookmark lists need the account in the context, so it has to be
 * set before these handlers run.
 */
import { Hono } from 'hono';
import { normalizeLanguage } from '../../src/app/core/texts/language.ts';
import type { LexiconSymptom } from '../../src/app/knowledge/shared/top-symptoms.ts';
import { COMPLAINTS } from '../content/complaints.ts';
import { say } from '../texts.ts';
import { changeBookmark, idsOfBookmarks } from './bookmarks.ts';
import { MEDICINES } from './medicines.ts';
import type { Signed } from './signed.ts';

/** Complaints, and what a person has marked among the conditions. */
export function knowledge(): Hono<Signed> {
  const app = new Hono<Signed>();
  // The reply follows the order of idList, and a repeated id comes back twice. An id that no
  // complaint has becomes an empty array, which flatMap drops, so the reply can be shorter than
  // the request.
  app.post('/symptom/id', async (context) => {
    const { idList, lang } = await context.req.json<{ idList: string[]; lang: string }>();
    const symptoms = idList
      .flatMap((wanted) => COMPLAINTS.find(({ id }) => id === wanted) ?? [])
      .map(({ id, name, remedies, conditions }): LexiconSymptom => ({
        id,
        name: say(name, normalizeLanguage(lang)),
        hausmittelRef: remedies,
        krankheitsbilderRef: conditions,
        myguideRef: MEDICINES.filter(({ substance }) => substance.complaints.includes(id)).map(({ number }) =>
          String(number),
        ),
      }));
    return context.json(symptoms);
  });
  app.get('/medical-conditions/favorites', (context) =>
    context.json(
      idsOfBookmarks(context.get('account'), 'conditions').map((id) => ({ medicalConditionId: id })),
    ),
  );
  app.on(['POST', 'DELETE'], '/medical-conditions/:id/favorites', changeBookmark('conditions'));
  return app;
}

/** Home remedies that a person has marked; they stand beside the profile. */
export function remedyBookmarks(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.get('/', (context) =>
    context.json(idsOfBookmarks(context.get('account'), 'remedies').map((id) => ({ remedyId: id }))),
  );
  // Marking is a PUT here but a POST for conditions.
  app.on(['PUT', 'DELETE'], '/:id', changeBookmark('remedies'));
  return app;
}
