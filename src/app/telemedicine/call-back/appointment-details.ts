import type { AppointmentHolderValue } from '@vylo/core/forms/appointment-holder-value';
import type { VaccinationConsultationState } from '@vylo/prevention/public/vaccination-consultation';
import { toVaccinationConsultationQuestions } from '@vylo/prevention/public/vaccination-consultation-questions';
import type { AssistanceCase } from '../public/assistance-case';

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
