import { Hono } from 'hono';
import { html } from 'hono/html';
import { environment } from '../../src/app/core/settings/environment.ts';
import { type Language, normalizeLanguage } from '../../src/app/core/texts/language.ts';
import type { KycTransaction } from '../../src/app/profile/public/user-profile.ts';
import { type Account, allAccounts } from '../accounts.ts';
import { page } from '../page.ts';
import { say } from '../texts.ts';
import texts from './texts.json' with { type: 'json' };

/** Where the program lies in the phone apps, which only an address of their own opens. */
export const PHONE_APPS = ['https://localhost', 'capacitor://localhost'];
const FIELDS = ['firstName', 'lastName', 'birthdate'] as const;

/** Checks who somebody is. Here the person says what the camera would have read. */
export function identityCheck(appOrigin: string): Hono {
  const app = new Hono();
  app.get('/', (context) => {
    const { tc, lang } = context.req.query();
    const language = normalizeLanguage(lang);
    const account = findAccount(tc);
    return account
      ? context.html(form(account, language))
      : context.html(page(language, say(texts.identityCheck, language), lead('unknownCheck', language)), 404);
  });
  app.post('/', async (context) => {
    const { tc, lang } = context.req.query();
    const language = normalizeLanguage(lang);
    const account = findAccount(tc);
    const transaction = account?.profile.pxlTransaction;
    if (!transaction) return context.text('Unknown transaction', 404);
    const answers = (await context.req.parseBody()) as Record<string, string>;
    Object.assign(transaction, resultOf(account, answers), { modified: new Date().toISOString() });
    const isPhoneApp = PHONE_APPS.includes(account.identityCheckOrigin ?? '');
    const back = isPhoneApp ? `${environment.links.urlScheme}:/` : appOrigin;
    return context.html(
      page(
        language,
        say(texts.identityCheck, language),
        html`${lead('thanks', language)}
          <a class="button primary" href="${back}/auth/kyc-finished">${say(texts.backToApp, language)}</a>`,
      ),
    );
  });
  return app;
}

const findAccount = (code: string | undefined) =>
  allAccounts().find(({ profile }) => code && profile.pxlTransaction?.transactionCode === code);

/** Only what differs from the profile is told: what it doesn't know yet can't differ. */
function resultOf(account: Account | undefined, answers: Record<string, string>): Partial<KycTransaction> {
  if (answers['result'] === 'byHand') return { status: 'PENDING' };
  if (answers['result'] === 'unreadable') return { status: 'ERROR' };
  const profile = account?.profile;
  const differences = FIELDS.map((field) => [
    field,
    answers[field] === (profile?.[field] || answers[field]) ? null : answers[field],
  ]);
  const isSame = differences.every(([, value]) => value === null);
  return { status: isSame ? 'VERIFIED' : 'ERROR', ...Object.fromEntries(differences) };
}

const lead = (key: keyof typeof texts, language: Language) =>
  html`<p class="lead">${say(texts[key], language)}</p>`;

const form = ({ profile }: Account, language: Language) =>
  page(
    language,
    say(texts.identityCheck, language),
    html`${lead('identityLead', language)}
      <form method="post">
        ${FIELDS.map(
          (field) =>
            html`<label
              >${say(texts[field], language)}
              <input
                name="${field}"
                type="${field === 'birthdate' ? 'date' : 'text'}"
                value="${profile[field] ?? ''}"
              />
            </label>`,
        )}
        <button class="primary">${say(texts.check, language)}</button>
        <button name="result" value="byHand">${say(texts.byHand, language)}</button>
        <button name="result" value="unreadable">${say(texts.unreadable, language)}</button>
      </form>`,
  );
