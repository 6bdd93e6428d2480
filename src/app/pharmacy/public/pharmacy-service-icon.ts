import type { IconName } from '../../../generated/icon-name';

const CARDIOVASCULAR = 'vylo-feature-cardiovascular';

/** By health service; every other is a vaccination or looks like one. */
const icons: ReadonlyMap<string, IconName> = new Map([
  ['BLOOD_PRESSURE', CARDIOVASCULAR],
  ['BLOOD_SUGAR', CARDIOVASCULAR],
  ['CHOLESTEROL', CARDIOVASCULAR],
  ['HEART_CHECK', CARDIOVASCULAR],
  ['ALLERGY_CHECK', 'vylo-feature-allergies'],
  ['SKIN_CHECK', 'vylo-feature-skin-check'],
  ['DIABETES_CHECK', 'vylo-feature-diabetes'],
  ['PRIMARY_CARE', 'vylo-feature-consultation'],
]);

export const pharmacyServiceIcon = (service: string | undefined): IconName =>
  icons.get(service ?? '') ?? 'vylo-feature-vaccination';
