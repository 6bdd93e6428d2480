import { TZDate } from '@date-fns/tz';
import type { Language } from '../src/app/core/texts/language.ts';

const MINUTE = 60_000;
const DAY_OF_YEAR = /^next (\d\d-\d\d)$/;
const TIME = /^([+-]\d+)([dhm])(?: (\d\d):(\d\d))?$/;

/**
 * Sample data that never grows old: "+4d 17:45" is Swiss time in four days, "-30d" that day without a time,
 * "+20h" and "-5m" count from this minute, "next 12-31" is the coming end of the year. A text in four languages becomes the one in the given language.
 */
export function fromNow<Data>(data: Data, language: Language): Data {
  return JSON.parse(JSON.stringify(data), (_key, value: unknown) => {
    if (typeof value === 'string') return toTime(value);
    return isText(value) ? value[language] : value;
  }) as Data;
}

function toTime(text: string): string {
  const dayOfYear = DAY_OF_YEAR.exec(text)?.[1];
  if (dayOfYear) return nextDay(dayOfYear);
  const [, amount, unit, hour, minute] = TIME.exec(text) ?? [];
  if (!unit) return text;
  if (unit !== 'd')
    return new Date(Date.now() + Number(amount) * (unit === 'h' ? 60 : 1) * MINUTE).toISOString();
  const day = TZDate.tz('Europe/Zurich');
  day.setDate(day.getDate() + Number(amount));
  day.setHours(Number(hour ?? 12), Number(minute ?? 0), 0, 0);
  return hour ? new Date(day.getTime()).toISOString() : day.toISOString().slice(0, 10);
}

function nextDay(dayOfYear: string): string {
  const today = TZDate.tz('Europe/Zurich').toISOString();
  const year = Number(today.slice(0, 4)) + (dayOfYear < today.slice(5, 10) ? 1 : 0);
  return `${year}-${dayOfYear}`;
}

const isText = (value: unknown): value is Record<Language, string> =>
  typeof value === 'object' && value !== null && 'de' in value && 'fr' in value;
