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
  /** It rests on an answer about risks. */
  riskfactor?: boolean | null;
}

export interface PreventionRiskFactors {
  overweight: boolean;
  highBlood: boolean;
  pregnancyDiabetes: boolean;
  polycysticOvarianSyndrome: boolean;
  glutenIntolerance: boolean;
  familyDiabetes: boolean;
  smoke: boolean;
  familyHeartAttack: boolean;
  diabetes: boolean;
  boneFractures: boolean;
  familyOsteoporose: boolean;
  chronicIntestinalDisease: boolean;
  familyIntestinalCancer: boolean;
  familyBreastOvarianCancer: boolean;
  rheumatoidArthritis: boolean;
  cortisoneTablets: boolean;
  cortisoneInjections: boolean;
}

/** Which screenings make sense for a person, and the answers that led there. */
export interface PreventionAssessment extends PreventionRiskFactors {
  /** Absent until it is saved. */
  id?: string;
  patientName: string;
  forOther: boolean;
  /** yyyy-MM-dd */
  birthDate: string;
  gender: 'm' | 'f';
  /** Centimetres and kilograms. */
  height: number | null;
  weight: number | null;
  bmi: number | null;
  terms: boolean;
  recommendation?: PreventionRecommendationKind;
  result?: PreventionResultRow[] | null;
}
