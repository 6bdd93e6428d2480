export type PlaceholderValues = Readonly<Record<string, string | number | null | undefined>>;

/** Fills every "#name#" that has a value, in one pass: what a value holds stays as it is. */
export const fillPlaceholders = (text: string, values: PlaceholderValues): string =>
  text.replace(/#(\w+)#/g, (placeholder, name: string) =>
    Object.hasOwn(values, name) ? String(values[name] ?? '') : placeholder,
  );

/** Letters without an accent to take away. People, and practices, write them like this. */
const PLAIN: Readonly<Record<string, string>> = { ł: 'l', đ: 'd', ð: 'd', ı: 'i', ø: 'o' };

/**
 * What two texts are compared by when people search: small letters without accents.
 * The result is as long as the text, so that a place found in the one is the place in the other.
 */
export const normalizeForSearch = (text: string): string =>
  text
    .normalize('NFC')
    .replace(/[^ -~]/gu, (sign) => sign.normalize('NFD').slice(0, sign.length))
    .toLowerCase()
    .replace(/[^ -~]/g, (letter) => PLAIN[letter] ?? letter);

export interface InternalLink {
  baseUrl: string;
  queryParams: Record<string, string>;
}

export function parseInternalLink(link: string): InternalLink {
  const [baseUrl = '', ...query] = link.split('?');
  return { baseUrl, queryParams: Object.fromEntries(new URLSearchParams(query.join('?'))) };
}

/** +41 44 123 45 67, to read and to dial. A number that is not Swiss stays as it is. */
export function formatPhoneNumber(phone: string): string {
  const digits = phone.replace('(0)', '').replace(/[\s()./-]/g, '');
  const national = /^(?:\+41|0041|0)([1-9]\d{8})$/.exec(digits)?.[1];
  if (!national) return phone;
  // Service numbers, such as 0800, are read in threes.
  const groups = /^(?:80|84|90)/.test(national) ? /(...)(...)(...)/ : /(..)(...)(..)(..)/;
  return ['+41', ...(groups.exec(national)?.slice(1) ?? [])].join(' ');
}

/** Within a text a number stays on one line. */
export const phoneInText = (phone: string): string => formatPhoneNumber(phone).replaceAll(' ', '\u00a0');

/** For texts that name a number which is set elsewhere. */
export const phoneLink = (phone: string): string => `<a href="tel:${phone}">${phoneInText(phone)}</a>`;

export const capitalize = (text: string): string => text.charAt(0).toUpperCase() + text.slice(1);

/** What stands before the next part of an address in one line. */
export const addressSeparator = (textSoFar: string): string => (textSoFar ? ', ' : '');

const ENTITIES: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

/** For a text that becomes part of markup. */
export const escapeHtml = (text: string): string =>
  text.replace(/[&<>"']/g, (sign) => ENTITIES[sign] ?? sign);

/** For a message that comes late: by then its reader may look at another appointment, prescription or practice. */
export const withSubject = (subject: string | undefined, message: string): string =>
  subject ? `${subject} – ${message}` : message;
