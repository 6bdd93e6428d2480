import { CmsContentType } from '../../src/app/core/content/cms.ts';
import type { IconName } from '../../src/generated/icon-name.ts';
import { TopSymptomsKey } from '../../src/app/knowledge/shared/top-symptoms.ts';
import type { Text } from '../texts.ts';
import type { Entry } from './entries.ts';

interface Complaint {
  id: string;
  /** Names it in the app's texts. */
  key: string;
  icon: IconName;
  name: Text;
  /** What each lexicon has for it, by id. */
  conditions: string[];
  remedies: string[];
}

/** What the lexicons begin with, the most common first. */
export const COMPLAINTS: Complaint[] = [
  {
    id: 'headache',
    key: 'headache',
    icon: 'vylo-symptom-headache',
    name: { de: 'Kopfschmerzen', fr: 'Maux de tête', it: 'Mal di testa', en: 'Headache' },
    conditions: ['migraene', 'grippe', 'erkaeltung', 'bluthochdruck', 'eisenmangel'],
    remedies: ['pfefferminzoel', 'kuehles-tuch'],
  },
  {
    id: 'throat-pain',
    key: 'throatPain',
    icon: 'vylo-symptom-throat-pain',
    name: { de: 'Halsweh', fr: 'Mal de gorge', it: 'Mal di gola', en: 'Sore throat' },
    conditions: ['mandelentzuendung', 'erkaeltung', 'grippe'],
    remedies: ['salbei', 'honig'],
  },
  {
    id: 'sniffles',
    key: 'sniffles',
    icon: 'vylo-symptom-sniffles',
    name: { de: 'Schnupfen', fr: 'Rhume', it: 'Raffreddore', en: 'Runny nose' },
    conditions: ['erkaeltung', 'heuschnupfen', 'grippe'],
    remedies: ['kochsalz', 'salbei'],
  },
  {
    id: 'coughing',
    key: 'coughing',
    icon: 'vylo-symptom-coughing',
    name: { de: 'Husten', fr: 'Toux', it: 'Tosse', en: 'Cough' },
    conditions: ['bronchitis', 'erkaeltung', 'grippe', 'lungenentzuendung', 'asthma'],
    remedies: ['thymian', 'honig'],
  },
  {
    id: 'fever',
    key: 'fever',
    icon: 'vylo-symptom-fever',
    name: { de: 'Fieber', fr: 'Fièvre', it: 'Febbre', en: 'Fever' },
    conditions: [
      'grippe',
      'mandelentzuendung',
      'lungenentzuendung',
      'magen-darm-grippe',
      'blinddarmentzuendung',
    ],
    remedies: ['wadenwickel'],
  },
  {
    id: 'abdominal-pain',
    key: 'abdominalPain',
    icon: 'vylo-symptom-abdominal-pain',
    name: { de: 'Bauchschmerzen', fr: 'Maux de ventre', it: 'Mal di pancia', en: 'Stomach ache' },
    conditions: ['magen-darm-grippe', 'sodbrennen', 'blasenentzuendung', 'blinddarmentzuendung'],
    remedies: ['kamille', 'ingwer'],
  },
  {
    id: 'back-pain',
    key: 'backPain',
    icon: 'vylo-symptom-back-pain',
    name: { de: 'Rückenschmerzen', fr: 'Mal de dos', it: 'Mal di schiena', en: 'Back pain' },
    conditions: ['hexenschuss', 'muskelkater', 'blasenentzuendung'],
    remedies: ['waerme'],
  },
  {
    id: 'fatigue',
    // As the texts spell it.
    key: 'fatique',
    icon: 'vylo-symptom-fatigue',
    name: { de: 'Müdigkeit', fr: 'Fatigue', it: 'Stanchezza', en: 'Tiredness' },
    conditions: ['eisenmangel', 'grippe', 'lungenentzuendung'],
    remedies: ['spaziergang', 'mittagsschlaf'],
  },
];

const data = COMPLAINTS.map(({ id, key, icon }) => ({ beschwerdeId: id, key, icon }));

/** One list for each lexicon. */
export const TOP_SYMPTOMS = Object.values(TopSymptomsKey).map((key): Entry => ({
  id: key,
  type: CmsContentType.GENERAL_DATA,
  fields: () => ({ key, data }),
}));
