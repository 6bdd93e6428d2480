import { randomInt } from 'node:crypto';
import type { Context } from 'hono';
import { html } from 'hono/html';
import type { Language } from '../../src/app/core/texts/language.ts';
import type { Account } from '../accounts.ts';
import { send } from '../outbox.ts';
import { page, scriptValue } from '../page.ts';
import { text } from './forms.ts';
import { takeOverGuest } from './guests.ts';
import { newSecret } from './sessions.ts';

/** One visit to the login page, from the app's request to the answer that leads back. */
export interface Login {
  id: string;
  /** The parameters as the app sent them. */
  asked: Record<string, string>;
  language: Language;
  /** What goes on once the SMS code is right. */
  pending?: { phone: string; code: string; go: () => Account };
}

interface Grant {
  account: Account;
  asked: Record<string, string>;
}

const logins = new Map<string, Login>();
const grants = new Map<string, Grant>();

export const findLogin = (id: string) => logins.get(id);

export function startLogin(asked: Record<string, string>, language: Language): Login {
  const login = { id: newSecret(), asked, language };
  logins.set(login.id, login);
  return login;
}

/** Each code is good once. */
export function takeGrant(code = ''): Grant | undefined {
  const grant = grants.get(code);
  grants.delete(code);
  return grant;
}

export function sendCode(login: Login, phone: string, go: () => Account): void {
  const code = String(randomInt(100_000, 1_000_000));
  login.pending = { phone, code, go };
  send({ to: phone, text: text(login.language, 'smsCode'), code });
}

export function finish(context: Context, login: Login, account: Account) {
  takeOverGuest(account, login.asked);
  account.loginCount++;
  logins.delete(login.id);
  const code = newSecret();
  grants.set(code, { account, asked: login.asked });
  return answer(context, login.asked, { code });
}

/** Leads back to the app: to its address, or by message to the window that opened this one. */
export function answer(context: Context, asked: Record<string, string>, result: Record<string, string>) {
  const { redirect_uri: target = '', state = '', response_mode: mode } = asked;
  const response = { ...result, state };
  if (mode !== 'web_message')
    return context.redirect(`${target}?${new URLSearchParams(response).toString()}`);
  const message = scriptValue({ type: 'authorization_response', response });
  return context.html(
    page(
      'de',
      'Vylo',
      html`<script>
        (window.opener ?? window.parent).postMessage(${message}, ${scriptValue(new URL(target).origin)});
      </script>`,
    ),
  );
}
