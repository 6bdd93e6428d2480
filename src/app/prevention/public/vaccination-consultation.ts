import type { AppointmentHolderValue } from '@vylo/core/forms/appointment-holder-value';
import type { DocumentItem } from '@vylo/dossier/public/dossier-item';

/** The answers that go to the telemedicine centre before it calls about vaccinations. */

export const VaccinationConsultationIntent = {
  TRAVELLING: 'VACCINATION_FOR_TRAVELLING',
  PRESCRIPTION: 'PRESCRIPTION_FOR_VACCINATION',
  CHECK: 'VACCINATION_CHECK',
  FAQ: 'QUESTIONS_ABOUT_VACCINATION',
  OTHER: 'OTHER',
} as const;
export type VaccinationConsultationIntent =
  (typeof VaccinationConsultationIntent)[keyof typeof VaccinationConsultationIntent];

export const QuestionnaireAnswer = { YES: 'YES', NO: 'NO', UNCLEAR: 'UNCLEAR' } as const;
export type QuestionnaireAnswer = (typeof QuestionnaireAnswer)[keyof typeof QuestionnaireAnswer];

export const TripType = {
  CITY_TRIP: 'CITY_TRIP',
  ACTIVE_TRIP: 'ACTIVE_TRIP',
  COUNTRYSIDE_NATURE: 'COUNTRYSIDE_NATURE',
  FAMILY_OR_FRIENDS: 'FAMILY_OR_FRIENDS',
  BUSINESS: 'BUSINESS',
  AID_ORGANISATION: 'AID_ORGANISATION',
} as const;
export type TripType = (typeof TripType)[keyof typeof TripType];

export interface Country {
  /** ISO 3166-1 alpha-2 */
  alpha2: string;
  name: string;
}

export interface TripAnswers {
  countries: readonly Country[];
  /** yyyy-MM-dd */
  tripStart: string;
  days: number | null;
  tripTypes: readonly TripType[];
}

export interface LifeSituationAnswers {
  /** This and the next two are asked of women only. */
  pregnant: QuestionnaireAnswer | null;
  planningPregnancy: QuestionnaireAnswer | null;
  breastfeeding: QuestionnaireAnswer | null;
  riskGroup: QuestionnaireAnswer | null;
  chronicDiseases: string;
  /** Whether it asks for vaccinations. */
  profession: QuestionnaireAnswer | null;
  information: string;
}

export interface ToleranceAnswers {
  doYouHaveAllergies: QuestionnaireAnswer | null;
  /** To which. */
  medicationOrVaccines: string | null;
  didYouHaveSideEffects: QuestionnaireAnswer | null;
}

export interface MigrationAnswers {
  livedAbroad: QuestionnaireAnswer | null;
  /** Whether vaccinations were checked since. */
  vaccinationCheck: QuestionnaireAnswer | null;
  countriesOfResidence: readonly Country[];
  inSwitzerlandSince: number | null;
  vaccinatedAbroad: QuestionnaireAnswer | null;
}

export interface VaccinationConsultationState {
  intent: VaccinationConsultationIntent | null;
  appointmentHolder: AppointmentHolderValue;
  /** In the user's own words. */
  concern: string;
  trip: TripAnswers;
  lifeSituation: LifeSituationAnswers;
  tolerance: ToleranceAnswers;
  migration: MigrationAnswers;
  /** The documents that go along. */
  documents: readonly DocumentItem[];
}
