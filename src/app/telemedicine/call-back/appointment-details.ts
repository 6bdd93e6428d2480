import type { AppointmentHolderValue } from '@vylo/core/forms/appointment-holder-value';
import type { VaccinationConsultationState } from '@vylo/prevention/public/vaccination-consultation';
import { toVaccinationConsultationQuestions } from '@vylo/prevention/public/vaccination-consultation-questions';
import { getFullName } from '@vylo/identity/public/person-names';
import { type Person, isSomebodyElse } from '@vylo/profile/public/person';
import type { AssessmentDetail } from '@vylo/symptomchecker/public/assessment-detail';
import { isForSomebodyElse } from '@vylo/symptomchecker/public/is-for-somebody-else';
import type { AssistanceCase } from '../public/assistance-case';

export const FOR_ME: AppointmentHolderValue = {
  someoneElse: false,
  firstName: '',
  lastName: '',
  dateOfBirth: '',
  gender: null,
};

/** Whom an assessment is about. */
export function holderOf(assessment: Partial<AssessmentDetail>, user: Person): AppointmentHolderValue {
  if (!isForSomebodyElse(assessment, user)) return FOR_ME;
  const { patientName = '', birthDate = '' } = assessment;
  const [firstName = '', ...lastNames] = patientName.trim().split(/\s+/);
  return {
    someoneElse: true,
    firstName,
    lastName: lastNames.join(' '),
    dateOfBirth: birthDate,
    gender: null,
  };
}

/** Whether an assessment is about the one whom the user names. */
export function isAbout(
  assessment: Partial<AssessmentDetail>,
  { someoneElse, firstName, lastName, dateOfBirth }: AppointmentHolderValue,
  user: Person,
): boolean {
  if (isForSomebodyElse(assessment, user) !== someoneElse) return false;
  const { patientName, birthDate } = assessment;
  const named = { name: getFullName(firstName, lastName), birthDate: dateOfBirth };
  return !someoneElse || !isSomebodyElse(named, { name: patientName, birthDate });
}

/** What the centre has to know of whoever it calls about. */
export const aboutThirdPerson = ({
  someoneElse,
  firstName,
  lastName,
  dateOfBirth,
}: AppointmentHolderValue): Partial<AssistanceCase> =>
  someoneElse ? { assistanceCaseThirdPerson: { firstName, lastName, dateOfBirth } } : {};

export const aboutVaccination = (consultation: VaccinationConsultationState): Partial<AssistanceCase> => ({
  assistanceCaseType: 'VACCINATION_CONSULTATION',
  questions: toVaccinationConsultationQuestions(consultation),
  dossierDocuments: consultation.documents.map(({ id }) => id),
});
