export const Language = { DE: 'de', FR: 'fr', IT: 'it', EN: 'en' } as const;
export type Language = (typeof Language)[keyof typeof Language];

export const LANGUAGES = Object.values(Language);

export const isLanguage = (code: string): code is Language => LANGUAGES.some((language) => language === code);

/** Any language tag, absent ones included, becomes one of the four; "de" when nothing fits. */
export function normalizeLanguage(code: string | null | undefined): Language {
  const base = (code ?? '').toLowerCase().split(/[-_]/)[0] ?? '';
  return isLanguage(base) ? base : Language.DE;
}
