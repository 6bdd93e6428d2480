import { normalizeForSearch } from '@vylo/core/texts/string-utils';
import type { ChatAnswer } from '../public/chat-item';

export interface FoundAnswer {
  answer: ChatAnswer;
  /** Other names that were found, where its own was not. */
  synonymMatch: readonly string[];
}

/** "Headaches" means "Headache", and "dolore" means "Dolori". In short words it would make "Toux" of "tous". */
const PLURAL_OR_SINGULAR = /(?<=\p{L}{4})[aeios]$/u;

const fold = (text: string) => normalizeForSearch(text).replaceAll('œ', 'oe');

type Matches = (name: string) => boolean;

/**
 * Symptoms by what people call them, in any order of words, and in the order of their names.
 * One that stands in two chapters comes once.
 */
export function searchAnswers(text: string, answers: readonly ChatAnswer[], limit: number): FoundAnswer[] {
  const found = find(answers, holdsAllOf(text));
  return (found.length > 0 ? found : find(answers, standsIn(text))).slice(0, limit);
}

const holdsAllOf = (text: string): Matches => {
  const words = fold(text).split(/\s+/);
  return (name) => words.every((word) => fold(name).includes(word));
};

/**
 * "Hohes Fieber" means "Fieber", and "Schmerzen im Ohr" means "Ohrenschmerzen": all but endings and the shortest words
 * was said. A single word in common would make "Douleurs au dos" of "douleurs au bras". The words of a longer name
 * stand together: "mal à la poitrine, et je ne peux pas dormir" is no "Mal dormir".
 */
const standsIn = (text: string): Matches => {
  const said = wordsOf(text);
  return (name) => {
    const words = wordsOf(name);
    return words.length > 1
      ? said.some((_, at) => areMadeOf(said.slice(at, at + words.length), words))
      : areMadeOf(said, words);
  };
};

function areMadeOf(parts: readonly string[], words: readonly string[]): boolean {
  const stems = parts.map((part) => part.replace(PLURAL_OR_SINGULAR, ''));
  const isMade = new RegExp(`^((${stems.join('|')})\\p{L}{0,2})+$`, 'u');
  return parts.length > 0 && words.length > 0 && words.every((word) => isMade.test(word));
}

const wordsOf = (text: string): string[] => fold(text).match(/\p{L}{3,}/gu) ?? [];

function find(answers: readonly ChatAnswer[], matches: Matches): FoundAnswer[] {
  const found = new Map<string, FoundAnswer>();
  for (const answer of answers) {
    const isNamed = matches(answer.text);
    const synonymMatch = isNamed ? [] : (answer.data?.synonyms ?? []).filter(matches);
    if (isNamed || synonymMatch.length > 0) found.set(answer.code, { answer, synonymMatch });
  }
  return [...found.values()].sort((a, b) => byCharacterCode(a.answer.text, b.answer.text));
}

const byCharacterCode = (a: string, b: string) => (a < b ? -1 : Number(a > b));
