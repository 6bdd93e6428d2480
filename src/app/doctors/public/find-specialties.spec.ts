import { TEXTS } from '../../../testing/app';
import english from '../../../generated/assets/i18n/en_CH.json';
import french from '../../../generated/assets/i18n/fr_CH.json';
import italian from '../../../generated/assets/i18n/it_CH.json';
import { findSpecialties } from './find-specialties';

const everydayWords = {
  '0000': [
    'Hausarzt',
    'Hausärztin',
    'Allgemeinarzt',
    'Internist',
    'médecin de famille',
    'généraliste',
    'médecin généraliste',
    'medico di famiglia',
    'GP',
    'family doctor',
  ],
  '1003': [
    'Frauenarzt',
    'Gynäkologin',
    'gynécologue',
    'ginecologo',
    'gynecologist',
    'Schwangerschaft',
    'pregnancy',
  ],
  '1006': [
    'Kinderarzt',
    'Kinderärztin',
    'pédiatre',
    'enfant',
    'pediatra',
    'bambini',
    'pediatrician',
    'children’s doctor',
    'kids',
  ],
  '1007': [
    'Augenarzt',
    'Augenärztin',
    'Auge',
    'yeux',
    'oculiste',
    'ophtalmologue',
    'occhi',
    'oculista',
    'eye',
    'Eye doctor',
  ],
  '1008': [
    'HNO',
    'HNO-Arzt',
    'HNO Ärztin ',
    'ORL',
    'Ohren',
    'Ohrenarzt',
    'oto-rhino',
    'otorino',
    'oreille',
    'nez',
    'orecchie',
    'naso',
    'ENT',
    'ear',
  ],
  '1014': ['Nervenarzt', 'Neurologin'],
  '1015': ['Orthopäde', 'Knochen', 'orthopédiste', 'ortopedico'],
  '1016': ['Lungenarzt', 'Lungenärztin', 'pneumologue'],
  '1017': ['Psychiater', 'psychiatre', 'psichiatra'],
  '1021': [
    'Hautarzt',
    'Haut',
    'peau',
    'dermatologue',
    'pelle',
    'dermatologo',
    'skin doctor ',
    'dermatologist',
  ],
  '1025': ['Herz', 'Kardiologe', 'cœur', 'coeur', 'cardiologue', 'cuore', 'cardiologo', 'heart'],
};

it.each(Object.entries(everydayWords))('finds speciality %s by everyday words', (code, words) => {
  const all = [TEXTS, french, italian, english].flatMap(({ doctor }) =>
    Object.entries(doctor.search.specialty).map(([id, name]) => ({ id, name })),
  );
  const missing = words.filter((word) => !findSpecialties(word, all).some(({ id }) => id === code));
  expect(missing).toEqual([]);
});
