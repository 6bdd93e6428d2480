import { type Language, normalizeLanguage } from '@vylo/core/texts/language';
import { environment } from './environment';

const SECONDS_PER_WEEK = 7 * 24 * 60 * 60;

export const isDev = (): boolean => !environment.production;

/**
 * Compares dotted versions by their numbers; a missing one counts as 0.
 * What cannot be read is never lower: a wrong "true" would lock everybody out.
 */
export function isVersionLower(current: string | undefined, required: string | undefined): boolean {
  const [a, b] = [numbersOf(current), numbersOf(required)];
  if (!a || !b) return false;
  const length = Math.max(a.length, b.length);
  const difference = Array.from({ length }, (_, index) => (a[index] ?? 0) - (b[index] ?? 0)).find(Boolean);
  return difference !== undefined && difference < 0;
}

const numbersOf = (version: string | undefined): number[] | undefined =>
  /^\d+(\.\d+)*$/.test(version ?? '') ? version?.split('.').map(Number) : undefined;

/** An update that the user may skip is offered once a week. `lastClosed` in seconds since 1970. */
export const shouldShowUpdateModal = (lastClosed: number): boolean =>
  Date.now() / 1000 - lastClosed > SECONDS_PER_WEEK;

/**
 * What a developer asks for in the address that starts the app, such as
 * `?language=fr&trackingGroup=40&biometrics=on`. Read once: the router drops it later.
 */
const wishes = new URLSearchParams(isDev() ? globalThis.location?.search : '');

/** Comes before the user's own language. */
export const deviceLanguage = (): string | undefined => wishes.get('language') ?? undefined;

export const defaultLanguage = (): Language => normalizeLanguage(globalThis.navigator.language);

export function storedTrackingGroupId(): number | undefined {
  const group = Number(wishes.get('trackingGroup') ?? NaN);
  return Number.isInteger(group) && group >= 0 && group <= 100 ? group : undefined;
}

/** Lets a browser play a phone with a fingerprint reader. */
export const mockBiometricAvailability = wishes.get('biometrics') === 'on';
