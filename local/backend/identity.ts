/*
 * Handles a person's profile and the settings around it: consent to mails, phone number,
 * personalisation, guest accounts and the identity check. Id and email address belong to the
 * account rather than the profile, so profileOf adds them to each profile sent, and a new address
 * goes through changeEmail. A profile update is checked as a whole by findProblem before its first
 * change.
 */
import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import { normalizeLanguage } from '../../src/app/core/texts/language.ts';
import type {
  DataManagement,
  Personalisation,
  UserProfile,
} from '../../src/app/profile/public/user-profile.ts';
import { type Account, addAccount, changeEmail, findAccount, removeAccount } from '../accounts.ts';
import { sendConfirmationMail } from '../identity/mails.ts';
import { isCommonPassword, isEmail } from '../identity/rules.ts';
import { endSessions } from '../identity/sessions.ts';
import { refuse } from './refuse.ts';
import type { Signed } from './signed.ts';
import { changeInsurance } from './onboarding.ts';

/** What a person may change of the own profile; the rest has ways of its own. */
const WRITABLE = [
  'language',
  'firstName',
  'lastName',
  'gender',
  'birthdate',
  'street',
  'zipCode',
  'city',
  'termsAcceptVersion',
  'height',
  'weight',
  'conditions',
  'takeMedicaments',
  'allergicMedicaments',
] as const satisfies (keyof UserProfile)[];

/**
 * Id and email come after the spread, so the account's values win over any that the profile might
 * hold.
 */
const profileOf = ({ id, email, profile }: Account): UserProfile => ({ ...profile, userId: id, email });
/**
 * Every character but unaccented letters, digits and the underscore becomes a hyphen: "ab:1.2"
 * gives "channel-ab-1-2".
 */
const channelOf = ({ id }: Account) => ({ channelId: `channel-${id.replace(/\W/g, '-')}` });

/** The person's own data and the ways to reach the person. */
export function identity(): Hono<Signed> {
  const app = new Hono<Signed>();
  app.get('/profiles', (context) => context.json(profileOf(context.get('account'))));
  app.put('/profiles', async (context) => {
    const account = context.get('account');
    const wanted = await context.req.json<Partial<UserProfile>>();
    // Must stay ahead of the changes: a refused request then leaves everything as it was, and no
    // mail goes out.
    const problem = findProblem(account, wanted);
    if (problem) return refuse(context, 400, problem);
    // An app may send back the whole profile with the old address in it; only a different one
    // leads to a change and a mail.
    if (wanted.email && wanted.email !== account.email) {
      changeEmail(account, wanted.email);
      sendConfirmationMail(account, context.req.url);
    }
    if (wanted.basicInsurance) changeInsurance(account, wanted.basicInsurance);
    // Asks whether a field was sent, not whether it has a value: a height of null overwrites the
    // old one, while fields left out stay. Fields that aren't in WRITABLE are passed over without
    // an error.
    const changes = WRITABLE.filter((field) => field in wanted).map((field) => [field, wanted[field]]);
    Object.assign(account.profile, Object.fromEntries(changes));
    return context.json(profileOf(account));
  });
  app.delete('/profiles', (context) => {
    endSessions(context.get('account'));
    removeAccount(context.get('account'));
    return context.body(null, 204);
  });

  app.get('/email-channel', (context) => context.json(channelOf(context.get('account'))));
  app.post('/accept-emails', (context) => {
    context.get('account').profile.acceptEmails = true;
    return context.json(channelOf(context.get('account')));
  });
  app.delete('/accept-emails', (context) => {
    context.get('account').profile.acceptEmails = false;
    return context.body(null, 204);
  });
  app.post('/resend-verification-mail', (context) => {
    sendConfirmationMail(context.get('account'), context.req.url);
    return context.body(null, 204);
  });
  app.put('/update-phone', (context) => {
    const { authenticator, profile } = context.get('account');
    if (!authenticator) return refuse(context, 409, 'NO_PHONE_NUMBER');
    // The number comes from the authenticator, not from the request, so the request needs no body.
    profile.phoneNumber = authenticator.phone;
    return context.body(null, 204);
  });

  app.patch('/personalisation', async (context) => {
    const { profile } = context.get('account');
    // Merges one level deep: fields that were sent replace the old ones, nested objects included,
    // and the others stay.
    profile.personalisation = { ...profile.personalisation, ...(await context.req.json<Personalisation>()) };
    return context.json(profile.personalisation);
  });
  app.patch('/datamanagement', async (context) => {
    const { kuravo } = await context.req.json<DataManagement>();
    // Refuses a missing value and the text "false" alike; only a real boolean is stored.
    if (typeof kuravo !== 'boolean') return refuse(context, 400, 'INVALID_INPUT');
    context.get('account').profile.dataManagement = { kuravo };
    return context.body(null, 204);
  });

  app.post('/create-guest-profile/:language', (context) => {
    const password = randomUUID();
    const language = normalizeLanguage(context.req.param('language'));
    // The password is made up here, so the caller learns it from this answer.
    const { id, email } = addAccount({ password, profile: { language, phoneNumber: null } });
    return context.json({ userId: id, email, password }, 201);
  });

  app.post('/kyc/ident/transaction', (context) => {
    const transaction = { status: 'UNVERIFIED', transactionCode: randomUUID(), modified: now() } as const;
    const account = context.get('account');
    // A new transaction takes the place of the former one, so starting again also sets the status
    // back to UNVERIFIED.
    account.profile.pxlTransaction = transaction;
    account.identityCheckOrigin = context.req.header('origin');
    return context.json(transaction, 201);
  });
  app.get('/kyc/transaction', (context) => {
    const { pxlTransaction } = context.get('account').profile;
    return pxlTransaction ? context.json(pxlTransaction) : refuse(context, 404, 'NO_TRANSACTION');
  });
  return app;
}

function findProblem(
  account: Account,
  { email, birthdate, language }: Partial<UserProfile>,
): string | undefined {
  if (email !== undefined && !isEmail(email)) return 'INVALID_EMAIL_ADDRESS';
  // A free address falls back to the account itself and passes, as does the person's own address;
  // only an address of another account makes the two differ.
  if (email && (findAccount(email) ?? account) !== account) return 'EMAIL_ALREADY_EXISTS';
  // The identity service looks at the password again when the address changes.
  if (email && isCommonPassword(account.password ?? '')) return 'PASSWORD_TOO_COMMON';
  // The negated comparison also catches dates that can't be read: "abc" gives an invalid date, for
  // which every such comparison is false, so a plain check for a date in the future would let it
  // through.
  if (birthdate && !(new Date(birthdate) < new Date())) return 'INVALID_BIRTHDATE';
  if (language && normalizeLanguage(language) !== language) return 'INVALID_LANGUAGE';
  return undefined;
}

const now = () => new Date().toISOString();
