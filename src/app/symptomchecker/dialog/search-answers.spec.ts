import type { ChatAnswer } from '../public/chat-item';
import { searchAnswers } from './search-answers';

const symptom = (text: string, ...synonyms: string[]): ChatAnswer => ({
  code: text,
  text,
  data: { synonyms },
});
const symptoms = [
  symptom('Übelkeit', 'Brechreiz'),
  symptom('Kopfschmerzen', 'Kopfweh', 'Migräne'),
  symptom('Ohrenschmerzen', 'Ohrenweh'),
  symptom('Übelkeit', 'Brechreiz'),
];

describe('search for a symptom', () => {
  it.each([
    ['OHR', [['Ohrenschmerzen', '']]],
    ['ubel', [['Übelkeit', '']]],
    ['migrane ', [['Kopfschmerzen', 'Migräne']]],
    ['schmerz ohr', [['Ohrenschmerzen', '']]],
    ['kopfweh migräne', []],
    [
      'weh',
      [
        ['Kopfschmerzen', 'Kopfweh'],
        ['Ohrenschmerzen', 'Ohrenweh'],
      ],
    ],
    [
      'e',
      [
        ['Kopfschmerzen', ''],
        ['Ohrenschmerzen', ''],
      ],
    ],
    ['husten', []],
  ])('%s', (text, expected) => {
    const found = searchAnswers(text, symptoms, 2);
    expect(found.map(({ answer, synonymMatch }) => [answer.text, synonymMatch.join()])).toEqual(expected);
  });
});
