import { type Person, isSomebodyElse } from '@vylo/profile/public/person';
import type { AssessmentDetail } from './assessment-detail';

/** As the user said. One from the dossier only tells name and birth date. */
export const isForSomebodyElse = (
  { isForUser, patientName: name, birthDate }: Partial<AssessmentDetail>,
  user: Person,
): boolean => (isForUser === undefined ? isSomebodyElse({ name, birthDate }, user) : !isForUser);
