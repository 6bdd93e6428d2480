/*
 * Stands in for the doctors' chat with a single page that runs without a server behind it. The
 * page stays empty until the window around it posts an openWidget message with a language, an id
 * and a key. A matching key brings a greeting and the form, another one a refusal. Each message
 * sent is then shown with the same fixed reply.
 */
import { Hono } from 'hono';
import { html } from 'hono/html';
import { environment } from '../../src/app/core/settings/environment.ts';
import { normalizeLanguage } from '../../src/app/core/texts/language.ts';
import { page, scriptValue } from '../page.ts';
import { say } from '../texts.ts';
import texts from './texts.json' with { type: 'json' };

/** The widget in which doctors chat. It waits for the app to say who is there. */
export const doctorChat = () =>
  new Hono().get('/', (context) => {
    // This language holds only until openWidget names one, which is why the script receives the
    // texts in all languages.
    const language = normalizeLanguage(context.req.header('accept-language'));
    // Every openWidget starts afresh: it clears the talk, and assigning onsubmit replaces the
    // former handler where a listener would add a second and double each message. What is typed is
    // appended as text, so markup in it is displayed and not run.
    return context.html(
      page(
        language,
        say(texts.doctorChat, language),
        html`<div id="talk" role="log"></div>
          <form id="answer" hidden>
            <input name="message" autocomplete="off" required />
            <button class="primary"></button>
          </form>
          <script>
            const texts = ${scriptValue(texts)};
            const apiKey = ${scriptValue(environment.doctorChat.apiKeyDuromel)};
            const talk = document.getElementById('talk');
            const form = document.getElementById('answer');
            const say = (text) => talk.appendChild(document.createElement('p')).append(text);
            addEventListener('message', ({ data }) => {
              if (data?.cmd !== 'openWidget') return;
              const { language, uniqueId } = data.params;
              const isKnown = data.params.apiKey === apiKey;
              document.documentElement.lang = language;
              document.querySelector('h1').textContent = texts.doctorChat[language];
              talk.replaceChildren();
              say(texts[isKnown ? 'chatGreeting' : 'chatRefused'][language]);
              form.hidden = !isKnown;
              form.elements.message.ariaLabel = texts.chatMessage[language];
              form.querySelector('button').textContent = texts.chatSend[language];
              form.onsubmit = (event) => {
                event.preventDefault();
                say(form.elements.message.value);
                form.reset();
                say(texts.chatReply[language]);
              };
            });
          </script>`,
      ),
    );
  });
