/*
 * Leads somebody from the app's authorize request through the login forms and back to the app. A
 * valid request is stored as a login, and the later requests find it again by the id in their
 * address, through withLogin. A step shows a form, asks for an SMS code, or ends the visit: finish
 * returns a code to the app, answer an error. What should happen after the SMS code waits in the
 * login as a callback, so logging in and signing up share the same code step.
 */
import { type Context, Hono } from 'hono';
import { environment } from '../../src/app/core/settings/environment.ts';
import { normalizeLanguage } from '../../src/app/core/texts/language.ts';
import { getInsurer } from '../../src/app/profile/public/insurer-lookup.ts';
import { type Account, type Connection, addAccount, findAccount } from '../accounts.ts';
import {
  type FormView,
  codeForm,
  forgotForm,
  isProvider,
  loginForm,
  notice,
  providerForm,
  signupForm,
} from './forms.ts';
import { type Login, answer, findLogin, finish, sendCode, startLogin } from './logins.ts';
import { sendConfirmationMail, sendPasswordMail } from './mails.ts';
import { isEmail, isPassword, maskPhoneNumber, toPhoneNumber } from './rules.ts';

type Form = Record<string, string>;

/** The login page: sign in, sign up, the second factor, other providers. */
export function authorize(appOrigins: string[]): Hono {
  const app = new Hono();
  app.get('/authorize', (context) => {
    const asked = context.req.query();
    const problem = findProblem(asked, appOrigins);
    // Shown as plain text instead of being sent to redirect_uri, since that address may be what
    // failed the check.
    if (problem) return context.text(problem, 400);
    // A silent request cannot show a form. It is answered before startLogin, so no login is stored
    // for it.
    if (asked['prompt'] === 'none') {
      return answer(context, asked, { error: 'login_required', error_description: 'Login required' });
    }
    const login = startLogin(asked, normalizeLanguage(asked['ui_locales']));
    // connection wins over screen_hint. "signup" opens the sign-up form, and an unknown value
    // falls through to the login form.
    return showStep(context, login, asked['connection'] ?? asked['screen_hint']);
  });
  app.get(
    '/login/:id',
    withLogin((context, login) => showStep(context, login, context.req.query('step'))),
  );
  app.post('/login/:id/login', withLogin(logIn));
  app.post('/login/:id/signup', withLogin(signUp));
  app.post('/login/:id/code', withLogin(checkCode));
  app.post('/login/:id/new-code', withLogin(sendNewCode));
  app.post('/login/:id/forgot', withLogin(forgot));
  // Must stay last: routes are tried in the order they are added, and :provider would also take
  // "signup" or "code".
  app.post('/login/:id/:provider', withLogin(logInElsewhere));
  return app;
}

function findProblem(asked: Form, appOrigins: string[]): string | undefined {
  const { client_id: client, redirect_uri: target = '', response_type: type } = asked;
  // The slash after the origin matters: without it, an origin ending in port 42 would also let
  // port 4200 through.
  const isOurs =
    target === environment.auth0.nativeRedirectUri ||
    appOrigins.some((origin) => target === origin || target.startsWith(`${origin}/`));
  if (client !== environment.auth0.clientId) return 'Unknown client.';
  if (!isOurs) return 'Callback URL mismatch.';
  if (type !== 'code') return 'Unsupported response type.';
  if (!asked['code_challenge'] || asked['code_challenge_method'] !== 'S256')
    return 'Code challenge required.';
  return undefined;
}

const withLogin =
  (step: (context: Context, login: Login, form: Form) => Response | Promise<Response>) =>
  async (context: Context) => {
    const login = findLogin(context.req.param('id') ?? '');
    // finish removes the login, so a form sent again from the browser's history ends here. The
    // language then has to come from the browser, as no login can tell it.
    if (!login) {
      const language = normalizeLanguage(context.req.header('accept-language'));
      return context.html(notice(language, 'login', 'expired'), 400);
    }
    return step(context, login, (await context.req.parseBody()) as Form);
  };

/**
 * Later values win, so an email that was just typed replaces the login_hint. The action carries
 * the /identity prefix, which the routes above leave out.
 */
const viewOf = (login: Login, more: Partial<FormView> = {}): FormView => ({
  language: login.language,
  action: `/identity/login/${login.id}`,
  email: login.asked['login_hint'],
  ...more,
});

function showStep(context: Context, login: Login, step: string | undefined) {
  if (isProvider(step)) return context.html(providerForm({ ...viewOf(login), provider: step }));
  if (step === 'signup') return context.html(signupForm(viewOf(login)));
  if (step === 'forgot') return context.html(forgotForm(viewOf(login)));
  return context.html(loginForm(viewOf(login)));
}

function logIn(context: Context, login: Login, { email, password }: Form) {
  const account = findAccount(email);
  // The first test keeps an account without a password from matching a form without one. An
  // unknown email and a wrong password get the same message.
  if (!account?.password || account.password !== password) {
    return context.html(loginForm(viewOf(login, { email, error: 'wrongCredentials' })), 400);
  }
  if (!account.asksForCode || !account.authenticator) return finish(context, login, account);
  return askForCode(context, login, account.authenticator.phone, () => account);
}

function signUp(context: Context, login: Login, { email = '', password = '', phone = '' }: Form) {
  const known = findAccount(email);
  // Comes before the field checks: whoever already uses another provider is sent back to the app
  // whatever else the form holds.
  if (known && isProvider(known.connection)) return sendToMainIdentity(context, login, known);
  const phoneNumber = toPhoneNumber(phone);
  // The first failing check supplies the message, so a taken email is reported before a weak
  // password.
  const error =
    (!isEmail(email) && 'invalidEmail') ||
    (known && 'emailTaken') ||
    (!isPassword(password) && 'weakPassword') ||
    (!phoneNumber && 'invalidPhone');
  if (error || !phoneNumber) {
    return context.html(
      signupForm({ ...viewOf(login, { email, error: error || 'invalidPhone' }), phone }),
      400,
    );
  }
  // The account is created inside this callback, after the right code. A sign-up abandoned before
  // that leaves no account behind.
  return askForCode(context, login, phoneNumber, () => {
    const account = addAccount({
      email,
      password,
      isEmailConfirmed: false,
      profile: { ...wishesOf(login), phoneNumber },
    });
    sendConfirmationMail(account, context.req.url);
    return account;
  });
}

/** What somebody chose as a guest before signing up. */
function wishesOf({ asked, language }: Login) {
  const insurer = getInsurer(asked['insurerId']);
  return {
    language,
    basicInsurance: insurer ? { insurerId: insurer.id, fophId: insurer.fophId } : null,
    termsAcceptVersion: asked['termsAcceptVersion'],
  };
}

function askForCode(context: Context, login: Login, phone: string, go: () => Account) {
  // Replaces what was pending, so an earlier code of this login stops working.
  sendCode(login, phone, go);
  return context.html(codeForm({ ...viewOf(login), phone: maskPhoneNumber(phone) }));
}

function checkCode(context: Context, login: Login, { code }: Form) {
  const { pending } = login;
  if (!pending) return showStep(context, login, 'login');
  // go creates the account or hands over the known one. finish then deletes the login, so the same
  // code cannot create a second account.
  if (pending.code === code?.trim()) return finish(context, login, pending.go());
  const view = viewOf(login, { error: 'wrongCode' });
  // pending stays as it is, so the same code can be tried again.
  return context.html(codeForm({ ...view, phone: maskPhoneNumber(pending.phone) }), 400);
}

function sendNewCode(context: Context, login: Login) {
  const { pending } = login;
  // Keeps the phone number and the callback, and changes just the code.
  return pending ? askForCode(context, login, pending.phone, pending.go) : showStep(context, login, 'login');
}

function forgot(context: Context, login: Login, { email }: Form) {
  const account = findAccount(email);
  // The notice below is the same whether or not a mail went out.
  if (account?.password) sendPasswordMail(account, context.req.url);
  const back = `${viewOf(login).action}?step=login`;
  return context.html(notice(login.language, 'forgotPassword', 'resetSent', back));
}

function logInElsewhere(context: Context, login: Login, { email = '' }: Form) {
  const connection = context.req.param('provider') as Connection;
  // The cast above proves nothing, since the address can hold any text. This test does.
  if (!isProvider(connection)) return showStep(context, login, 'login');
  if (!isEmail(email)) {
    const view = viewOf(login, { email, error: 'invalidEmail' });
    return context.html(providerForm({ ...view, provider: connection }), 400);
  }
  const known = findAccount(email);
  if (known && known.connection !== connection) return sendToMainIdentity(context, login, known);
  // No password or SMS code is asked here. An unknown email gets its account at once, with the
  // choices made as a guest.
  return finish(context, login, known ?? addAccount({ email, connection, profile: wishesOf(login) }));
}

/** One person, one account: a second way in is refused, with the way that works. */
const sendToMainIdentity = (context: Context, login: Login, { connection, email }: Account) =>
  answer(context, login.asked, {
    error: 'access_denied',
    error_description: `MUST_USE_MAIN_IDENTITY:${connection}:${email}`,
  });
