import type { Translations } from '@vylo/core/texts/translations';
import type { LayoutKey } from '@vylo/services/public/service-definition';
import type { FeatureCardConfig, LayoutConfig, LayoutPage, SpotlightSide } from './layout-config';
import { SpotlightColor, SpotlightType } from './spotlight-type';

const featureTypes: Partial<Record<LayoutPage, LayoutKey[]>> = {
  GUIDE_CURE: ['SYMPTOM_CHECKER', 'HOME_REMEDIES', 'MEDICATION', 'MEDICAL_CONDITIONS', 'SKIN_CHECK'],
  GUIDE_PREVENTION: ['PREVENTIVE_CARE', 'HOME_REMEDIES', 'MEDICATION', 'BLOOD_DONATION'],
  DOCTOR_CURE: ['TELEMEDICINE', 'DOCTOR_SEARCH', 'PHARMACY_SEARCH', 'SKIN_CHECK'],
  DOCTOR_PREVENTION: ['VACCINATION', 'DOCTOR_SEARCH'],
  GUIDE: ['SYMPTOM_CHECKER', 'HOME_REMEDIES', 'MEDICATION', 'MEDICAL_CONDITIONS', 'SKIN_CHECK'],
  DOCTOR: ['TELEMEDICINE', 'DOCTOR_SEARCH', 'PHARMACY_SEARCH', 'SKIN_CHECK'],
};

const inOrder = (types: (LayoutKey | 'UPLOAD_MEDICAL_DOCUMENT')[]) =>
  types.map((type, index) => ({ order: index + 1, type }));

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
  linkText: texts.services.HOME_REMEDIES.title,
  imageUrl: '/assets/img/spotlight/dummy-spotlight.jpg',
  routerLink: '/lexikon/hausmittel/home/top',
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
  teaserCards: inOrder(['SYMPTOM_CHECKER', 'PREVENTIVE_CARE']),
  shortcutItems: inOrder(['DOCTOR_SEARCH', 'MEDICATION', 'UPLOAD_MEDICAL_DOCUMENT']),
  featureCards,
  activeServices: [
    'SYMPTOM_CHECKER',
    'HOME_REMEDIES',
    'MEDICATION',
    'MEDICAL_CONDITIONS',
    'SKIN_CHECK',
    'PREVENTIVE_CARE',
    'BLOOD_DONATION',
    'TELEMEDICINE',
    'DOCTOR_SEARCH',
    'PHARMACY_SEARCH',
    'VACCINATION',
    'DOCTOR_CHAT',
    'DOSSIER',
  ],
});
