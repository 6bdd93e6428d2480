import { textAt } from '@vylo/core/texts/texts';
import type { Translations } from '@vylo/core/texts/translations';
import { getInsuranceModelName, isValidInsuranceModelId } from './insurance-product-rules';
import { getInsurer } from './insurer-lookup';
import { InsurerCluster } from './insurer-registry';
import type { BasicInsurance } from './user-profile';

type Insurance = Partial<BasicInsurance> | null | undefined;

/** Variants by model name; a key may join several names with "_". */
type ModelTexts<T> = Readonly<Record<string, T>>;

/** The variant for a group of insurers; the default for a group without its own. */
export function resolveClusterTexts<T extends { DEFAULT: unknown }>(
  texts: T,
  cluster: InsurerCluster | undefined,
): T[keyof T] {
  const key = cluster && cluster in texts ? cluster : InsurerCluster.NONE;
  return texts[key as keyof T];
}

/** The variant for the user's insurer and model. */
export function resolveInsuranceClusterModelProductTranslation<T>(
  texts: { DEFAULT: ModelTexts<T> } & Partial<Record<InsurerCluster, ModelTexts<T>>>,
  insurance: Insurance,
): T | undefined {
  const variants = resolveClusterTexts(texts, getInsurer(insurance?.insurerId)?.cluster) ?? {};
  const model = getInsuranceModelName(insurance);
  const key = Object.keys(variants).find((names) => model && names.split('_').includes(model));
  return variants[key ?? 'default'];
}

/** What the user's model or product is called, after the insurer's name if wanted. */
export function insuranceModelName(
  insurance: Insurance,
  texts: Translations,
  withInsurer = false,
): string | undefined {
  const insurer = getInsurer(insurance?.insurerId);
  if (!insurer) return undefined;
  const { insuranceModels, insuranceProducts } = texts.auth.profile;
  const model =
    insurer.cluster === InsurerCluster.DUROMEL
      ? textAt(insuranceProducts, `${insurance?.productId}.${insurer.cluster}`)
      : (textAt(insuranceModels, `${insurance?.modelId}.${insurer.cluster}`) ??
        textAt(insuranceModels, `${insurance?.modelId}.${InsurerCluster.NONE}`));
  return withInsurer && model && model !== insurer.name ? `${insurer.name} ${model}` : model;
}

/** Whether there is a name to show. */
export function canShowInsuranceModelName(insurance: Insurance): boolean {
  const insurer = getInsurer(insurance?.insurerId);
  if (!insurer) return false;
  return insurer.cluster === InsurerCluster.DUROMEL
    ? getInsuranceModelName(insurance) !== undefined
    : isValidInsuranceModelId(insurance?.modelId);
}
