import { addressSeparator } from '@vylo/core/texts/string-utils';
import { textAt } from '@vylo/core/texts/texts';
import type { Translations } from '@vylo/core/texts/translations';
import { type HealthProvider, HealthProviderType, type ProviderAddress } from './health-provider';

/** What a doctor or practice is called and how it reads on the screen. */

export function getDoctorName({ type, practitioner, organization }: HealthProvider): string {
  if (type === HealthProviderType.ZR_PRACTITIONER) return practitioner?.name ?? '';
  return type === HealthProviderType.ZR_ORGANIZATION ? organization.name : '';
}

/** The practice of a doctor, unless it is called like the doctor. */
export const getOrganizationName = ({ practitioner, organization }: HealthProvider): string | null =>
  practitioner && practitioner.name !== organization.name ? organization.name : null;

/** On one line. */
export function getShortAddress(address: ProviderAddress | null | undefined): string {
  const place = [address?.postalCode, address?.city].filter(Boolean).join(' ');
  return [address?.street, place].filter(Boolean).join(', ');
}

/** On one line, also for an address that comes as lines, and without what follows the Swiss post code. */
export function formatAddress(
  address: (ProviderAddress & { line?: (string | null)[] | null }) | null | undefined,
): string {
  const street = address?.street || address?.line?.slice(0, 2).filter(Boolean).join(', ') || '';
  const place = [address?.postalCode?.slice(0, 4), address?.city].filter(Boolean).join(' ');
  return place ? `${street}${addressSeparator(street)}${place}` : street;
}

const getOrganizationType = (texts: Translations, { organization }: HealthProvider): string =>
  textAt(texts, `doctor.organizationType.${organization.code}`) ?? '';

const getSpecialties = (texts: Translations, codes: string[]): string[] =>
  codes.map((code) => textAt(texts, `doctor.specialty.${code}`)).filter((name) => name !== undefined);

export const getMainSpecialty = (texts: Translations, provider: HealthProvider): string =>
  provider.practitioner
    ? (getSpecialties(texts, provider.practitioner.specialtyCodes)[0] ?? '')
    : getOrganizationType(texts, provider);

/** Markup: what a doctor is specialised in, line by line, or what kind of institution it is. */
export const getAllSpecialtiesLabel = (texts: Translations, provider: HealthProvider): string =>
  provider.practitioner
    ? getSpecialties(texts, provider.practitioner.specialtyCodes).join('<br>')
    : getOrganizationType(texts, provider);

/** The first speciality and how many more there are. */
export function getSpecialtySummary(texts: Translations, provider: HealthProvider): string {
  const others = getSpecialties(texts, provider.practitioner?.specialtyCodes ?? []).length - 1;
  const first = getMainSpecialty(texts, provider);
  return others > 0 ? `${first} + ${others}${texts.doctor.search.moreSpecialties}` : first;
}
