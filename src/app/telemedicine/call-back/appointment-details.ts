import type { AppointmentHolderValue } from '@vylo/core/forms/appointment-holder-value';
import type { VaccinationConsultationState } from '@vylo/prevention/public/vaccination-consultation';
import { toVaccinationConsultationQuestions } from '@vylo/prevention/public/vaccination-consultation-questions';
import { type Person, isSomebodyElse } from '@vylo/profile/public/somebody-else';
import type { AssessmentDetail } from '@vylo/symptomchecker/public/assessment-detail';
import type { AssistanceCase } from '../public/assistance-case';

export const FOR_ME: AppointmentHolderValue = {
  someoneElse: false,
  firstName: '',
  lastName: '',
  dateOfBirth: '',
  gender: null,
};

/** Whom an assessment is about. */
export function holderOf(
  { patientName = '', birthDate = '' }: Partial<AssessmentDetail>,
  user: Person,
): AppointmentHolderValue {
  if (!isSomebodyElse({ name: patientName, birthDate }, user)) return FOR_ME;
  const [firstName = '', ...lastNames] = patientName.trim().split(/\s+/);
  return {
    someoneElse: true,
    firstName,
    lastName: lastNames.join(' '),
    dateOfBirth: birthDate,
    gender: null,
  };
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
