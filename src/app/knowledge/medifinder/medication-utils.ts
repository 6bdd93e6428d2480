import { environment } from '@vylo/core/settings/environment';
import { capitalize } from '@vylo/core/texts/string-utils';
import type { Translations } from '@vylo/core/texts/translations';
import type { StatusLabel, StatusLabelColor } from '@vylo/ui/buttons/status-label.component';
import type { MedicamentArticle, MedicamentTag, SmallestArticle } from '../public/medicament';

/** What a user saves money with is green. */
const TAG_COLORS: Readonly<Record<MedicamentTag, StatusLabelColor>> = {
  GENERIC: '-green-light',
  BIOSIMILAR: '-green-light',
  ORIGINAL: '-grey',
};

export const getMedifinderStatusLabel = (tag: MedicamentTag, texts: Translations): StatusLabel => ({
  text: texts.medifinder.tags[tag],
  color: TAG_COLORS[tag],
});

export type MedicamentCategory = 'GENERIC' | 'ORIGINAL';

export function getMedicamentCategory(tags: readonly MedicamentTag[] = []): MedicamentCategory | undefined {
  if (tags.includes('ORIGINAL')) return 'ORIGINAL';
  return tags.includes('GENERIC') || tags.includes('BIOSIMILAR') ? 'GENERIC' : undefined;
}

export const medicamentPlaceholderImage = 'assets/img/pharmacies/medicament-placeholder-image.png';

/** `size` is the width in pixels. */
export const getMedicamentImageUrl = (productNumber: number, size: 150 | 400): string =>
  `${environment.medicamentImagesUrl}/${productNumber}?width=${size}`;

/** The name alone, and what else the description says. One word is both. */
export function splitDescription(description = ''): { title: string; subtitle: string } {
  const [name = '', ...more] = description.split(' ');
  return { title: capitalize(name.toLowerCase()), subtitle: more.join(' ') || description };
}

const francs = new Intl.NumberFormat('de-CH', { style: 'currency', currency: 'CHF' });
export const formatPrice = (price: number): string => francs.format(price);

/** Price and pack. Nothing without a price. */
export const priceLine = (price?: number, pack = ''): string =>
  price ? `${formatPrice(price)} / ${pack}` : '';

/** What a pack holds; 0 when it does not tell. 3 syringes of 0.4 ml hold 1.2, not 1.2000000000000002. */
export const totalQuantity = ({ multiplicator = 0, quantity = 0 }: SmallestArticle): number =>
  Number((multiplicator * quantity).toFixed(6));

/** The first pack of each size. */
export function uniqueQuantity(articles: readonly MedicamentArticle[]): MedicamentArticle[] {
  const sizes = articles.map(totalQuantity);
  return articles.filter((_, index) => sizes.indexOf(sizes[index] ?? 0) === index);
}

/** Nothing for a pack that does not tell how much it holds. */
export function pricePerUnit(article: SmallestArticle): number | undefined {
  const { publicPrice } = article;
  const units = totalQuantity(article);
  return publicPrice && units ? publicPrice / units : undefined;
}

/**
 * Below zero when the alternative is cheaper. Prices per unit are compared, or half a pack at half the price
 * would look like a bargain; those of the packs only when a size is not known.
 */
function getPriceDifferencePercent(alternative: SmallestArticle, original: SmallestArticle): number {
  const [price, other] = [pricePerUnit(alternative), pricePerUnit(original)];
  return price && other
    ? (price / other - 1) * 100
    : ((alternative.publicPrice ?? 0) / (original.publicPrice ?? 0) - 1) * 100;
}

/** How much cheaper or dearer an alternative is. None where nothing can be compared. */
export function getPriceDifferenceBadge(
  alternative: SmallestArticle = {},
  original: SmallestArticle = {},
): StatusLabel | undefined {
  if (!alternative.publicPrice || !original.publicPrice) return undefined;
  if (alternative.quantityUnit !== original.quantityUnit) return undefined;
  const exact = getPriceDifferencePercent(alternative, original);
  const percent = Number(exact.toFixed(Math.abs(exact) < 1 ? 1 : 0));
  if (percent === 0) return { text: '0%', color: '-grey' };
  return percent < 0
    ? { text: `${percent}%`, color: '-state-green-light' }
    : { text: `+${percent}%`, color: '-state-red-light' };
}
