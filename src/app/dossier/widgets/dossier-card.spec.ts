import { filterDossierItems, readerForSearch } from '@vylo/dossier/public/dossier-filter';
import type { DossierItem } from '@vylo/dossier/public/dossier-item';
import { DossierItemType } from '@vylo/dossier/public/dossier-item-type';
import { TEXTS } from '../../../testing/app';
import { dossierItem } from '../../../testing/dossier';
import { toDossierCard } from './dossier-card';

const start = '2026-01-05T13:30:00.000Z';
/** Unit tests run in another time zone. */
const abroad = `(${TEXTS.common.appointments.swissTime})`;
const medicines = (...names: string[]) =>
  dossierItem('PRESCRIPTION', { medications: names.map((name) => ({ name })) });

it.each<[DossierItem, title: string, subtitle: string | undefined, info: string | undefined]>([
  [
    dossierItem('ASSESSMENT', { symptomName: 'Fieber', patientName: 'Mia', createDate: start }),
    'Fieber',
    'Symptom-Check, Mia',
    '05.01.2026',
  ],
  [dossierItem('ASSESSMENT', { symptomName: 'Fieber' }), 'Fieber', 'Symptom-Check', undefined],
  [dossierItem('PRESCRIPTION', { medications: [] }), 'Telemedizin', undefined, undefined],
  [medicines('Marcoumar 3 mg', 'Dafalgan'), 'Marcoumar 3 mg + Dafalgan', 'Telemedizin', undefined],
  [
    medicines('Marcoumar 3 mg', 'Dafalgan', 'Ibuprofen', 'Pantozol'),
    'Marcoumar 3 mg + 3 weitere',
    'Telemedizin',
    undefined,
  ],
  [
    dossierItem('MEDICAL_MESSAGE', {
      subject: '  ',
      direction: 'SENT',
      doctorName: 'Praxis',
      dateTime: start,
    }),
    'Nachricht an die Praxis',
    'Gesendet an Praxis',
    `05.01.2026 | 14:30 ${abroad}`,
  ],
  [
    dossierItem('MEDICO_SEARCH_DOCTOR_APPOINTMENT', { treatment: 'Kontrolle', startTime: start }),
    'Kontrolle',
    undefined,
    `05.01.2026 | 14:30 ${abroad}`,
  ],
  [
    dossierItem('GENERIC_APPOINTMENT', {
      serviceType: 'Check',
      name: 'Praxis',
      remote: true,
      dateTime: start,
    }),
    'Check',
    'Telefonsprechstunde, Praxis',
    `05.01.2026 | 14:30 ${abroad}`,
  ],
  [
    dossierItem('TELEMEDICINE_APPOINTMENT', {
      estimatedTimeFrameStart: start,
      estimatedTimeFrameEnd: '2026-01-05T14:30:00.000Z',
    }),
    'Telemedizin',
    undefined,
    `05.01.2026 | 14:30 - 15:30 ${abroad}`,
  ],
])('%o', (item, ...lines) => {
  const { title, subtitle, info } = toDossierCard(item, TEXTS);
  expect([title, subtitle, info]).toEqual(lines);
});

const [mia, father, user] = [
  { firstName: 'Mia', lastName: 'Meier', birthdate: '2019-03-08' },
  { firstName: 'Luca', lastName: 'Meier', birthdate: '1950-01-02' },
  { firstName: 'Luca', lastName: 'Meier', birthdate: '1985-06-07' },
];
it.each<[DossierItem, title: string, subtitle: string | undefined]>([
  [
    dossierItem('PRESCRIPTION', {
      medications: [{ name: 'Algifor' }],
      patient: { name: 'Meier Mia', birthDate: mia.birthdate },
    }),
    'Algifor',
    'Telemedizin, Meier Mia',
  ],
  [dossierItem('PRESCRIPTION', { patient: { name: 'Meier Luca' } }), 'Telemedizin', undefined],
  [
    dossierItem('STRUCTURED_DOCUMENT', { name: 'Impfausweis', doctor: 'Praxis', subjectName: 'Mia Meier' }),
    'Impfausweis',
    'Praxis, Mia Meier',
  ],
  [
    dossierItem('STRUCTURED_DOCUMENT', { name: 'Impfausweis', doctor: 'Praxis', subjectName: 'Luca Meier' }),
    'Impfausweis',
    'Praxis',
  ],
  [dossierItem('GENERIC_APPOINTMENT', { name: 'Praxis', patient: mia }), 'Praxis, Mia Meier', undefined],
  [dossierItem('GENERIC_APPOINTMENT', { name: 'Praxis', patient: user }), 'Praxis', undefined],
  [
    dossierItem('GOSCHEDULE_SEARCH_DOCTOR_APPOINTMENT', { treatmentName: 'Kontrolle', ...father }),
    'Kontrolle',
    'Luca Meier (02.01.1950)',
  ],
  [
    dossierItem('TELEMEDICINE_APPOINTMENT', {
      assistanceCaseType: 'VACCINATION_CONSULTATION',
      assistanceCaseThirdPerson: { ...mia, dateOfBirth: mia.birthdate },
    }),
    'Impfberatung',
    'Mia Meier',
  ],
  [
    dossierItem('ASSESSMENT', {
      symptomName: 'Fieber',
      patientName: 'Luca Meier',
      birthDate: father.birthdate,
    }),
    'Fieber',
    'Symptom-Check, Luca Meier (02.01.1950)',
  ],
])('%o says for whom it is when it is not the user', (item, ...lines) => {
  const { title, subtitle } = toDossierCard(item, TEXTS, { name: 'Luca Meier', birthDate: user.birthdate });
  expect([title, subtitle]).toEqual(lines);
});

it.each(Object.values(DossierItemType))(
  '%s shows and is searched, whatever its source has left out',
  (type) => {
    const leftOut = dossierItem(type);
    const leftEmpty = new Proxy(leftOut, {
      get: (item, field) => (field in item ? item[field as keyof typeof item] : null),
    });
    const filter = { categoryId: null, labelIds: [], searchTerm: 'xyz' };
    for (const item of [leftOut, leftEmpty]) {
      expect(toDossierCard(item, TEXTS).title).toEqual(expect.any(String));
      expect(filterDossierItems([item], filter, readerForSearch(TEXTS))).toEqual([]);
    }
  },
);

it('says what became of a request for an appointment', () => {
  const status = (bookingStatus: 'PENDING' | 'REJECTED' | 'ACCEPTED') =>
    toDossierCard(dossierItem('MEDICO_SEARCH_DOCTOR_APPOINTMENT', { bookingStatus }), TEXTS).status?.color;
  expect([status('PENDING'), status('REJECTED'), status('ACCEPTED')]).toEqual(['-orange', '-red', undefined]);
});
