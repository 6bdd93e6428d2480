/** What pharmacies offer besides medicines. */
export const HealthServiceType = {
  ALLERGY_CHECK: 'ALLERGY_CHECK',
  HEART_CHECK: 'HEART_CHECK',
  BLOOD_SUGAR: 'BLOOD_SUGAR',
  BLOOD_PRESSURE: 'BLOOD_PRESSURE',
  CHOLESTEROL: 'CHOLESTEROL',
  DIABETES_CHECK: 'DIABETES_CHECK',
  SKIN_CHECK: 'SKIN_CHECK',
  VACCINATION_HEPATITIS: 'VACCINATION_HEPATITIS',
  VACCINATION_FLU: 'VACCINATION_FLU',
  VACCINATION_MUMPS: 'VACCINATION_MUMPS',
  VACCINATION_MEASLES: 'VACCINATION_MEASLES',
  VACCINATION_RUBELLA: 'VACCINATION_RUBELLA',
  VACCINATION_TETANUS: 'VACCINATION_TETANUS',
  VACCINATION_TBE: 'VACCINATION_TBE',
  VACCINATION_COVID: 'VACCINATION_COVID',
  VACCINATION_SHINGLES: 'VACCINATION_SHINGLES',
  PRIMARY_CARE: 'PRIMARY_CARE',
  COLON_CANCER_SCREENING: 'COLON_CANCER_SCREENING',
} as const;
export type HealthServiceType = (typeof HealthServiceType)[keyof typeof HealthServiceType];

/** The vaccinations that can be booked, with their names in addresses. */
export const VACCINATION_SERVICE_KEYS = {
  VACCINATION_FLU: 'vaccinationFlu',
  VACCINATION_COVID: 'vaccinationCovid',
  VACCINATION_TETANUS: 'vaccinationTetanus',
  VACCINATION_TBE: 'vaccinationTbe',
  VACCINATION_SHINGLES: 'vaccinationShingles',
} as const satisfies Partial<Record<HealthServiceType, string>>;

export const HEALTH_CHECKS = [
  HealthServiceType.HEART_CHECK,
  HealthServiceType.ALLERGY_CHECK,
  HealthServiceType.DIABETES_CHECK,
] as const;

export const isVaccination = (service: HealthServiceType): boolean => service.startsWith('VACCINATION_');
