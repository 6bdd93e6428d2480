import type { Translations } from '@vylo/core/texts/translations';
import { resolveClusterTexts } from '@vylo/profile/public/insurance-text-resolvers';
import { getInsurer } from '@vylo/profile/public/insurer-lookup';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';

/** The "tel:" address of the telemedicine centre that answers for the user's insurer. */
export function telemedicineHref(
  insurance: BasicInsurance | null | undefined,
  { symptomchecker }: Translations,
): string {
  const { callTelmedHref, otherTelmedProviderHref } = symptomchecker.result.recommendationTexts.button;
  const insurer = getInsurer(insurance?.insurerId);
  const others: Partial<Record<string, string>> = otherTelmedProviderHref;
  return others[insurer?.telmedProvider ?? ''] ?? resolveClusterTexts(callTelmedHref, insurer?.cluster);
}
