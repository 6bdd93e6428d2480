import { type Action } from '@ngrx/store';
import { TelemedicineActions } from '@vylo/telemedicine/public/telemedicine.actions';
import type { VaccinationConsultationState } from './vaccination-consultation';
import { VaccinationConsultationActions } from './vaccination-consultation.actions';
import { toVaccinationConsultationQuestions } from './vaccination-consultation-questions';
import { vaccinationConsultationFeature } from './vaccination-consultation.store';

const after = (...actions: Action[]): VaccinationConsultationState =>
  actions.reduce<VaccinationConsultationState | undefined>(
    vaccinationConsultationFeature.reducer,
    undefined,
  ) ?? vaccinationConsultationFeature.reducer(undefined, { type: 'start' });
const start = after();

/** What is sent beyond the questions that everybody answers. */
function asked(state: Partial<VaccinationConsultationState>) {
  const usual = toVaccinationConsultationQuestions(start).map(({ id }) => id);
  return toVaccinationConsultationQuestions({ ...start, ...state })
    .filter(({ id, answers }) => !usual.includes(id) || answers[0] === 'yes')
    .map(({ id, answers }) => [id, ...answers]);
}

it('sends what was answered, and texts that were left empty', () => {
  expect(toVaccinationConsultationQuestions(start)).toEqual([
    { id: 'IS_FOR_ANOTHER_PERSON', answers: ['no'] },
    ...['TRIP_START', 'MORE_INFO_CHRONIC_ILLNESSES', 'MORE_INFO', 'ALLERGIC_TO', 'CONCERN_DETAIL'].map(
      (id) => ({ id, answers: [''] }),
    ),
  ]);
});

const { migration, lifeSituation, trip } = start;
const abroad = {
  ...migration,
  livedAbroad: 'YES',
  countriesOfResidence: [
    { alpha2: 'DE', name: 'Deutschland' },
    { alpha2: 'IT', name: 'Italien' },
  ],
  inSwitzerlandSince: 2005,
  vaccinatedAbroad: 'NO',
} as const;

it.each<[string, Partial<VaccinationConsultationState>, string[][]]>([
  [
    'somebody else',
    {
      appointmentHolder: {
        someoneElse: true,
        firstName: 'Mia',
        lastName: 'Frei',
        dateOfBirth: '2019-03-08',
        gender: null,
      },
    },
    [
      ['IS_FOR_ANOTHER_PERSON', 'yes'],
      ['OTHER_PERSON_FIRSTNAME', 'Mia'],
      ['OTHER_PERSON_LASTNAME', 'Frei'],
      ['OTHER_PERSON_BIRTHDATE', '2019-03-08'],
    ],
  ],
  [
    'a trip',
    {
      intent: 'VACCINATION_FOR_TRAVELLING',
      trip: { ...trip, days: 14, tripTypes: ['CITY_TRIP', 'BUSINESS'] },
    },
    [
      ['CONCERN', 'VACCINATION_FOR_TRAVELLING'],
      ['TRIP_DURATION_IN_DAYS', '14'],
      ['TRIP_TYPES', 'CITY_TRIP', 'BUSINESS'],
    ],
  ],
  [
    'no trip and no question that were taken back',
    { intent: 'VACCINATION_CHECK', trip: { ...trip, days: 14 }, concern: 'Gelbfieber' },
    [['CONCERN', 'VACCINATION_CHECK']],
  ],
  [
    'a question, without the pregnancy that was told before',
    { intent: 'OTHER', concern: 'Gelbfieber', lifeSituation: { ...lifeSituation, pregnant: 'YES' } },
    [['CONCERN', 'OTHER']],
  ],
  [
    'a pregnancy',
    { lifeSituation: { ...lifeSituation, pregnant: 'YES', planningPregnancy: 'NO' } },
    [
      ['IS_PREGNANT', 'yes'],
      ['IS_PLANNING_PREGNANCY', 'no'],
    ],
  ],
  [
    'a life here',
    { migration: { ...abroad, livedAbroad: 'NO', vaccinationCheck: 'YES' } },
    [['LIVED_ABROAD', 'no']],
  ],
  [
    'a life abroad, checked',
    { migration: { ...abroad, vaccinationCheck: 'YES' } },
    [
      ['LIVED_ABROAD', 'yes'],
      ['HAD_VACCINATION_CHECK', 'yes'],
    ],
  ],
  [
    'a life abroad, unclear',
    { migration: { ...abroad, vaccinationCheck: 'UNCLEAR' } },
    [
      ['LIVED_ABROAD', 'yes'],
      ['HAD_VACCINATION_CHECK', 'unclear'],
      ['LIVED_IN_COUNTRIES', 'DE', 'IT'],
      ['IN_SWITZERLAND_SINCE', '2005'],
      ['HAS_VACCINATED_ABROAD', 'no'],
    ],
  ],
])('tells of %s', (_name, answers, expected) => {
  expect(asked(answers)).toEqual(expected);
});

it('forgets the answers when the call-back is not booked after all', () => {
  const answered = VaccinationConsultationActions.setConcern({ concern: 'Gelbfieber' });
  expect(after(answered).concern).toBe('Gelbfieber');
  expect(after(answered, TelemedicineActions.bookingAborted())).toEqual(start);
});

it('forgets what was answered for somebody else', () => {
  const { setConcern, setIntent } = VaccinationConsultationActions;
  const forMe = setIntent({ appointmentHolder: start.appointmentHolder, intent: 'OTHER' });
  const appointmentHolder = { ...start.appointmentHolder, someoneElse: true, firstName: 'Mia' };
  const answered = setConcern({ concern: 'Gelbfieber' });
  expect(after(forMe, answered, forMe).concern).toBe('Gelbfieber');
  expect(after(forMe, answered, setIntent({ appointmentHolder, intent: 'OTHER' }))).toEqual({
    ...start,
    appointmentHolder,
    intent: 'OTHER',
  });
});
