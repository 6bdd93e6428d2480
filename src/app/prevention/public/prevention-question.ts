import { logger } from '@vylo/core/logger/logger';
import type { PreventionRecommendationKind } from './prevention-assessment';

export interface PreventionAnswerOption {
  /** Whole, such as "common.actions.yes". */
  textKey: string;
  value?: boolean | PreventionRecommendationKind;
}

interface Question {
  id: string;
  /** Below `prevention.question`; asked about somebody else, "ForOther" follows it. */
  textKey: string;
  /** Absent where a number is asked for. */
  answers?: readonly PreventionAnswerOption[];
}

const YES_NO = [
  { textKey: 'common.actions.yes', value: true },
  { textKey: 'common.actions.no', value: false },
];
const SHOW_RECOMMENDATION = 'prevention.answer.showRecommendation';

/** Every question, in the order in which they are asked. */
export const PREVENTION_QUESTIONS = [
  {
    id: 'RECOMMENDATION',
    textKey: 'recommendation',
    answers: [
      { textKey: SHOW_RECOMMENDATION, value: 'unspecific' },
      { textKey: 'prevention.answer.moreQuestions', value: 'specific' },
    ],
  },
  { id: 'HEIGHT', textKey: 'height' },
  { id: 'WEIGHT', textKey: 'weight' },
  { id: 'SMOKE', textKey: 'smoke', answers: YES_NO },
  { id: 'HIGH_BLOOD', textKey: 'highBlood', answers: YES_NO },
  { id: 'DIABETES', textKey: 'diabetes', answers: YES_NO },
  { id: 'FAMILY_DIABETES', textKey: 'familyDiabetes', answers: YES_NO },
  { id: 'PREGNANCY_DIABETES', textKey: 'pregnancyDiabetes', answers: YES_NO },
  { id: 'POLYCYSTIC_OVARIAN_SYNDROME', textKey: 'polycysticOvarianSyndrome', answers: YES_NO },
  { id: 'GLUTEN_INTOLERANCE', textKey: 'glutenIntolerance', answers: YES_NO },
  { id: 'FAMILY_HEART_ATTACK', textKey: 'familyHeartAttack', answers: YES_NO },
  { id: 'HEART_ATTACK_FATHER', textKey: 'heartAttackFather', answers: YES_NO },
  { id: 'HEART_ATTACK_MOTHER', textKey: 'heartAttackMother', answers: YES_NO },
  { id: 'FAMILY_INTESTINAL_CANCER', textKey: 'familyIntestinalCancer', answers: YES_NO },
  { id: 'CHRONIC_INTENSTINAL_DISEASE', textKey: 'chronicIntestinalDisease', answers: YES_NO },
  { id: 'FAMILY_BREAST_OVARIAN_CANCER_0', textKey: 'familyBreastOvarianCancer0', answers: YES_NO },
  { id: 'FAMILY_BREAST_OVARIAN_CANCER_1', textKey: 'familyBreastOvarianCancer1', answers: YES_NO },
  { id: 'FAMILY_BREAST_OVARIAN_CANCER_2', textKey: 'familyBreastOvarianCancer2', answers: YES_NO },
  { id: 'FAMILY_BREAST_OVARIAN_CANCER_3', textKey: 'familyBreastOvarianCancer3', answers: YES_NO },
  { id: 'FAMILY_BREAST_OVARIAN_CANCER_4', textKey: 'familyBreastOvarianCancer4', answers: YES_NO },
  { id: 'FAMILY_BREAST_OVARIAN_CANCER_5', textKey: 'familyBreastOvarianCancer5', answers: YES_NO },
  { id: 'FAMILY_BREAST_OVARIAN_CANCER_6', textKey: 'familyBreastOvarianCancer6', answers: YES_NO },
  { id: 'FAMILY_BREAST_OVARIAN_CANCER_7', textKey: 'familyBreastOvarianCancer7', answers: YES_NO },
  { id: 'FAMILY_OSTEOPOROSE', textKey: 'familyOsteoporose', answers: YES_NO },
  { id: 'BONE_FRACTURES', textKey: 'boneFractures', answers: YES_NO },
  { id: 'RHEUMATOID_ARTHRITIS', textKey: 'rheumatoidArthritis', answers: YES_NO },
  { id: 'CORTISONE_TABLETS', textKey: 'cortisoneTablets', answers: YES_NO },
  { id: 'CORTISONE_INJECTIONS', textKey: 'cortisoneInjections', answers: YES_NO },
  { id: 'COMPLETION', textKey: 'completion', answers: [{ textKey: SHOW_RECOMMENDATION }] },
] as const satisfies readonly Question[];

export type PreventionQuestionId = (typeof PREVENTION_QUESTIONS)[number]['id'];
export type PreventionQuestion = Question & { id: PreventionQuestionId };

export interface AnsweredQuestion extends PreventionQuestion {
  /** The value of the chosen option, or the number entered. */
  providedAnswer?: boolean | number | PreventionRecommendationKind;
  /** For height and weight. */
  saveInProfile?: boolean;
}

/** Which questions belong to a screening. The rules choose among these names. */
export const preventionQuestionSets: Readonly<Record<string, readonly PreventionQuestionId[]>> = {
  general: ['RECOMMENDATION'],
  blood_pressure: ['HEIGHT', 'WEIGHT', 'HIGH_BLOOD', 'DIABETES'],
  blood_sugar_male: ['HEIGHT', 'WEIGHT', 'SMOKE', 'HIGH_BLOOD', 'FAMILY_DIABETES', 'GLUTEN_INTOLERANCE'],
  blood_sugar_female: [
    'HEIGHT',
    'WEIGHT',
    'SMOKE',
    'HIGH_BLOOD',
    'FAMILY_DIABETES',
    'PREGNANCY_DIABETES',
    'POLYCYSTIC_OVARIAN_SYNDROME',
    'GLUTEN_INTOLERANCE',
  ],
  aortic_aneurysm: ['SMOKE'],
  cholesterol: ['DIABETES', 'FAMILY_HEART_ATTACK', 'HEART_ATTACK_FATHER', 'HEART_ATTACK_MOTHER'],
  intestinal_cancer: ['FAMILY_INTESTINAL_CANCER', 'CHRONIC_INTENSTINAL_DISEASE'],
  mammography: [
    'FAMILY_BREAST_OVARIAN_CANCER_0',
    'FAMILY_BREAST_OVARIAN_CANCER_1',
    'FAMILY_BREAST_OVARIAN_CANCER_2',
    'FAMILY_BREAST_OVARIAN_CANCER_3',
    'FAMILY_BREAST_OVARIAN_CANCER_4',
    'FAMILY_BREAST_OVARIAN_CANCER_5',
    'FAMILY_BREAST_OVARIAN_CANCER_6',
    'FAMILY_BREAST_OVARIAN_CANCER_7',
  ],
  osteoporose: [
    'FAMILY_OSTEOPOROSE',
    'BONE_FRACTURES',
    'RHEUMATOID_ARTHRITIS',
    'CORTISONE_TABLETS',
    'CORTISONE_INJECTIONS',
  ],
  completion: ['COMPLETION'],
};

/** The questions of these sets, each once. */
export function questionsOfSets(names: readonly string[]): PreventionQuestion[] {
  const ids = new Set(
    names.flatMap((name) => {
      const set = preventionQuestionSets[name];
      if (!set) logger.error('Missing question set', new Error(`No questions for set ${name} found`));
      return set ?? [];
    }),
  );
  return PREVENTION_QUESTIONS.filter(({ id }) => ids.has(id));
}

/** All that is asked after RECOMMENDATION. */
export const getSpeficicQuestions = (setNames: readonly string[]): PreventionQuestion[] =>
  questionsOfSets([...setNames, 'completion']);
