import type { DoctorConnection, HealthProvider } from '../../src/app/doctors/public/health-provider.ts';
import type { Account } from '../accounts.ts';
import { keptFor } from '../kept.ts';
import { PROVIDERS, connects } from './providers.ts';

/** In accounts.json, by the ids of providers.ts. */
export interface DoctorsSample {
  favorites?: string[];
  /** Through whom connections run: a doctor, or a practice for all its doctors. */
  connections?: string[];
  /** Practices that may be written to. */
  messages?: string[];
}

interface Connection {
  askedAt: number;
  isEnded: boolean;
}

/** What a person has to do with doctors. */
export const ownDoctorsOf = keptFor(({ doctors }) => ({
  favorites: new Set(doctors.favorites),
  connections: new Map(
    doctors.connections?.map((id): [string, Connection] => [id, { askedAt: 0, isEnded: false }]),
  ),
  messages: new Set(doctors.messages),
}));

/** A practice looks up its patient first. */
const TIME_TO_ANSWER = 3000;

export function connectionOf(account: Account, connectId: string): DoctorConnection | undefined {
  const connection = ownDoctorsOf(account).connections.get(connectId);
  if (!connection) return undefined;
  const isPractice = PROVIDERS.some(({ id, type }) => id === connectId && type === 'ZR_ORGANIZATION');
  return { status: statusOf(connection, connectId), connectionType: isPractice ? 'ORGANIZATION' : 'DOCTOR' };
}

function statusOf({ askedAt, isEnded }: Connection, connectId: string): DoctorConnection['status'] {
  if (isEnded) return 'DISCONNECTED';
  const answer = connects.get(connectId)?.answer;
  if (answer === 'NEVER' || Date.now() - askedAt < TIME_TO_ANSWER) return 'PROCESSING';
  return answer === 'NO' ? 'REJECTED' : 'CONNECTED';
}

export const isConnectedWith = (account: Account, connectId: string): boolean =>
  connectionOf(account, connectId)?.status === 'CONNECTED';

/** A provider as the person sees it. Guests see what everybody sees. */
export function seenBy(account: Account | undefined, provider: HealthProvider): HealthProvider {
  if (!account) return provider;
  const { favorites, messages } = ownDoctorsOf(account);
  const doctorConnect = provider.extensions?.doctorConnect;
  return {
    ...provider,
    favorite: favorites.has(provider.id),
    organization: {
      ...provider.organization,
      medicalMessageActive: messages.has(provider.organization.id),
    },
    extensions: {
      ...provider.extensions,
      doctorConnect: {
        ...doctorConnect,
        connection: connectionOf(account, doctorConnect?.connectId ?? provider.id),
      },
    },
  };
}
