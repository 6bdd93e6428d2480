import type { IconName } from '../../../generated/icon-name';

/** Under each of these keys the content service keeps the complaints that one lexicon begins with. */
export const TopSymptomsKey = {
  TOP_SYMPTOMS_HAUSMITTEL: 'topBeschwerdenHausmittel',
  TOP_SYMPTOMS_KRANKHEITSBILDER: 'topBeschwerdenKrankheitsbilder',
  TOP_SYMPTOMS_MEDICAMENTS: 'topBeschwerdenMedikamente',
} as const;
export type TopSymptomsKey = (typeof TopSymptomsKey)[keyof typeof TopSymptomsKey];

export interface TopSymptomRow {
  /** The id of a `LexiconSymptom`. */
  beschwerdeId: string;
  icon?: IconName;
  /** Names the complaint in the texts. */
  key?: string;
}

/** A complaint as the backend knows it, with what belongs to it in each lexicon. */
export interface LexiconSymptom {
  id: string;
  name: string;
  hausmittelRef: string[];
  krankheitsbilderRef: string[];
  myguideRef: string[];
}

export type TopSymptom = LexiconSymptom & Pick<TopSymptomRow, 'icon' | 'key'>;
