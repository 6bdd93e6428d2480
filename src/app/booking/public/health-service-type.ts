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

interface ServiceKey {
  type: HealthServiceType;
  /** Names the service in addresses. */
  key: string;
}

/** The vaccinations that can be booked. */
export const VACCINATION_SERVICE_KEYS = [
  { type: 'VACCINATION_FLU', key: 'vaccinationFlu' },
  { type: 'VACCINATION_COVID', key: 'vaccinationCovid' },
  { type: 'VACCINATION_TETANUS', key: 'vaccinationTetanus' },
  { type: 'VACCINATION_TBE', key: 'vaccinationTbe' },
  { type: 'VACCINATION_SHINGLES', key: 'vaccinationShingles' },
] as const satisfies ServiceKey[];

export const HEALTH_CHECK_SERVICE_KEYS = [
  { type: 'HEART_CHECK', key: 'heartCheck' },
  { type: 'ALLERGY_CHECK', key: 'allergyCheck' },
  { type: 'DIABETES_CHECK', key: 'diabetesCheck' },
] as const satisfies ServiceKey[];

export const isHealthCheck = (service: HealthServiceType): boolean =>
  HEALTH_CHECK_SERVICE_KEYS.some(({ type }) => type === service);

export const isVaccination = (service: HealthServiceType): boolean => service.startsWith('VACCINATION_');
