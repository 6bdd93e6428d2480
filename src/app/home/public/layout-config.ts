import type { Language } from '@vylo/core/texts/language';

/** Sections of tiles. Only GUIDE and DOCTOR show anywhere. */
export const LayoutPage = {
  HOME: 'HOME',
  GUIDE_CURE: 'GUIDE_CURE',
  GUIDE_PREVENTION: 'GUIDE_PREVENTION',
  GUIDE: 'GUIDE',
  DOCTOR_CURE: 'DOCTOR_CURE',
  DOCTOR_PREVENTION: 'DOCTOR_PREVENTION',
  DOCTOR: 'DOCTOR',
  DOSSIER: 'DOSSIER',
} as const;
export type LayoutPage = (typeof LayoutPage)[keyof typeof LayoutPage];

/** Whom a layout is for. */
export interface LayoutRequest {
  insurerId: string;
  language: Language;
  /** null: a guest. */
  accountId: string | null;
  trackingGroupId: number | null;
}

/** What the server decides about the tabs of this user. Lists are in the order in which they show. */
export interface LayoutConfig {
  id: string;
  /** "default" marks the one that is built in. */
  version: string;
  /** The cards of the home carousel. */
  spotlights: readonly Spotlight[];
  teaserCards: readonly TeaserCardConfig[];
  shortcutItems: readonly ShortcutItemConfig[];
  featureCards: readonly FeatureCardConfig[];
  /** Layout keys of the services that are switched on. */
  activeServices: readonly string[];
  /** Whom it was asked for. None in the built-in one. */
  askedFor?: LayoutRequest;
}

export interface TeaserCardConfig {
  order: number;
  /** Layout key of a service. */
  type: string;
}

export interface ShortcutItemConfig {
  order: number;
  /** Layout key of a service, or a `ShortcutKey`. */
  type: string;
}

export interface FeatureCardConfig {
  order: number;
  page: LayoutPage;
  color: 'PRIMARY' | 'SECONDARY';
  /** Layout key of a service. */
  type: string;
}

export interface Spotlight {
  id: string;
  /** The user may remove it. */
  hideable: boolean;
  frontside: SpotlightSide;
  /** Shows when the card is turned over. */
  backside?: SpotlightSide | null;
  /** What a reminder is about. */
  payload?: SpotlightPayload;
}

export interface SpotlightSide {
  /** A `SpotlightType`. */
  type: string;
  /** A `SpotlightColor` in small or capital letters, as `iconColor`. */
  color?: string;
  iconColor?: string;
  imageUrl?: string;
  cardText?: string;
  linkText?: string;
  testifierText?: string;
  routerLink?: string;
  /** Comes before `routerLink`. */
  externalLink?: string;
}

/** Each kind of reminder has some of these. */
export interface SpotlightPayload {
  appointmentId?: string;
  treatment?: string;
  doctorName?: string;
  /** Absent when it is the user. */
  patientName?: string;
  startDateTime?: string;
  pharmacy?: string;
  /** Kind of a pharmacy's health service. */
  service?: string;
  assistanceCaseId?: string;
  assistanceCaseType?: 'VACCINATION_CONSULTATION';
  estimatedTimeframeStart?: string;
  estimatedTimeframeEnd?: string;
  assessmentId?: string;
  bookUntil?: string;
  symptomName?: string;
}

/** Something that the user opened before: a feature, or a detail page of one. */
export interface RecentlyUsedItem {
  type: string;
  /** Of a detail page. */
  resourceId?: string;
  i18nTitles?: Partial<Record<string, string>>;
}
