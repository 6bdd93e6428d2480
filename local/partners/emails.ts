import { Hono } from 'hono';
import { html } from 'hono/html';
import { environment } from '../../src/app/core/settings/environment.ts';
import { LANGUAGES, type Language } from '../../src/app/core/texts/language.ts';
import { page } from '../page.ts';
import { say } from '../texts.ts';
import texts from './texts.json' with { type: 'json' };

const TOPICS = ['news', 'tips'] as const;

/** What each e-mail channel wants to receive. */
const wishes = new Map<string, string[]>();

/** Where people choose the mails they get: a page for each language. */
export const emails = () =>
  new Hono().on(['GET', 'POST'], '/pages/:appKey/:page', async (context) => {
    const { airshipAppKey, emailPreferenceCenter } = environment.airship;
    const language = LANGUAGES.find((each) => emailPreferenceCenter[each] === context.req.param('page'));
    const channel = context.req.query('channel_id');
    if (!language || !channel || context.req.param('appKey') !== airshipAppKey) return context.notFound();
    const isSaved = context.req.method === 'POST';
    if (isSaved) wishes.set(channel, Object.keys(await context.req.parseBody()));
    return context.html(form(language, wishes.get(channel) ?? ['news'], isSaved));
  });

const form = (language: Language, chosen: string[], isSaved: boolean) =>
  page(
    language,
    say(texts.emails, language),
    html`<p class="lead" role="status">${say(isSaved ? texts.saved : texts.emailsLead, language)}</p>
      <form method="post">
        ${TOPICS.map(
          (topic) =>
            html`<label class="choice"
              ><input type="checkbox" name="${topic}" ${chosen.includes(topic) ? 'checked' : ''} />
              ${say(texts[topic], language)}</label
            >`,
        )}
        <button class="primary">${say(texts.save, language)}</button>
      </form>`,
  );
