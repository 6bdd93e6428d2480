/*
 * Sends the mails that carry a link and answers the requests those links lead to. Sending stores a
 * random ticket with the account's id and current address and puts it at the end of the link; the
 * routes look the ticket up again, act on the account and drop the ticket once the act is done.
 * Tickets live in one map in memory, so a restart voids the links that are still waiting in a
 * mailbox.
 */
import { Hono } from 'hono';
import { environment } from '../../src/app/core/settings/environment.ts';
import { normalizeLanguage } from '../../src/app/core/texts/language.ts';
import { type Account, findAccount, findAccountById } from '../accounts.ts';
import { send } from '../outbox.ts';
import { newPasswordForm, notice, text } from './forms.ts';
import { isPassword } from './rules.ts';
import { endSessions, issuerOf, newSecret } from './sessions.ts';

/** The links in mails, each good once, by their ticket. An address that has changed since confirms nothing. */
const tickets = new Map<string, { accountId: string; email: string }>();

/**
 * Looking a ticket up does not use it up; each route deletes it when its own work has succeeded.
 */
const findTicket = (ticket: string) => {
  const entry = tickets.get(ticket);
  const account = findAccountById(entry?.accountId);
  return account?.email === entry?.email ? account : undefined;
};

function link(account: Account, requestUrl: string, path: string): string {
  const ticket = newSecret();
  tickets.set(ticket, { accountId: account.id, email: account.email });
  // The issuer already ends in a slash, so the path comes without one: "/identity/" and
  // "new-password" give "/identity/new-password/" and the ticket.
  return `${issuerOf(requestUrl)}${path}/${ticket}`;
}

export const sendConfirmationMail = (account: Account, requestUrl: string) =>
  send({
    to: account.email,
    text: text(account.profile.language, 'mailConfirm'),
    link: link(account, requestUrl, 'confirm-email'),
  });

export const sendPasswordMail = (account: Account, requestUrl: string) =>
  send({
    to: account.email,
    text: text(account.profile.language, 'mailReset'),
    link: link(account, requestUrl, 'new-password'),
  });

/** Where the links in mails lead, and the app's request for a new password. */
export function mails(): Hono {
  const app = new Hono();
  app.get('/confirm-email/:ticket', (context) => {
    const account = findTicket(context.req.param('ticket'));
    if (!account) return context.html(expired(context.req.header('accept-language')), 400);
    account.isEmailConfirmed = true;
    tickets.delete(context.req.param('ticket'));
    return context.html(notice(account.profile.language, 'email', 'emailConfirmed'));
  });
  app.get('/new-password/:ticket', (context) => {
    const account = findTicket(context.req.param('ticket'));
    if (!account) return context.html(expired(context.req.header('accept-language')), 400);
    // The ticket has to survive this request, because the form posts back to the same path and is
    // checked against it again.
    return context.html(newPasswordForm({ language: account.profile.language, action: context.req.path }));
  });
  app.post('/new-password/:ticket', async (context) => {
    const account = findTicket(context.req.param('ticket'));
    if (!account) return context.html(expired(context.req.header('accept-language')), 400);
    const { language } = account.profile;
    const password = String((await context.req.parseBody())['password'] ?? '');
    // A missing field has become an empty text and fails here as too short; "Password" has eight
    // letters but is on the list of common ones. The ticket stays, so the form can be sent again.
    if (!isPassword(password)) {
      const view = { language, action: context.req.path, error: 'weakPassword' } as const;
      return context.html(newPasswordForm(view), 400);
    }
    account.password = password;
    // Refresh and access tokens are both checked against the sessions, so those issued under the
    // old password stop working at once.
    endSessions(account);
    tickets.delete(context.req.param('ticket'));
    return context.html(notice(language, 'newPassword', 'passwordChanged'));
  });
  app.post('/dbconnections/change_password', async (context) => {
    const { client_id: client, email, connection } = await context.req.json<Record<string, string>>();
    if (client !== environment.auth0.clientId || !email)
      return context.json({ error: 'invalid_request' }, 400);
    const account = findAccount(email);
    // The answer below is the same whether or not a mail went out, so the caller cannot learn from
    // it which addresses have an account.
    if (account && account.connection === connection) sendPasswordMail(account, context.req.url);
    return context.text("We've just sent you an email to reset your password.");
  });
  return app;
}

const expired = (language: string | undefined) => notice(normalizeLanguage(language), 'login', 'expired');
