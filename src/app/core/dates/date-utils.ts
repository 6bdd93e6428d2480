import { format, isValid, parse } from 'date-fns';
import { type DateInput, readLocally } from './read-date';

const DAY = '(?<day>0?[1-9]|[12]\\d|3[01])';
const MONTH = '(?<month>0?[1-9]|1[0-2])';
const YEAR = '(?<year>(?:19|20)?\\d{2})';
const DAY_FIRST = new RegExp(`^${DAY}\\.${MONTH}\\.${YEAR}$`);
const YEAR_FIRST = new RegExp(`^${YEAR}-${MONTH}-${DAY}$`);
const YEAR_IN_MS = 31_557_600_000;

/** What people type, such as 1.5.90, and what the store holds. Gives midnight of that day on this device. */
export function parseSwissDate(text: string | null | undefined): Date | null {
  // Keyboards add a blank to what they complete.
  const typed = text?.trim() ?? '';
  const found = DAY_FIRST.exec(typed) ?? YEAR_FIRST.exec(typed);
  if (!found?.groups) return null;
  const { day, month, year } = found.groups;
  const date = new Date(fullYear(Number(year)), Number(month) - 1, Number(day));
  return date.getDate() === Number(day) ? date : null;
}

/** Two digits mean 1930 to 2029. */
const fullYear = (year: number): number => (year > 99 ? year : year + (year < 30 ? 2000 : 1900));

/** The text of a date field after a keystroke: a day or month that is complete gets its dot. */
export function autoInsertDateDots(text: string): string | null {
  if (!text) return null;
  if (text.endsWith('..')) return text.slice(0, -1);
  const last = text.slice(-1);
  return /\d/.test(last) ? withDot(withDot(text.slice(0, -1)) + last) : text;
}

/** A first digit above 3 is a whole day, one above 1 a whole month. */
function withDot(text: string): string {
  const parts = text.split('.');
  const isComplete = [/^(\d\d|[4-9])$/, /^(\d\d|[2-9])$/][parts.length - 1];
  return isComplete?.test(parts.at(-1) ?? '') ? `${text}.` : text;
}

/** Counted in years of 365.25 days. */
export const ageInYears = (date: DateInput): number =>
  Math.floor((Date.now() - readLocally(date).getTime()) / YEAR_IN_MS);

export function convertDateFormat(text: string, from: string, to: string): string | null {
  if (!text || !from || !to) return null;
  const date = parse(text, from, new Date());
  return isValid(date) ? format(date, to) : null;
}
