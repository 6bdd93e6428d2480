import { textAt } from '@vylo/core/texts/texts';
import type { Translations } from '@vylo/core/texts/translations';
import type { PreventionResultRow } from '../../public/prevention-assessment';

/** In the order in which they are shown. */
const SECTIONS = ['riskFactors', 'turnTo', 'cost', 'costCoverage', 'benefitsAndRisks'] as const;

/**
 * All that is said about a screening, as markup. Who has a risk reads what holds for that risk; where it
 * changes nothing, what holds for everybody; and where the screening is like most others, what holds for all.
 */
export function screeningTexts(
  { type, riskfactor }: PreventionResultRow,
  { prevention: { result } }: Translations,
) {
  const kinds = riskfactor ? (['specific', 'unspecific'] as const) : (['unspecific'] as const);
  const textOf = (name: string) =>
    kinds.map((kind) => textAt(result[kind], `${type}.${name}`)).find((text) => text !== undefined) ??
    textAt(result.usual, name);
  return {
    title: textAt(result.recommendationTitle, `${type}_screening`),
    recommendation: textOf('recommendation'),
    sections: SECTIONS.flatMap((name) => {
      const text = textOf(name);
      return text ? [{ name, text }] : [];
    }),
  };
}
