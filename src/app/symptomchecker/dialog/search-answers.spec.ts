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
  symptom('Schlafstörungen', 'Schlecht schlafen'),
  symptom('Douleurs au dos', 'Mal de dos'),
  symptom('Thorax', 'Douleurs au cœur', 'Dolori al petto'),
  symptom('Toux'),
  symptom('Shoulder pain'),
  symptom('Torcicollo', 'Dolore cervicale'),
  symptom('Blutdruck'),
  symptom('Rückenleiden'),
  symptom('Schluckauf'),
  symptom('Halsschmerzen'),
  symptom('Nackenschmerzen', 'Steifer Hals'),
];

describe('search for a symptom', () => {
  it.each([
    ['OHR', [['Ohrenschmerzen', '']]],
    ['ubel', [['Übelkeit', '']]],
    ['Uebelkeit', [['Übelkeit', '']]],
    ['migrane ', [['Kopfschmerzen', 'Migräne']]],
    ['schmerz ohr', [['Ohrenschmerzen', '']]],
    ['kopfweh migräne', [['Kopfschmerzen', 'Kopfweh,Migräne']]],
    ['Sehr starkes Kopfweh!', [['Kopfschmerzen', 'Kopfweh']]],
    ['Schmerzen im Ohr', [['Ohrenschmerzen', '']]],
    ['Schmerzen im Arm', []],
    ['mir ist schlecht', []],
    ['ja, so ist es', []],
    ['j’ai mal au dos', [['Douleurs au dos', 'Mal de dos']]],
    ['douleurs au bras', []],
    ['douleur au coeur', [['Thorax', 'Douleurs au cœur']]],
    ['dolore al petto', [['Thorax', 'Dolori al petto']]],
    ['shoulders ', [['Shoulder pain', '']]],
    ['a pain in the shoulder', [['Shoulder pain', '']]],
    ['dolore al piede', []],
    // Not only what is called so in the singular.
    [
      'dolore',
      [
        ['Thorax', 'Dolori al petto'],
        ['Torcicollo', 'Dolore cervicale'],
      ],
    ],
    ['Rücken', [['Rückenleiden', '']]],
    ['Schle', [['Schlafstörungen', 'Schlecht schlafen']]],
    [
      'Halse',
      [
        ['Halsschmerzen', ''],
        ['Nackenschmerzen', 'Steifer Hals'],
      ],
    ],
    ['tous les jours', []],
    ['ça fait mal à la poitrine, et dans le dos', []],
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
        ['Douleurs au dos', ''],
        ['Halsschmerzen', ''],
      ],
    ],
    ['husten', []],
  ])('%s', (text, expected) => {
    const found = searchAnswers(text, symptoms, 2);
    expect(found.map(({ answer, synonymMatch }) => [answer.text, synonymMatch.join()])).toEqual(expected);
  });
});
