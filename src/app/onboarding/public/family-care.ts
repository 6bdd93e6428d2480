/** Layout keys of the services that parents can use for their children. */
export const FAMILY_CARE_SERVICES: ReadonlySet<string> = new Set([
  'HOME_REMEDIES',
  'MEDGATE_KIDS_LINE',
  'MEDICATION',
  'SKIN_CHECK',
  'SYMPTOM_CHECKER',
]);
