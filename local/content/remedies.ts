import { CmsContentType } from '../../src/app/core/content/cms.ts';
import { articlesIn } from './articles.ts';
import type { Entry } from './entries.ts';
import { link } from './query.ts';

/** By remedy. One has none. */
const PICTURES: Partial<Record<string, string>> = {
  honig: 'warm.hive',
  ingwer: 'warm.emoji-food-beverage',
  kamille: 'green.local-florist',
  kochsalz: 'blue.water-drop',
  mittagsschlaf: 'blue.bedtime',
  pfefferminzoel: 'green.spa',
  salbei: 'green.emoji-food-beverage',
  spaziergang: 'green.directions-walk',
  thymian: 'green.eco',
  wadenwickel: 'blue.thermometer',
  waerme: 'warm.self-improvement',
};

/** The home remedies. */
export const REMEDIES = articlesIn('remedies').map(({ id, texts }): Entry => {
  const picture = PICTURES[id];
  return {
    id,
    type: CmsContentType.HAUSMITTEL,
    fields: (language) => ({ ...texts[language], ...(picture && { bild: link('Asset', picture) }) }),
  };
});
