import type { OptionalRichText } from '@vylo/core/content/content.types';

/** By the names that editors use. Icons come in the sizes "-s" and "-l". */
export const chronicDiseaseInfo = {
  Diabetes: { id: 'diabetes', icon: 'vylo-feature-diabetes' },
  Cardiovascular: { id: 'cardiovascular', icon: 'vylo-feature-cardiovascular' },
  Respiratory: { id: 'respiratory', icon: 'vylo-feature-respiratory-diseases' },
  Overweight: { id: 'overweight', icon: 'vylo-feature-obesity' },
  'Mental Health': { id: 'mental-health', icon: 'vylo-feature-mental-health' },
  Rheumatism: { id: 'rheumatism', icon: 'vylo-feature-rheumatism' },
  'Chronic inflammatory bowel disease': {
    id: 'cibd',
    icon: 'vylo-feature-inflammatory-bowel-diseases',
  },
} as const;
export type ChronicDisease = keyof typeof chronicDiseaseInfo;

interface Links {
  /** An address of the app. It goes before the one outside. */
  internalLink?: string;
  externalLink?: string;
}

/** What helps with a disease: a part of the app, or something outside. */
export interface ChronicGuideServiceEntry extends Links {
  id: string;
  title?: string;
  description?: string;
  imageUrl?: string;
  tessanLabel: boolean;
}

export interface ChronicGuideServiceList {
  heading?: string;
  services: ChronicGuideServiceEntry[];
}

/** An offer that is being tried out. */
export interface ChronicGuideExperiment extends Links {
  id: string;
  title?: string;
  description?: OptionalRichText;
  buttonText?: string;
}

export interface ChronicGuidePage {
  id: string;
  slug: string;
  title: string;
  disease?: (typeof chronicDiseaseInfo)[ChronicDisease];
  intro?: OptionalRichText;
  accordionTitle?: string;
  accordionText?: OptionalRichText;
  serviceLists: ChronicGuideServiceList[];
  experimentTitle?: string;
  experiment?: ChronicGuideExperiment;
}

interface ServiceIntroButton {
  text: string;
  link: string;
}

/** What people read before a service takes them out of the app. */
export interface ServiceIntroPage {
  id: string;
  slug: string;
  title?: string;
  body?: OptionalRichText;
  providedBy?: string;
  /** Without its size. */
  icon?: string;
  primaryButton?: ServiceIntroButton;
  secondaryButton?: ServiceIntroButton;
}
