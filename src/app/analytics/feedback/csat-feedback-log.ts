import type { CsatServiceKey } from './csat-feedback';

export interface CsatFeedbackLogEntry {
  /** When the service was used, in milliseconds since 1970. */
  timestamp: number;
  /** The user has seen the question; until then it is pending. */
  displayed: boolean;
}

/** Which services a person was asked about, or will be, in the order of their use. */
export type CsatFeedbackLog = Readonly<Partial<Record<CsatServiceKey, CsatFeedbackLogEntry>>>;

const DAY = 24 * 60 * 60 * 1000;
const REST_FROM_ALL = 14 * DAY;
const REST_FROM_SAME = 90 * DAY;

/** A service was used: its question takes the place of the one that waits, unless people were asked lately. */
export function recordCsatConversion(
  log: CsatFeedbackLog,
  key: CsatServiceKey,
  now: number,
): CsatFeedbackLog {
  const wasShownWithin = (entry: CsatFeedbackLogEntry | undefined, time: number) =>
    entry?.displayed && entry.timestamp > now - time;
  const isResting =
    Object.values(log).some((entry) => wasShownWithin(entry, REST_FROM_ALL)) ||
    wasShownWithin(log[key], REST_FROM_SAME);
  if (isResting) return log;
  const shown = Object.entries(log).filter(([, { displayed }]) => displayed);
  return { ...Object.fromEntries(shown), [key]: { timestamp: now, displayed: false } };
}

/** People are asked on the day itself or never, and never after a call for help, whatever they did before. */
export function findPendingCsatServiceKey(log: CsatFeedbackLog, now: number): CsatServiceKey | undefined {
  const today = new Date(now).toDateString();
  return (Object.keys(log) as CsatServiceKey[]).find((key) => {
    const entry = log[key];
    const isFromToday = entry && new Date(entry.timestamp).toDateString() === today;
    return isFromToday && !entry.displayed && key !== 'Emergency';
  });
}

export function markCsatFeedbackDisplayed(log: CsatFeedbackLog, key: CsatServiceKey): CsatFeedbackLog {
  const entry = log[key];
  return entry ? { ...log, [key]: { ...entry, displayed: true } } : log;
}

/** What the device remembers; a damaged log counts as none. */
export const readCsatFeedbackLog = (stored: unknown): CsatFeedbackLog =>
  isRecord(stored) && !Array.isArray(stored) && Object.values(stored).every(isEntry) ? stored : {};

const isEntry = (value: unknown): boolean =>
  isRecord(value) && typeof value['timestamp'] === 'number' && typeof value['displayed'] === 'boolean';

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null;
