import type { RichText } from '@vylo/core/content/content.types';

/** A condition as lists and the search show it. */
export interface MedicalConditionItem {
  id: string;
  title: string;
  synonyms: string[];
}

/** What an article may tell, in the order in which it is read. */
export const DETAIL_FIELDS = [
  'ueberblick',
  'anatomie',
  'symptome',
  'ursachen_und_behandlung',
  'was_kann_ich_selbst_tun',
  'wann_zum_arzt',
  'weitere_informationen',
] as const;
export type DetailField = (typeof DETAIL_FIELDS)[number];

/** The article about a condition. */
export interface MedicalConditionDetail extends MedicalConditionItem {
  /** Only those that say something. */
  sections: { field: DetailField; content: RichText }[];
}
