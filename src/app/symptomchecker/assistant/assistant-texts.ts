import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import { textAt } from '@vylo/core/texts/texts';
import type { Translations } from '@vylo/core/texts/translations';
import {
  getInsuranceProductCode,
  getInsuranceProductIdentifier,
  isGatekeeperModel,
  isWithoutPractice,
} from '@vylo/profile/public/insurance-product-rules';
import { insuranceModelName } from '@vylo/profile/public/insurance-text-resolvers';
import { getInsurer } from '@vylo/profile/public/insurer-lookup';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';
import type { IconName } from '@vylo/ui/icon/icon.component';
import type { AssistantServiceId } from '../public/assistant-service-id';

/** What the assistant says differs by insurance model. */
type Insurance = BasicInsurance | null | undefined;
type ModelTexts = Translations['assistant']['texts']['texts']['DEFAULT'];

interface ServiceTexts {
  label: string;
  note: string;
}

const insuranceProductIcons: readonly [IconName, string[]][] = [
  ['vylo-insurance-product-telemedicine', ['DUROMEL.8', 'DUROMEL.9', 'DUROMEL.11', 'TESSAN.5']],
  ['vylo-insurance-product-groupcare', ['DUROMEL.4', 'DUROMEL.5', 'TESSAN.3']],
  ['vylo-insurance-product-general-practitioner', ['DUROMEL.6', 'DUROMEL.10', 'TESSAN.2']],
  ['vylo-insurance-product-standard', ['DUROMEL.1', 'DUROMEL.2', 'DUROMEL.3', 'DUROMEL.13', 'TESSAN.1']],
  ['vylo-insurance-product-plexicor', ['DUROMEL.12', 'TESSAN.99']],
];

export function assistantIcon(insurance: Insurance): IconName {
  const code = getInsuranceProductCode(insurance) ?? '';
  const [icon] = insuranceProductIcons.find(([, codes]) => codes.includes(code)) ?? [];
  return icon ?? 'vylo-insurance-product-generic';
}

export const assistantName = (insurance: Insurance, texts: Translations): string =>
  insuranceModelName(insurance, texts) ?? texts.assistant.generic.productName;

export function assistantTexts(insurance: Insurance, texts: Translations): ModelTexts {
  const { DEFAULT, ...clusters } = texts.assistant.texts.texts;
  const models: Partial<Record<string, Partial<Record<string, ModelTexts>>>> = clusters;
  const cluster = getInsurer(insurance?.insurerId)?.cluster ?? '';
  return models[cluster]?.[getInsuranceProductIdentifier(insurance) ?? ''] ?? DEFAULT;
}

/** A model may have its own words for a service, and so may an insurer. */
export function assistantServiceTexts(
  service: AssistantServiceId,
  insurance: Insurance,
  texts: Translations,
): ServiceTexts {
  const { services } = texts.assistant.texts;
  if (service === 'DOCTOR_SEARCH' && isGatekeeperModel(insurance)) {
    const { gk, note } = services.DEFAULT.DOCTOR_SEARCH;
    const { gkProviderId, gkProviderInfo: doctorName } = insurance ?? {};
    if (gkProviderId && doctorName) {
      return { ...gk.loaded, note: fillPlaceholders(gk.loaded.note, { doctorName }) };
    }
    return isWithoutPractice(insurance) ? { ...gk.notLoaded, note } : gk.notLoaded;
  }
  const ofInsurer = `${getInsurer(insurance?.insurerId)?.cluster}.${service}`;
  const own = [`${ofInsurer}.${getInsuranceProductIdentifier(insurance)}`, ofInsurer].find((key) =>
    textAt(services, `${key}.label`),
  );
  return own
    ? { label: textAt(services, `${own}.label`) ?? '', note: textAt(services, `${own}.note`) ?? '' }
    : services.DEFAULT[service];
}
