import type { BasicInsurance } from './user-profile';

type Insurance = Partial<BasicInsurance> | null | undefined;

/** What was loaded for one card says nothing about another. */
const OF_OLD_CARD: Partial<BasicInsurance> = {
  modelId: null,
  productId: null,
  customerId: null,
  cardValidUntil: null,
  gkProviderId: null,
  gkProviderInfo: null,
};

/**
 * For every save of an insurer or a card number: the changes, and with another insurer or card the end of what
 * was known of the old one. A consent holds for the insurer that it was given to.
 */
export function withoutOldDetails(
  changes: Partial<BasicInsurance>,
  stored: Insurance,
): Partial<BasicInsurance> {
  const isChanged = (field: 'insurerId' | 'cardId') =>
    changes[field] !== undefined && (changes[field] ?? null) !== (stored?.[field] ?? null);
  if (isChanged('insurerId')) return { ...OF_OLD_CARD, dataSharingConsent: null, ...changes };
  return isChanged('cardId') ? { ...OF_OLD_CARD, ...changes } : changes;
}
