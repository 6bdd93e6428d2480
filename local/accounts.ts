import { randomInt, randomUUID } from 'node:crypto';
import { readFileSync } from 'node:fs';
import type { PersonalLabel } from '../src/app/dossier/public/personal-label.ts';
import type { UserProfile } from '../src/app/profile/public/user-profile.ts';
import type { ApprovalSample } from './backend/approvals.ts';
import type { Bookmarks } from './backend/bookmarks.ts';
import type { DoctorsSample } from './backend/own-doctors.ts';
import type { Sample } from './backend/records.ts';
import { currentTerms } from './content/published.ts';

export type Connection = 'Username-Password-Authentication' | 'google-oauth2' | 'apple';

/** A person with an account: what the identity service knows, and the profile that the backend keeps. */
export interface Account {
  id: string;
  email: string;
  /** None for those who come through another provider. */
  password?: string;
  connection: Connection;
  isEmailConfirmed: boolean;
  /** Where SMS codes go; null after it was removed. */
  authenticator: { id: string; phone: string } | null;
  /** The second factor is asked for at every login, not only for changes to the account. */
  asksForCode: boolean;
  /** How long an access token lives. The app renews it in the last minute. */
  tokenSeconds: number;
  loginCount: number;
  /** The health records to begin with. */
  dossier: Sample[];
  /** The time frames that Kuravo has granted, to begin with. */
  approvals: ApprovalSample[];
  /** What the person marks them with. */
  labels: PersonalLabel[];
  /** Who the person has to do with, to begin with. */
  doctors: DoctorsSample;
  /** What the person has marked in the lexicons, to begin with. */
  bookmarks: Bookmarks;
  profile: UserProfile;
  /** Where the app ran that began the last identity check. */
  identityCheckOrigin?: string | undefined;
}

/** How an account differs from the usual one. */
export type AccountDetails = Partial<Omit<Account, 'id' | 'authenticator' | 'profile'>> & {
  profile?: Partial<UserProfile>;
};

/** The accounts that are there from the start: one for each case that screens depend on. */
export interface NamedAccount {
  case: string;
  email: string;
  remark: string;
  details: AccountDetails;
}

export const namedAccounts = JSON.parse(
  readFileSync(new URL('accounts.json', import.meta.url), 'utf8'),
) as NamedAccount[];

const accounts = new Map<string, Account>();

export const allAccounts = () => [...accounts.values()];
export const findAccount = (email = '') => accounts.get(email.trim().toLowerCase());
export const findAccountById = (id: unknown) => allAccounts().find((account) => account.id === id);

export function addAccount(details: AccountDetails = {}): Account {
  const connection = details.connection ?? 'Username-Password-Authentication';
  const hasPassword = connection === 'Username-Password-Authentication';
  const insurance = details.profile?.basicInsurance;
  const profile: UserProfile = {
    language: 'de',
    phoneNumber: hasPassword ? `+4179${randomInt(1_000_000, 10_000_000)}` : null,
    trackingGroupId: -1,
    acceptEmails: false,
    termsAcceptVersion: currentTerms(),
    dataManagement: { kuravo: false },
    ...details.profile,
    basicInsurance: insurance?.insurerId ? { confirmed: new Date().toISOString(), ...insurance } : null,
    personalisation: { familyCare: null, ...details.profile?.personalisation },
  };
  const account: Account = {
    email: `${randomUUID().slice(0, 8)}@vylo.example`,
    isEmailConfirmed: true,
    asksForCode: false,
    tokenSeconds: 24 * 60 * 60,
    loginCount: 0,
    dossier: [],
    approvals: [],
    labels: [],
    doctors: {},
    bookmarks: {},
    ...details,
    password: hasPassword ? (details.password ?? 'Vylo-2026') : undefined,
    id: `${hasPassword ? 'auth0' : connection}|${randomUUID()}`,
    connection,
    authenticator: profile.phoneNumber ? newAuthenticator(profile.phoneNumber) : null,
    profile,
  };
  accounts.set(account.email.toLowerCase(), account);
  return account;
}

export const newAuthenticator = (phone: string) => ({ id: `sms|dev_${randomUUID().slice(0, 12)}`, phone });

export function changeEmail(account: Account, email: string): void {
  removeAccount(account);
  Object.assign(account, { email, isEmailConfirmed: false });
  accounts.set(email.toLowerCase(), account);
}

export const removeAccount = (account: Account) => accounts.delete(account.email.toLowerCase());

/** Only the named accounts are left, as they were at the start. */
export function resetAccounts(): void {
  accounts.clear();
  namedAccounts.forEach(({ email, details }) => addAccount({ ...details, email }));
}

resetAccounts();
