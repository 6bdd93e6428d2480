import type { Translations } from '@vylo/core/texts/translations';
import {
  COMBI_PRODUCT_CODES,
  HMO_AND_HAUSARZT_PRODUCT_CODES,
  TELMED_PRODUCT_CODES,
  getInsuranceProductCode,
  isWithoutPractice,
} from '@vylo/profile/public/insurance-product-rules';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';

export const GateKeeperType = {
  /** The family practice is known. */
  LOADED: 'LOADED',
  NOT_LOADED: 'NOT_LOADED',
  /** The telemedicine partner comes first. */
  TELMED: 'TELMED',
} as const;
export type GateKeeperType = (typeof GateKeeperType)[keyof typeof GateKeeperType];

/** Whom the user's insurance model wants to be asked first. All texts are markup with links. */
export interface GatekeeperInfo {
  type: GateKeeperType;
  content: {
    title: string;
    text?: string;
    btnTitle?: string;
    infoText?: string;
    alternativeText?: string;
  };
}

/** Nothing for models in which everybody may see any doctor. */
export function getGatekeeperInfo(
  insurance: BasicInsurance | null | undefined,
  texts: Translations,
): GatekeeperInfo | null {
  const code = getInsuranceProductCode(insurance) ?? '';
  const { loaded, notLoaded } = texts.doctor.gatekeeper;

  if (TELMED_PRODUCT_CODES.includes(code)) {
    const { title, content } = notLoaded.telmed.infobox;
    return { type: GateKeeperType.TELMED, content: { title, text: content } };
  }
  const isCombi = COMBI_PRODUCT_CODES.includes(code);
  if (!isCombi && !HMO_AND_HAUSARZT_PRODUCT_CODES.includes(code)) return null;

  if (!insurance?.gkProviderId) {
    const { title, content } = notLoaded[isCombi ? 'combi' : 'hmoAndHausarzt'].infobox;
    const toLoad = isWithoutPractice(insurance) ? undefined : notLoaded.toLoad;
    const text = toLoad ? `${content} ${toLoad.content}` : content;
    return { type: GateKeeperType.NOT_LOADED, content: { title, text, btnTitle: toLoad?.btnTitle } };
  }
  const { title, info } = loaded[isCombi ? 'combi' : 'hmoAndHausarzt'];
  const alternativeText = isCombi ? loaded.combi.alternativeText : undefined;
  return { type: GateKeeperType.LOADED, content: { title, infoText: info, alternativeText } };
}
