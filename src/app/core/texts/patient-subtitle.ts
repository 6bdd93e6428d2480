import { DateFormat } from '@vylo/core/dates/date-format';
import { formatDate } from '@vylo/core/dates/relative-date-utils';
import { capitalize } from './string-utils';

type Absent = null | undefined;

/** Whom an assessment is about: the name or, without one, what else is known, such as "F, 12.05.1990". */
export function formatPatientSubtitle(
  patientName: string | Absent,
  gender: string | Absent,
  birthDate: string | Absent,
  prefix: string,
  fallback: string,
): string {
  if (patientName) return `${prefix} ${patientName}`;
  if (!gender && !birthDate) return fallback;
  const initial = gender ? `${capitalize(gender.charAt(0))}, ` : '';
  return `${prefix} ${initial}${birthDate ? formatDate(birthDate, DateFormat.DISPLAY) : ''}`;
}
