import { type SearchEntry, childrenOf, recommendationsOf, searchEntries } from './search-entry';

const entry = (id: string, action: string, fields: Partial<SearchEntry> = {}): SearchEntry => ({
  id,
  action,
  subItems: [],
  searchTags: [],
  initialRecommendations: false,
  ...fields,
});
const doctor = entry('doctor', 'Arzt finden', { searchTags: ['Praxis', 'Fieber'] });
const pharmacy = entry('pharmacy', 'Apotheke finden');
const fever = entry('fever', 'Fieber messen');
const card = entry('card', 'Versicherungskarte');
const emergency = entry('emergency', 'Notfallnummern', {
  searchTags: ['144', 'SOS', 'sterben', 'atmet nicht'],
  routerLink: '/sos',
});
const group = entry('help', 'Fieber und mehr', {
  subItems: ['pharmacy', 'gone', 'doctor'],
  initialRecommendations: true,
});
const index = [doctor, pharmacy, fever, card, emergency, group];

describe('search over what the app can do', () => {
  it.each([
    ['any of the words, in any case', 'APOTHEKE,  messen', [pharmacy, fever]],
    ['titles before tags, and never a group', 'fieber', [fever, doctor]],
    ['no more for the short words of a sentence', 'j’ai de la fieber', [fever, doctor]],
    ['words with or without their accents', 'fièber', [fever, doctor]],
    ['short words on their own', 'ar', [doctor, card]],
    ['three letters beside longer words only where they stand alone', 'Ich will sterben!', [emergency]],
    ['the same beside other short words', 'SOS arz', [emergency]],
    ['a number beside longer words', '144 rufen', [emergency]],
    [
      'the emergency numbers before all else in an emergency',
      'Fieber, atmet nicht',
      [emergency, fever, doctor],
    ],
    ['them after the rest for one word of such a tag', 'Fieber nicht messen', [fever, doctor, emergency]],
    ['nothing for blanks', '  , ', []],
  ])('finds %s', (_name, term, found) => {
    expect(searchEntries(index, term)).toEqual(found);
  });

  it('begins with the marked group, whose missing members are left out, or else with everything', () => {
    expect(recommendationsOf(index)).toEqual([pharmacy, doctor]);
    expect(recommendationsOf([doctor, fever])).toEqual([doctor, fever]);
    expect(childrenOf(group, index)).toEqual([pharmacy, doctor]);
  });
});
