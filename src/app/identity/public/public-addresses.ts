/**
 * Nobody needs a token here, so nobody sends one.
 * `:name` stands for one part of the path, `*` for the address itself and all below it.
 */
const WITHOUT_TOKEN = [
  'profile/create-guest-profile/:language',
  'content/cities',
  'content/layout/config',
  'healthprovider/doctors/public/:id',
  'healthprovider/providers/public/search',
  'lexicon/medicaments*',
  'lexicon/symptom*',
];

/** Guests may ask here, too. People with an account send their token, and the answer knows what is theirs. */
const WITH_AND_WITHOUT_TOKEN = [
  'healthprovider/pharmacies/search',
  'healthprovider/pharmacies/:id/details',
  'healthprovider/providers/doctors/public/search',
  'healthprovider/providers/public/:organisationId/doctors',
];

export const isAddressWithoutToken = matcherOf(WITHOUT_TOKEN);
export const isPublicAddress = matcherOf([...WITHOUT_TOKEN, ...WITH_AND_WITHOUT_TOKEN]);

function matcherOf(addresses: string[]): (path: string) => boolean {
  const patterns = addresses.map((address) => address.replace(/:\w+/g, '[^/]+').replace(/\*$/, '(/.*)?'));
  const pattern = new RegExp(`^(${patterns.join('|')})(\\?.*)?$`);
  return (path) => pattern.test(path);
}
