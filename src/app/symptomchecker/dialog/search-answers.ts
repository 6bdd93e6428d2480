import { normalizeForSearch } from '@vylo/core/texts/string-utils';
import type { ChatAnswer } from '../public/chat-item';

export interface FoundAnswer {
  answer: ChatAnswer;
  /** Other names that were found, where its own was not. */
  synonymMatch: readonly string[];
}

/** Symptoms by what people call them, in any order of words, and in the order of their names. One that stands in two chapters comes once. */
export function searchAnswers(text: string, answers: readonly ChatAnswer[], limit: number): FoundAnswer[] {
  const words = normalizeForSearch(text).split(/\s+/);
  const matches = (name: string) => words.every((word) => normalizeForSearch(name).includes(word));
  const found = new Map<string, FoundAnswer>();
  for (const answer of answers) {
    const isNamed = matches(answer.text);
    const synonymMatch = isNamed ? [] : (answer.data?.synonyms ?? []).filter(matches);
    if (isNamed || synonymMatch.length > 0) found.set(answer.code, { answer, synonymMatch });
  }
  return [...found.values()].sort((a, b) => byCharacterCode(a.answer.text, b.answer.text)).slice(0, limit);
}

const byCharacterCode = (a: string, b: string) => (a < b ? -1 : Number(a > b));
