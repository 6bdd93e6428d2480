import { normalizeForSearch } from '@vylo/core/texts/string-utils';
import type { ChatAnswer } from '../public/chat-item';

export interface FoundAnswer {
  answer: ChatAnswer;
  /** Other names that were found, where its own was not. */
  synonymMatch: readonly string[];
}

/** "Headaches" means "Headache", and "dolore" means "Dolori". In short words it would make "Toux" of "tous". */
const PLURAL_OR_SINGULAR = /(?<=\p{L}{4})(e[ns]|[aeinos]|(?<=u)x)$/u;
/** Words that only link others. Those of two letters are left out anyway. */
const LINKS = /^(auf|das|de[mnr]|die|aux|dans|[dl]es|une|all[aeo]?|agli|nell?[aeo]?|the)$/;

const fold = (text: string) => normalizeForSearch(text).replaceAll('œ', 'oe');
const stemOf = (word: string) => word.replace(PLURAL_OR_SINGULAR, '');
const wordsOf = (text: string) => (fold(text).match(/\p{L}{3,}/gu) ?? []).filter((word) => !LINKS.test(word));

type Matches = (name: string) => boolean;

/**
 * Symptoms by what people call them, in any order of words, and in the order of their names.
 * One that stands in two chapters comes once.
 */
export function searchAnswers(text: string, answers: readonly ChatAnswer[], limit: number): FoundAnswer[] {
  const words = fold(text).split(/\s+/);
  for (const matches of [holdsAll(words), holdsAll(words.map(stemOf)), standsIn(wordsOf(text))]) {
    const found = find(answers, matches);
    if (found.length > 0) return found.slice(0, limit);
  }
  return [];
}

/**
 * Who has no "Ü" on the keyboard writes "Uebelkeit". "Dolore" also means "Dolori", which has an ending, too. "Halse" may
 * still become a longer word than "Hals".
 */
const holdsAll = (words: readonly string[]): Matches => {
  return (name) => {
    const spellings = fold(`${name} ${name.replace(/[äöü]/gi, '$&e')}`);
    const stems = wordsOf(spellings)
      .filter((word) => stemOf(word) !== word)
      .map(stemOf);
    return words.every((word) => spellings.includes(word) || stems.includes(stemOf(word)));
  };
};

/**
 * "Hohes Fieber" means "Fieber", and "Schmerzen im Ohr" means "Ohrenschmerzen": all but endings and links was said.
 * A single word in common would make "Douleurs au dos" of "douleurs au bras". The words of a longer name stand
 * together: "mal à la poitrine, et je ne peux pas dormir" is no "Mal dormir".
 */
const standsIn = (said: readonly string[]): Matches => {
  return (name) => {
    const words = wordsOf(name);
    return words.length > 1
      ? said.some((_, at) => areMadeOf(said.slice(at, at + words.length), words))
      : areMadeOf(said, words);
  };
};

function areMadeOf(parts: readonly string[], words: readonly string[]): boolean {
  const isMade = new RegExp(`^((${parts.map(stemOf).join('|')})\\p{L}{0,2})+$`, 'u');
  return parts.length > 0 && words.length > 0 && words.every((word) => isMade.test(word));
}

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
