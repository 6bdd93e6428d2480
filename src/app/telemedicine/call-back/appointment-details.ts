import type { AppointmentHolderValue } from '@vylo/core/forms/appointment-holder-value';
import type { VaccinationConsultationState } from '@vylo/prevention/public/vaccination-consultation';
import { toVaccinationConsultationQuestions } from '@vylo/prevention/public/vaccination-consultation-questions';
import { type AssessmentDetail, isAboutSomeoneElse } from '@vylo/symptomchecker/public/assessment-detail';
import type { AssistanceCase } from '../public/assistance-case';

/** Whom an assessment is about, if it isn't the user. */
export function holderOf(
  assessment: AssessmentDetail | undefined,
  ownBirthdate: string | null | undefined,
): AppointmentHolderValue | undefined {
  if (!assessment || !isAboutSomeoneElse(assessment, ownBirthdate)) return undefined;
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
