import { ageInYears } from '@vylo/core/dates/date-utils';

/** In years. Girls of seven and women of seventy are not asked about a pregnancy. */
const CAN_BE_PREGNANT = { from: 11, to: 60 };

/** Whose date of birth is missing, or no date, is asked. */
export function isAgeOfPregnancy(birthdate: string | null | undefined): boolean {
  const age = ageInYears(birthdate ?? '');
  return !(age < CAN_BE_PREGNANT.from || age > CAN_BE_PREGNANT.to);
}
