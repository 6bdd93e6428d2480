import type { Language } from '@vylo/core/texts/language';

/** The names that the content space gives to what it holds. */
export const CmsContentType = {
  HAUSMITTEL: 'hausmittel',
  TERMS_OF_USE: 'termsOfUse',
  APP_STATUS: 'appStatus',
  FEATURE_TOGGLE: 'featureToggle',
  GENERAL_CONTENT: 'generalContent',
  GENERAL_DATA: 'generalData',
  CAMPAIGN_URL: 'campaignUrl',
  SEARCH_ENTRY: 'searchEntry',
  KRANKHEITSBILD: 'krankheitsbild',
  CHRONIC_GUIDE_PAGE: 'chronicGuidePage',
  CHRONIC_GUIDE_EXTERNAL_INTRO_PAGE: 'chronicGuideExternalIntroPage',
} as const;

export const APP_STATUS_ENTRY_ID = 'app-status';

export const GeneralContentKey = { IMPRESSUM: 'impressum', MY_VACCINES_UPLOAD: 'myVaccinesUpload' } as const;
export type GeneralContentKey = (typeof GeneralContentKey)[keyof typeof GeneralContentKey];

/** The content locale of each language. */
export const CmsLocale = {
  de: 'de-CH',
  fr: 'fr-CH',
  it: 'it-CH',
  en: 'en-EU',
} as const satisfies Record<Language, string>;
export type CmsLocale = (typeof CmsLocale)[Language];
