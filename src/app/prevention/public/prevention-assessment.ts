export const PreventionRecommendationKind = {
  /** By age and gender alone. */
  UNSPECIFIC: 'unspecific',
  /** After the questions about risks. */
  SPECIFIC: 'specific',
} as const;
export type PreventionRecommendationKind =
  (typeof PreventionRecommendationKind)[keyof typeof PreventionRecommendationKind];

/** One screening. */
export interface PreventionResultRow {
  type: string;
  recommendation: 'recommended' | 'controversial' | (string & {});
  /** Whether the recommendation rests on an answer about risks. */
  riskfactor?: boolean | null;
}

/** In the order in which they are shown. */
export const RISK_FACTORS = [
  'boneFractures',
  'chronicIntestinalDisease',
  'cortisoneInjections',
  'cortisoneTablets',
  'diabetes',
  'familyBreastOvarianCancer',
  'familyDiabetes',
  'familyHeartAttack',
  'familyIntestinalCancer',
  'familyOsteoporose',
  'glutenIntolerance',
  'highBlood',
  'overweight',
  'polycysticOvarianSyndrome',
  'pregnancyDiabetes',
  'rheumatoidArthritis',
  'smoke',
] as const;
export type RiskFactor = (typeof RISK_FACTORS)[number];
export type PreventionRiskFactors = Record<RiskFactor, boolean>;

const riskFactors = (valueOf: (factor: RiskFactor) => boolean) =>
  Object.fromEntries(RISK_FACTORS.map((factor) => [factor, valueOf(factor)])) as PreventionRiskFactors;

export const NO_RISK_FACTORS = riskFactors(() => false);

export const extractRiskFactors = (assessment: PreventionRiskFactors): PreventionRiskFactors =>
  riskFactors((factor) => assessment[factor]);

/** Which screenings make sense for a person, and the answers that led there. */
export interface PreventionAssessment extends PreventionRiskFactors {
  /** Absent until it is saved. */
  id?: string;
  /** When the questions were answered. Comes from the backend. */
  createDate?: string;
  /** Who answers for somebody else need not name them. */
  patientName?: string;
  forOther: boolean;
  /** yyyy-MM-dd. Like the gender, null until the questions begin. */
  birthDate: string | null;
  gender: 'm' | 'f' | null;
  /** Centimetres and kilograms. */
  height: number | null;
  weight: number | null;
  bmi: number | null;
  terms: boolean;
  recommendation?: PreventionRecommendationKind;
  result?: PreventionResultRow[] | null;
}

export type SavedAssessment = PreventionAssessment & { id: string };

/** Newer servers may know more kinds. */
export const kindOf = (assessment: PreventionAssessment | undefined): PreventionRecommendationKind =>
  assessment?.recommendation === 'specific' ? 'specific' : 'unspecific';
