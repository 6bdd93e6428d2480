/**
 * What the backend keeps about a person's health: each appointment, call-back, document, assessment,
 * prescription and message stands here once. The dossier lists them all, home reminds of what is to come,
 * and each area reads and changes its own kind, whose function fills in what nobody said:
 *
 *   const prescriptions = recordKind('PRESCRIPTION', ({ dateTime }) => ({ issueDateTime: dateTime, … }));
 *   prescriptions.of(account)
 *   prescriptions.find(account, id)                     write to the record to change it
 *   prescriptions.add(account, { status: 'EXPIRED' })
 *   prescriptions.remove(account, id)                   false when there is none
 *
 * Samples stand in accounts.json under "dossier", in the words of `fromNow`:
 *   { "type": "PRESCRIPTION", "dateTime": "-3d 09:30", "status": "EXPIRED" }
 * `times` makes many of one, each a day older than the one before.
 * A journey names its own: `world.newPerson('insured', { dossier: [{ type: 'PRESCRIPTION' }] })`.
 */
import { randomUUID } from 'node:crypto';
import { subDays } from 'date-fns';
import type { DossierItemOf } from '../../src/app/dossier/public/dossier-item.ts';
import type { DossierItemType } from '../../src/app/dossier/public/dossier-item-type.ts';
import type { Account } from '../accounts.ts';
import { fromNow } from '../from-now.ts';
import { keptFor } from '../kept.ts';

export interface HealthRecord {
  id: string;
  type: DossierItemType;
  /** The moment it belongs to: when it was made, or when the appointment begins. */
  dateTime: string;
  /** The ids of labels. */
  labels: string[];
  read: boolean;
}

/** What is known of a record before its kind fills in the rest. */
export type Sample = Pick<HealthRecord, 'type'> &
  Partial<HealthRecord> & { times?: number } & Record<string, unknown>;

/** What a record has because of its kind, such as the fields of `Prescription`. */
type Details<Type extends DossierItemType> = Omit<DossierItemOf<Type>, keyof HealthRecord>;

type FillIn = {
  [Type in DossierItemType]: (
    record: HealthRecord & Partial<Details<Type>>,
    account: Account,
  ) => Details<Type>;
};
const kinds: Partial<FillIn> = {};

/** All records of a person, of every kind. */
export const recordsOf = keptFor((account) =>
  fromNow(account.dossier, account.profile.language)
    .flatMap(repeat)
    .map((sample) => toRecord(sample, account)),
);

function repeat({ times = 1, ...sample }: Sample): Sample[] {
  const dateTime = sample.dateTime ?? new Date().toISOString();
  const older = Array.from({ length: times - 1 }, (_, index) => ({
    ...sample,
    id: randomUUID(),
    dateTime: subDays(dateTime, index + 1).toISOString(),
  }));
  return [sample, ...older];
}

function toRecord(sample: Sample, account: Account): HealthRecord {
  const record = { id: randomUUID(), dateTime: new Date().toISOString(), labels: [], read: true, ...sample };
  return { ...kinds[sample.type]?.(record, account), ...record };
}

export function recordKind<Type extends DossierItemType>(type: Type, fillIn: FillIn[Type]) {
  type Kept = HealthRecord & Details<Type>;
  kinds[type] = fillIn;
  const of = (account: Account) =>
    recordsOf(account).filter((record): record is Kept => record.type === type);
  const find = (account: Account, id: string) => of(account).find((record) => record.id === id);
  return {
    of,
    find,
    add(account: Account, known: Partial<Kept> = {}): Kept {
      const record = toRecord({ ...known, type }, account) as Kept;
      recordsOf(account).push(record);
      return record;
    },
    remove(account: Account, id: string): boolean {
      const record = find(account, id);
      if (record) recordsOf(account).splice(recordsOf(account).indexOf(record), 1);
      return record !== undefined;
    },
  };
}
