import { textAt } from '@vylo/core/texts/texts';
import type { Translations } from '@vylo/core/texts/translations';
import type { HealthProvider, ProviderAddress } from './health-provider';

/** On one line. */
export function getShortAddress(address: ProviderAddress | null | undefined): string {
  const place = [address?.postalCode, address?.city].filter(Boolean).join(' ');
  return [address?.street, place].filter(Boolean).join(', ');
}

/** Markup: what a doctor is specialised in, line by line, or what kind of institution it is. */
export function getAllSpecialtiesLabel(
  texts: Translations,
  { practitioner, organization }: HealthProvider,
): string {
  if (!practitioner) return textAt(texts, `doctor.organizationType.${organization.code}`) ?? '';
  return practitioner.specialtyCodes
    .map((code) => textAt(texts, `doctor.specialty.${code}`))
    .filter(Boolean)
    .join('<br>');
}
