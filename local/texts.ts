import type { Language } from '../src/app/core/texts/language.ts';

export type Text = Record<Language, string>;

/** The text in one language, with its #placeholders# filled. */
export const say = (text: Text, language: Language, values: Record<string, string> = {}) =>
  text[language].replace(/#(\w+)#/g, (mark, name: string) => values[name] ?? mark);
