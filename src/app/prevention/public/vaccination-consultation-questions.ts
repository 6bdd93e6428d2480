import type { AppointmentHolderValue } from '@vylo/core/forms/appointment-holder-value';
import type { ConsultationQuestion } from '@vylo/telemedicine/public/assistance-case';
import {
  type Country,
  type LifeSituationAnswers,
  type MigrationAnswers,
  type QuestionnaireAnswer,
  type ToleranceAnswers,
  type TripAnswers,
  VaccinationConsultationIntent,
  type VaccinationConsultationState,
} from './vaccination-consultation';
import { initialState } from './vaccination-consultation.store';

/** null: not asked, or not answered. An empty text counts as an answer. */
type Answers = readonly string[] | null;
type Question = [id: string, answers: Answers];

const answer = (value: QuestionnaireAnswer | null): Answers => value && [value.toLowerCase()];
const text = (value: string | null): Answers => (value === null ? null : [value]);
const number = (value: number | null): Answers => (value === null ? null : [String(value)]);
const codes = (countries: readonly Country[]): Answers => countries.map(({ alpha2 }) => alpha2);

/** In the order of the lines. What the user is asked and the centre would not hear of doesn't compile. */
const inOrder = <Asked>(questions: Record<keyof Asked, Question>): Question[] => Object.values(questions);

/** What the telemedicine centre reads, in its order and by its names. */
export function toVaccinationConsultationQuestions(
  state: VaccinationConsultationState,
): ConsultationQuestion[] {
  const { TRAVELLING, FAQ, OTHER } = VaccinationConsultationIntent;
  const { appointmentHolder, intent } = state;
  const isQuestion = intent === FAQ || intent === OTHER;
  // Who went back and chose something else has taken back the answers whose pages this way skips.
  const { trip } = intent === TRAVELLING ? state : initialState;
  const { lifeSituation, tolerance, migration } = isQuestion ? initialState : state;
  const { concern } = isQuestion ? state : initialState;
  const questions: Record<Exclude<keyof VaccinationConsultationState, 'documents'>, Question[]> = {
    appointmentHolder: aboutPerson(appointmentHolder),
    intent: [['CONCERN', text(intent)]],
    trip: aboutTrip(trip),
    lifeSituation: aboutLife(lifeSituation),
    tolerance: aboutTolerance(tolerance),
    migration: aboutMigration(migration),
    concern: [['CONCERN_DETAIL', text(concern)]],
  };
  return Object.values(questions)
    .flat()
    .flatMap(([id, answers]) => (answers?.length ? [{ id, answers: [...answers] }] : []));
}

function aboutPerson(holder: AppointmentHolderValue): Question[] {
  const ifOther = (value: string | null) => (holder.someoneElse ? text(value) : null);
  return inOrder<AppointmentHolderValue>({
    someoneElse: ['IS_FOR_ANOTHER_PERSON', [holder.someoneElse ? 'yes' : 'no']],
    firstName: ['OTHER_PERSON_FIRSTNAME', ifOther(holder.firstName)],
    lastName: ['OTHER_PERSON_LASTNAME', ifOther(holder.lastName)],
    dateOfBirth: ['OTHER_PERSON_BIRTHDATE', ifOther(holder.dateOfBirth)],
    gender: ['OTHER_PERSON_SEX', ifOther(holder.gender || null)],
  });
}

const aboutTrip = ({ countries, tripStart, days, tripTypes }: TripAnswers): Question[] =>
  inOrder<TripAnswers>({
    countries: ['DESTINATION_COUNTRIES', codes(countries)],
    tripStart: ['TRIP_START', text(tripStart)],
    days: ['TRIP_DURATION_IN_DAYS', number(days)],
    tripTypes: ['TRIP_TYPES', tripTypes],
  });

const aboutLife = ({ pregnant, ...life }: LifeSituationAnswers): Question[] =>
  inOrder<LifeSituationAnswers>({
    pregnant: ['IS_PREGNANT', answer(pregnant)],
    breastfeeding: ['IS_BREASTFEEDING', pregnant && answer(life.breastfeeding)],
    planningPregnancy: ['IS_PLANNING_PREGNANCY', pregnant && answer(life.planningPregnancy)],
    riskGroup: ['IN_A_RISK_GROUP', answer(life.riskGroup)],
    chronicDiseases: ['MORE_INFO_CHRONIC_ILLNESSES', text(life.chronicDiseases)],
    profession: ['IMMUNISATION_REQUIRED_BY_PROFESSION', answer(life.profession)],
    information: ['MORE_INFO', text(life.information)],
  });

const aboutTolerance = (tolerance: ToleranceAnswers): Question[] =>
  inOrder<ToleranceAnswers>({
    doYouHaveAllergies: ['HAS_ALLERGY', answer(tolerance.doYouHaveAllergies)],
    medicationOrVaccines: ['ALLERGIC_TO', text(tolerance.medicationOrVaccines)],
    didYouHaveSideEffects: ['HAD_SIDE_EFFECTS', answer(tolerance.didYouHaveSideEffects)],
  });

/** Who was checked since needs no further questions. */
function aboutMigration({ livedAbroad, vaccinationCheck, ...abroad }: MigrationAnswers): Question[] {
  const hasLived = livedAbroad === 'YES';
  const isOpen = hasLived && vaccinationCheck !== 'YES';
  return inOrder<MigrationAnswers>({
    livedAbroad: ['LIVED_ABROAD', answer(livedAbroad)],
    vaccinationCheck: ['HAD_VACCINATION_CHECK', hasLived ? answer(vaccinationCheck) : null],
    countriesOfResidence: ['LIVED_IN_COUNTRIES', isOpen ? codes(abroad.countriesOfResidence) : null],
    inSwitzerlandSince: ['IN_SWITZERLAND_SINCE', isOpen ? number(abroad.inSwitzerlandSince) : null],
    vaccinatedAbroad: ['HAS_VACCINATED_ABROAD', isOpen ? answer(abroad.vaccinatedAbroad) : null],
  });
}
