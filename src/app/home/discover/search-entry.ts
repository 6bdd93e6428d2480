import { normalizeForSearch } from '@vylo/core/texts/string-utils';
import type { IconName } from '@vylo/ui/icon/icon.component';

/** Something that the app can do, as editors list it: one action, or a group of others. */
export interface SearchEntry {
  id: string;
  action: string;
  icon?: IconName;
  routerLink?: string;
  queryParams?: Record<string, string>;
  /** Ids of the group's members; none for an action. */
  subItems: readonly string[];
  searchTags: readonly string[];
  initialRecommendations: boolean;
  serviceForAccessCheck?: string;
}

/** What the search begins with. */
export function recommendationsOf(index: readonly SearchEntry[]): readonly SearchEntry[] {
  const group = index.find(({ initialRecommendations }) => initialRecommendations);
  return group ? childrenOf(group, index) : index;
}

export const childrenOf = ({ subItems }: SearchEntry, index: readonly SearchEntry[]): SearchEntry[] =>
  subItems.flatMap((id) => index.find((entry) => entry.id === id) ?? []);

const wordsOf = (text: string): string[] =>
  normalizeForSearch(text)
    .split(/[^\p{L}\p{N}]+/u)
    .filter(Boolean);

/**
 * Actions in whose title, and after them those in whose tags, any of the words appears. Beside others, words
 * such as "à" or "la" count for nothing, and those such as "ich" or "dos" only on their own: they are in every title,
 * and would hide the emergency numbers, which come first in an emergency.
 */
export function searchEntries(index: readonly SearchEntry[], term: string): SearchEntry[] {
  const words = wordsOf(term);
  const holdsWord = (text: string): boolean =>
    words.some((word) =>
      word.length > 3 || words.length === 1
        ? normalizeForSearch(text).includes(word)
        : word.length === 3 && wordsOf(text).includes(word),
    );
  const actions = index.filter(({ subItems }) => subItems.length === 0);
  const byTitle = actions.filter(({ action }) => holdsWord(action));
  const byTag = actions.filter((entry) => !byTitle.includes(entry) && entry.searchTags.some(holdsWord));
  // "Kind atmet nicht" holds the whole tag "atmet nicht", "Termin nicht gefunden" only one word of it.
  const isTyped = (tag: string): boolean =>
    wordsOf(tag).every((part) =>
      words.some((word) => part === word || (word.length > 3 && part.startsWith(word))),
    );
  const isEmergency = ({ routerLink, searchTags }: SearchEntry): boolean =>
    routerLink === '/sos' && searchTags.some(isTyped);
  return [...byTitle, ...byTag].sort((one, other) => Number(isEmergency(other)) - Number(isEmergency(one)));
}
