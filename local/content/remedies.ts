/*
 * Turns each article under "remedies" into an entry with its id, its texts in the requested
 * language and, where the table has a symbol, a linked picture.
 */
import { CmsContentType } from '../../src/app/core/content/cms.ts';
import { articlesIn } from './articles.ts';
import type { Entry } from './entries.ts';
import { link } from './query.ts';

/** Symbols, by remedy. */
const PICTURES: Partial<Record<string, string>> = {
  honig: 'hive',
  ingwer: 'emoji-food-beverage',
  kamille: 'local-florist',
  kochsalz: 'water-drop',
  'kuehles-tuch': 'ac-unit',
  mittagsschlaf: 'bedtime',
  pfefferminzoel: 'spa',
  salbei: 'emoji-food-beverage',
  spaziergang: 'directions-walk',
  thymian: 'eco',
  wadenwickel: 'thermometer',
  waerme: 'self-improvement',
};

/** The home remedies. */
export const REMEDIES = articlesIn('remedies').map(({ id, texts }): Entry => {
  // Undefined for a remedy outside the table, which then gets no bild field instead of a link to
  // "green.undefined".
  const picture = PICTURES[id];
  return {
    id,
    type: CmsContentType.HAUSMITTEL,
    fields: (language) => ({
      ...texts[language],
      ...(picture && { bild: link('Asset', `green.${picture}`) }),
    }),
  };
});
