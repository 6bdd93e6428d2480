import { TEXTS } from '../../../testing/app';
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
    'medico di famiglia',
  ],
  '1003': ['Frauenarzt', 'Gynäkologin', 'gynécologue', 'ginecologo'],
  '1006': ['Kinderarzt', 'Kinderärztin', 'pédiatre', 'enfant', 'pediatra', 'bambini'],
  '1007': ['Augenarzt', 'Augenärztin', 'Auge', 'yeux', 'oculiste', 'ophtalmologue', 'occhi', 'oculista'],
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
  ],
  '1014': ['Nervenarzt', 'Neurologin'],
  '1015': ['Orthopäde', 'Knochen', 'orthopédiste', 'ortopedico'],
  '1016': ['Lungenarzt', 'Lungenärztin', 'pneumologue'],
  '1017': ['Psychiater', 'psychiatre', 'psichiatra'],
  '1021': ['Hautarzt', 'Haut', 'peau', 'dermatologue', 'pelle', 'dermatologo'],
  '1025': ['Herz', 'Kardiologe', 'cœur', 'coeur', 'cardiologue', 'cuore', 'cardiologo'],
};

it.each(Object.entries(everydayWords))('finds speciality %s by everyday words', (code, words) => {
  const all = [TEXTS, french, italian].flatMap(({ doctor }) =>
    Object.entries(doctor.search.specialty).map(([id, name]) => ({ id, name })),
  );
  const missing = words.filter((word) => !findSpecialties(word, all).some(({ id }) => id === code));
  expect(missing).toEqual([]);
});
