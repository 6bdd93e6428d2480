import { Hono } from 'hono';
import { html } from 'hono/html';
import { normalizeLanguage } from '../../src/app/core/texts/language.ts';
import { page } from '../page.ts';
import { say } from '../texts.ts';
import texts from './texts.json' with { type: 'json' };

/** Where patients wait for their doctor. */
export const videoConsultation = () =>
  new Hono().get('/', (context) => {
    const language = normalizeLanguage(context.req.header('accept-language'));
    return context.html(
      page(language, say(texts.videoConsultation, language), html`<p>${say(texts.videoLead, language)}</p>`),
    );
  });
