/*
 * Renders the pages of the login as HTML. The functions take a view with the language, the address
 * of the login and the last error, and put shared pieces such as the alert and the email field
 * into a common page. Buttons post to addresses below that of the login, while links come back to
 * it with another step. The html helper escapes the texts put into it, so typed values can be
 * shown again.
 */
import { html } from 'hono/html';
import type { Language } from '../../src/app/core/texts/language.ts';
import { page } from '../page.ts';
import { say } from '../texts.ts';
import texts from './texts.json' with { type: 'json' };

/**
 * Taken from the JSON itself, so a key that is missing there does not compile.
 */
export type TextKey = keyof typeof texts;

export const text = (language: Language, key: TextKey, values?: Record<string, string>) =>
  say(texts[key], language, values);

/** What every form of a login needs: its address under which it goes on, and what went wrong last. */
export interface FormView {
  language: Language;
  action: string;
  error?: TextKey;
  email?: string;
}

/**
 * The keys serve as connection names in accounts, as steps and as the last part of the form's
 * address; the values are what people read. A new provider gets its link on both forms from here,
 * but Connection must know it too.
 */
const PROVIDERS = { 'google-oauth2': 'Google', apple: 'Apple' } as const;
export type Provider = keyof typeof PROVIDERS;
/**
 * The default turns a missing connection into "", which is no provider. A true result narrows the
 * type for providerForm.
 */
export const isProvider = (connection = ''): connection is Provider => connection in PROVIDERS;

const alert = ({ language, error }: FormView) =>
  error ? html`<p role="alert">${text(language, error)}</p>` : '';

const emailField = ({ language, email = '' }: FormView) =>
  html`<label
    >${text(language, 'email')}
    <input name="email" type="email" value="${email}" autocomplete="username" required />
  </label>`;

/**
 * The step, such as "apple", makes showStep open that provider's form.
 */
const providerLinks = ({ language, action }: FormView) =>
  Object.entries(PROVIDERS).map(
    ([connection, provider]) =>
      html`<a class="button" href="${action}?step=${connection}"
        >${text(language, 'continueWith', { provider })}</a
      >`,
  );

/**
 * The names email and password are the ones that logIn reads from the form.
 */
export const loginForm = (view: FormView) =>
  page(
    view.language,
    text(view.language, 'login'),
    html`${alert(view)}
      <form method="post" action="${view.action}/login">
        ${emailField(view)}
        <label
          >${text(view.language, 'password')}
          <input name="password" type="password" autocomplete="current-password" required />
        </label>
        <button class="primary">${text(view.language, 'login')}</button>
      </form>
      <a class="button link" href="${view.action}?step=forgot">${text(view.language, 'forgotPassword')}</a>
      ${providerLinks(view)}
      <a class="button link" href="${view.action}?step=signup">${text(view.language, 'toSignup')}</a>`,
  );

/**
 * After an error the phone number comes back as it was typed, and at first the field holds "+41 ".
 * The password has to be typed again.
 */
export const signupForm = (view: FormView & { phone?: string }) =>
  page(
    view.language,
    text(view.language, 'signup'),
    html`${alert(view)}
      <form method="post" action="${view.action}/signup">
        ${emailField(view)} ${newPasswordField(view.language, 'password')}
        <label
          >${text(view.language, 'phone')}
          <input name="phone" type="tel" value="${view.phone ?? '+41 '}" autocomplete="tel" required />
          <small>${text(view.language, 'phoneHint')}</small>
        </label>
        <button class="primary">${text(view.language, 'continue')}</button>
      </form>
      ${providerLinks(view)}
      <a class="button link" href="${view.action}?step=login">${text(view.language, 'toLogin')}</a>`,
  );

/**
 * Asking for a new code is a form of its own, because the required code field would otherwise stop
 * the browser from sending it empty. The phone number is shown as given, so callers mask it first.
 */
export const codeForm = (view: FormView & { phone: string }) =>
  page(
    view.language,
    text(view.language, 'code'),
    html`<p class="lead">${text(view.language, 'codeLead', { phone: view.phone })}</p>
      ${alert(view)}
      <form method="post" action="${view.action}/code">
        <label
          >${text(view.language, 'code')}
          <input name="code" inputmode="numeric" autocomplete="one-time-code" required />
        </label>
        <button class="primary">${text(view.language, 'continue')}</button>
      </form>
      <form method="post" action="${view.action}/new-code">
        <button class="link">${text(view.language, 'codeAgain')}</button>
      </form>`,
  );

/** Plays the page of another provider, which only asks who somebody is. */
export const providerForm = (view: FormView & { provider: Provider }) =>
  page(
    view.language,
    text(view.language, 'continueWith', { provider: PROVIDERS[view.provider] }),
    html`${alert(view)}
      <form method="post" action="${view.action}/${view.provider}">
        ${emailField(view)}
        <button class="primary">${text(view.language, 'continue')}</button>
      </form>
      <a class="button link" href="${view.action}?step=login">${text(view.language, 'toLogin')}</a>`,
  );

/**
 * Shows no error, because the forgot step answers with the same notice whatever was typed.
 */
export const forgotForm = (view: FormView) =>
  page(
    view.language,
    text(view.language, 'forgotPassword'),
    html`<p class="lead">${text(view.language, 'resetLead')}</p>
      <form method="post" action="${view.action}/forgot">
        ${emailField(view)}
        <button class="primary">${text(view.language, 'continue')}</button>
      </form>
      <a class="button link" href="${view.action}?step=login">${text(view.language, 'login')}</a>`,
  );

/**
 * Posts to the action itself, with nothing added. The label is newPassword, but the field is still
 * sent as password.
 */
export const newPasswordForm = (view: FormView) =>
  page(
    view.language,
    text(view.language, 'newPassword'),
    html`${alert(view)}
      <form method="post" action="${view.action}">
        ${newPasswordField(view.language, 'newPassword')}
        <button class="primary">${text(view.language, 'continue')}</button>
      </form>`,
  );

/**
 * Without back there is no button, as for an expired login, which has no address to return to.
 */
export const notice = (language: Language, title: TextKey, lead: TextKey, back?: string) =>
  page(
    language,
    text(language, title),
    html`<p class="lead">${text(language, lead)}</p>
      ${back ? html`<a class="button primary" href="${back}">${text(language, 'login')}</a>` : ''}`,
  );

/**
 * The eight characters are checked by the browser alone; signUp applies isPassword on the server.
 * The forms above may use this constant because they run after the module has loaded.
 */
const newPasswordField = (language: Language, label: TextKey) =>
  html`<label
    >${text(language, label)}
    <input name="password" type="password" autocomplete="new-password" minlength="8" required />
    <small>${text(language, 'passwordHint')}</small>
  </label>`;
