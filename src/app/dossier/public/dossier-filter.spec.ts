import { dossierItem } from '../../../testing/dossier';
import { TEXTS } from '../../../testing/app';
import { type DossierFilter, filterDossierItems, readerForSearch } from './dossier-filter';

const family = { id: 'family', name: 'Familie', color: '#208fdf' };
const knee = { id: 'knee', name: 'Knie', color: '#349d57' };

const items = [
  dossierItem('ASSESSMENT', { symptomName: 'Knieschmerzen', labels: [knee] }),
  dossierItem('PHARMACY_APPOINTMENT', {
    service: 'BLOOD_PRESSURE',
    address: { name: 'Apotheke am Bach' },
  } as object),
  dossierItem('TELEMEDICINE_APPOINTMENT'),
  dossierItem('TELEMEDICINE_APPOINTMENT', { id: 'advice', assistanceCaseType: 'VACCINATION_CONSULTATION' }),
  dossierItem('PRESCRIPTION', {
    medications: [{ name: 'Marcoumar 3 mg' }, { name: 'Dafalgan' }, { name: 'Ibuprofen' }],
    patient: { name: 'Mia Frei', birthDate: '2019-03-08' },
  } as object),
  // Phones take names apart: a letter, and what stands above it.
  dossierItem('UPLOADED_MEDICAL_DOCUMENT', {
    name: 'Röntgenbild Knie'.normalize('NFD'),
    subjectName: 'Mia Frei',
    labels: [family],
  }),
];

it.each<[string, Partial<DossierFilter>, string[]]>([
  ['nothing', {}, items.map(({ id }) => id)],
  ['a word, without its accents', { searchTerm: 'RONTGEN' }, ['uploaded_medical_document']],
  ['a word that several kinds hold', { searchTerm: 'knie ' }, ['assessment', 'uploaded_medical_document']],
  [
    'the second line of a card',
    { searchTerm: 'telemed' },
    ['telemedicine_appointment', 'advice', 'prescription'],
  ],
  ['what people call a kind', { searchTerm: 'rezepte' }, ['prescription']],
  [
    'what several kinds are',
    { searchTerm: 'Termin' },
    ['pharmacy_appointment', 'telemedicine_appointment', 'advice'],
  ],
  ['a label', { searchTerm: 'familie' }, ['uploaded_medical_document']],
  ['whom it is about', { searchTerm: 'mia' }, ['prescription', 'uploaded_medical_document']],
  ['a place', { searchTerm: 'am Bach' }, ['pharmacy_appointment']],
  ['each word by itself', { searchTerm: 'Rezept  Ibuprofen Mia' }, ['prescription']],
  ['no word too many', { searchTerm: 'Rezept Aspirin' }, []],
  ['a medicine that the card has no room for', { searchTerm: 'ibuprofen' }, ['prescription']],
  ['what a call is about', { searchTerm: 'impf' }, ['advice']],
  ['what a pharmacy is to do', { searchTerm: 'blutdruck' }, ['pharmacy_appointment']],
  ['what no pharmacy is to do', { searchTerm: 'Grippe' }, []],
  [
    'a category',
    { categoryId: 'appointments' },
    ['pharmacy_appointment', 'telemedicine_appointment', 'advice'],
  ],
  ['a category from a link that does not exist', { categoryId: 'x' }, items.map(({ id }) => id)],
  ['any of two labels', { labelIds: ['family', 'knee'] }, ['assessment', 'uploaded_medical_document']],
  ['all at once', { categoryId: 'guide', labelIds: ['knee'], searchTerm: 'röntgen' }, []],
])('finds by %s', (_what, filter, ids) => {
  const whole = { categoryId: null, labelIds: [], searchTerm: null, ...filter };
  expect(filterDossierItems(items, whole, readerForSearch(TEXTS)).map(({ id }) => id)).toEqual(ids);
});
