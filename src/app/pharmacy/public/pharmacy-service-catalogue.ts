import type { HealthServiceType } from '@vylo/booking/public/health-service-type';
import type { IconName } from '../../../generated/icon-name';

/** Services with a page for all of them together. */
export const PharmacyServiceGroup = {
  CARDIOVASCULAR_CHECK: 'CARDIOVASCULAR_CHECK',
  VACCINATIONS: 'VACCINATIONS',
} as const;
export type PharmacyServiceGroup = (typeof PharmacyServiceGroup)[keyof typeof PharmacyServiceGroup];

/** What a search can ask for. */
export type PharmacyServiceFilter = HealthServiceType | PharmacyServiceGroup;

export interface PharmacyServiceCategory {
  value: PharmacyServiceFilter;
  /** Names its field in the search form, and its text. */
  key: string;
  icon?: IconName;
  /** Nobody ticks it by hand: a booking asks for just this one. */
  hidden?: boolean;
}

/** In the order in which they are shown. */
export const pharmacyServiceCategories: readonly PharmacyServiceCategory[] = [
  { key: 'primaryCare', value: 'PRIMARY_CARE', icon: 'vylo-feature-consultation-s' },
  { key: 'vaccinations', value: 'VACCINATIONS', icon: 'vylo-feature-vaccination-s' },
  { key: 'skinCheck', value: 'SKIN_CHECK', icon: 'vylo-feature-skin-check-s' },
  { key: 'allergyCheck', value: 'ALLERGY_CHECK', icon: 'vylo-feature-allergies-s' },
  { key: 'cardiovascularCheck', value: 'CARDIOVASCULAR_CHECK', icon: 'vylo-feature-cardiovascular-s' },
  { key: 'diabetesCheck', value: 'DIABETES_CHECK', icon: 'vylo-feature-diabetes-s' },
  {
    key: 'colonCancerScreening',
    value: 'COLON_CANCER_SCREENING',
    icon: 'vylo-feature-colon-cancer-screening-s',
  },
  { key: 'vaccinationFlu', value: 'VACCINATION_FLU', hidden: true },
  { key: 'vaccinationCovid', value: 'VACCINATION_COVID', hidden: true },
  { key: 'vaccinationTetanus', value: 'VACCINATION_TETANUS', hidden: true },
  { key: 'vaccinationTbe', value: 'VACCINATION_TBE', hidden: true },
  { key: 'vaccinationShingles', value: 'VACCINATION_SHINGLES', hidden: true },
  { key: 'heartCheck', value: 'HEART_CHECK', hidden: true },
];

/** One service, or a group of them. */
export type PharmacyServiceCatalogueEntry = { url: string } & (
  | { service: HealthServiceType; serviceGroup?: undefined; subServices?: undefined }
  | { serviceGroup: PharmacyServiceGroup; subServices: readonly string[]; service?: undefined }
);

const service = (key: string, type: HealthServiceType): [string, PharmacyServiceCatalogueEntry] => [
  key,
  { service: type, url: `/my-pharmacies/services/${key}` },
];
const group = (
  key: string,
  serviceGroup: PharmacyServiceGroup,
  subServices: string[],
): [string, PharmacyServiceCatalogueEntry] => [
  key,
  { serviceGroup, subServices, url: `/my-pharmacies/services/group/${key}` },
];

/** The services with a page of their own, by their names in addresses. */
export const pharmacyServiceCatalogue: ReadonlyMap<string, PharmacyServiceCatalogueEntry> = new Map([
  service('primaryCare', 'PRIMARY_CARE'),
  service('allergyCheck', 'ALLERGY_CHECK'),
  service('heartCheck', 'HEART_CHECK'),
  service('bloodPressure', 'BLOOD_PRESSURE'),
  service('bloodSugar', 'BLOOD_SUGAR'),
  service('diabetesCheck', 'DIABETES_CHECK'),
  service('skinCheck', 'SKIN_CHECK'),
  service('vaccinationTetanus', 'VACCINATION_TETANUS'),
  service('vaccinationTbe', 'VACCINATION_TBE'),
  service('cholesterol', 'CHOLESTEROL'),
  group('vaccinations', PharmacyServiceGroup.VACCINATIONS, [
    'vaccinationFlu',
    'vaccinationCovid',
    'vaccinationTetanus',
    'vaccinationTbe',
    'vaccinationShingles',
  ]),
  group('cardiovascularCheck', PharmacyServiceGroup.CARDIOVASCULAR_CHECK, [
    'heartCheck',
    'bloodPressure',
    'bloodSugar',
    'cholesterol',
  ]),
  service('vaccinationFlu', 'VACCINATION_FLU'),
  service('vaccinationCovid', 'VACCINATION_COVID'),
  service('vaccinationShingles', 'VACCINATION_SHINGLES'),
  service('colonCancerScreening', 'COLON_CANCER_SCREENING'),
]);

export const getPharmacyServiceByKey = (key: string): PharmacyServiceCatalogueEntry | undefined =>
  pharmacyServiceCatalogue.get(key);

export const getPharmacyServiceByType = (
  type: HealthServiceType,
): PharmacyServiceCatalogueEntry | undefined =>
  [...pharmacyServiceCatalogue.values()].find((entry) => entry.service === type);
