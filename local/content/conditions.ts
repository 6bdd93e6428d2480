import { CmsContentType } from '../../src/app/core/content/cms.ts';
import { articlesIn } from './articles.ts';
import type { Entry } from './entries.ts';

/** The articles on medical conditions. */
export const CONDITIONS = articlesIn('conditions').map(({ id, texts }): Entry => ({
  id,
  type: CmsContentType.KRANKHEITSBILD,
  fields: (language) => {
    const { titel, synonyme, ...sections } = texts[language];
    // The search looks at the other names alone.
    return { titel, synonyme: [titel, ...synonyme], ...sections };
  },
}));
