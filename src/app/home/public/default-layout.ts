import type { Translations } from '@vylo/core/texts/translations';
import {
  type FeatureCardConfig,
  LayoutKey,
  type LayoutConfig,
  type LayoutPage,
  type SpotlightSide,
} from './layout-config';
import { SpotlightColor, SpotlightType } from './spotlight-type';

const featureTypes: Partial<Record<LayoutPage, LayoutKey[]>> = {
  GUIDE_CURE: ['SYMPTOM_CHECKER', 'HOME_REMEDIES', 'MEDICATION', 'MEDICAL_CONDITIONS', 'SKIN_CHECK'],
  GUIDE_PREVENTION: ['PREVENTIVE_CARE', 'HOME_REMEDIES', 'MEDICATION', 'BLOOD_DONATION'],
  DOCTOR_CURE: ['TELEMEDICINE', 'DOCTOR_SEARCH', 'PHARMACY_SEARCH', 'SKIN_CHECK'],
  DOCTOR_PREVENTION: ['VACCINATION', 'DOCTOR_SEARCH'],
  GUIDE: ['SYMPTOM_CHECKER', 'HOME_REMEDIES', 'MEDICATION', 'MEDICAL_CONDITIONS', 'SKIN_CHECK'],
  DOCTOR: ['TELEMEDICINE', 'DOCTOR_SEARCH', 'PHARMACY_SEARCH', 'SKIN_CHECK'],
};

const inOrder = (types: string[]) => types.map((type, index) => ({ order: index + 1, type }));

const featureCards = Object.entries(featureTypes).flatMap(([page, types]) =>
  inOrder(types).map((card): FeatureCardConfig => ({
    ...card,
    page: page as LayoutPage,
    color: page.endsWith('_PREVENTION') ? 'SECONDARY' : 'PRIMARY',
  })),
);

const placeholder: SpotlightSide = {
  type: SpotlightType.STATIC_LOADING,
  color: SpotlightColor.PRIMARY,
  linkText: '',
};

const editorial = (texts: Translations): SpotlightSide => ({
  type: SpotlightType.IMAGE_TEXT,
  color: SpotlightColor.PRIMARY,
  cardText: texts.app.spotlights.dummySpotlight.title,
  linkText: texts.common.service.title.hausmittel,
  imageUrl: '/assets/img/spotlight/dummy-spotlight.jpg',
});

/** Built in, for users without an insurer and for times without a server. Only with texts does it have a card to read. */
export const defaultLayout = (texts?: Translations): LayoutConfig => ({
  id: 'default layout',
  version: 'default',
  spotlights: [
    {
      id: 'c0336603-f086-4499-b42a-0d2da227db9e',
      hideable: false,
      frontside: texts ? editorial(texts) : placeholder,
    },
  ],
  teaserCards: inOrder([LayoutKey.SYMPTOM_CHECKER, LayoutKey.PREVENTIVE_CARE]),
  shortcutItems: inOrder([LayoutKey.DOCTOR_SEARCH, LayoutKey.MEDICATION, 'UPLOAD_MEDICAL_DOCUMENT']),
  featureCards,
  activeServices: [
    LayoutKey.SYMPTOM_CHECKER,
    LayoutKey.HOME_REMEDIES,
    LayoutKey.MEDICATION,
    LayoutKey.MEDICAL_CONDITIONS,
    LayoutKey.SKIN_CHECK,
    LayoutKey.PREVENTIVE_CARE,
    LayoutKey.BLOOD_DONATION,
    LayoutKey.TELEMEDICINE,
    LayoutKey.DOCTOR_SEARCH,
    LayoutKey.PHARMACY_SEARCH,
    LayoutKey.VACCINATION,
    LayoutKey.DOCTOR_CHAT,
    'DOSSIER',
  ],
});
