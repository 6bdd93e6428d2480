import type { ConsultationQuestion } from '@vylo/telemedicine/public/assistance-case';
import type { Country, QuestionnaireAnswer, VaccinationConsultationState } from './vaccination-consultation';

/** null: not asked, or not answered. An empty text counts as an answer. */
type Answers = readonly string[] | null;

const answer = (value: QuestionnaireAnswer | null): Answers => value && [value.toLowerCase()];
const text = (value: string | null): Answers => (value === null ? null : [value]);
const number = (value: number | null): Answers => (value === null ? null : [String(value)]);
const codes = (countries: readonly Country[]): Answers => countries.map(({ alpha2 }) => alpha2);

/** What the telemedicine centre reads, in its order and by its names. */
export function toVaccinationConsultationQuestions(
  state: VaccinationConsultationState,
): ConsultationQuestion[] {
  const questions: [id: string, answers: Answers][] = [
    ...aboutPerson(state),
    ['CONCERN', text(state.intent)],
    ['DESTINATION_COUNTRIES', codes(state.trip.countries)],
    ['TRIP_START', text(state.trip.tripStart)],
    ['TRIP_DURATION_IN_DAYS', number(state.trip.days)],
    ['TRIP_TYPES', state.trip.tripTypes],
    ...aboutLife(state),
    ['HAS_ALLERGY', answer(state.tolerance.doYouHaveAllergies)],
    ['ALLERGIC_TO', text(state.tolerance.medicationOrVaccines)],
    ['HAD_SIDE_EFFECTS', answer(state.tolerance.didYouHaveSideEffects)],
    ...aboutMigration(state),
    ['CONCERN_DETAIL', text(state.concern)],
  ];
  return questions.flatMap(([id, answers]) => (answers?.length ? [{ id, answers: [...answers] }] : []));
}

function aboutPerson({ appointmentHolder }: VaccinationConsultationState): [string, Answers][] {
  const { someoneElse, firstName, lastName, dateOfBirth, gender } = appointmentHolder;
  if (!someoneElse) return [['IS_FOR_ANOTHER_PERSON', ['no']]];
  return [
    ['IS_FOR_ANOTHER_PERSON', ['yes']],
    ['OTHER_PERSON_FIRSTNAME', text(firstName)],
    ['OTHER_PERSON_LASTNAME', text(lastName)],
    ['OTHER_PERSON_BIRTHDATE', text(dateOfBirth)],
    ['OTHER_PERSON_SEX', text(gender || null)],
  ];
}

function aboutLife({ lifeSituation }: VaccinationConsultationState): [string, Answers][] {
  const { pregnant, breastfeeding, planningPregnancy } = lifeSituation;
  return [
    ['IS_PREGNANT', answer(pregnant)],
    ['IS_BREASTFEEDING', pregnant && answer(breastfeeding)],
    ['IS_PLANNING_PREGNANCY', pregnant && answer(planningPregnancy)],
    ['IN_A_RISK_GROUP', answer(lifeSituation.riskGroup)],
    ['MORE_INFO_CHRONIC_ILLNESSES', text(lifeSituation.chronicDiseases)],
    ['IMMUNISATION_REQUIRED_BY_PROFESSION', answer(lifeSituation.profession)],
    ['MORE_INFO', text(lifeSituation.information)],
  ];
}

/** Who was checked since needs no further questions. */
function aboutMigration({ migration }: VaccinationConsultationState): [string, Answers][] {
  const { livedAbroad, vaccinationCheck } = migration;
  const lived: [string, Answers] = ['LIVED_ABROAD', answer(livedAbroad)];
  if (livedAbroad !== 'YES') return [lived];
  const checked: [string, Answers] = ['HAD_VACCINATION_CHECK', answer(vaccinationCheck)];
  if (vaccinationCheck === 'YES') return [lived, checked];
  return [
    lived,
    checked,
    ['LIVED_IN_COUNTRIES', codes(migration.countriesOfResidence)],
    ['IN_SWITZERLAND_SINCE', number(migration.inSwitzerlandSince)],
    ['HAS_VACCINATED_ABROAD', answer(migration.vaccinatedAbroad)],
  ];
}
