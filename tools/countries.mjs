// Writes the names of all countries in the app's four languages, as the runtime's own locale data has them.
import { writeIfChanged } from './files.mjs';

const LOCALES = { de: 'de-CH', fr: 'fr-CH', it: 'it-CH', en: 'en-GB' };

/** Codes with a name that are no country of their own: unions, parts of countries, tests. */
const NO_COUNTRY = 'AC CP CQ DG EA EU EZ IC QO TA UN XA XB ZZ'.split(' ');

export function writeCountries() {
  const letters = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ'];
  const codes = letters.flatMap((first) => letters.map((second) => first + second)).filter(isCountry);
  for (const [locale, tag] of Object.entries(LOCALES)) {
    const names = new Intl.DisplayNames(tag, { type: 'region' });
    const countries = Object.fromEntries(
      codes.map((code) => [code, names.of(code)]).sort(([, a], [, b]) => a.localeCompare(b, tag)),
    );
    writeIfChanged(`src/generated/assets/countries/${locale}.json`, JSON.stringify({ locale, countries }));
  }
}

function isCountry(code) {
  const hasName = new Intl.DisplayNames('en', { type: 'region', fallback: 'none' }).of(code);
  // Countries of the past turn into those that followed them.
  const isCurrent = new Intl.Locale(`und-${code}`).region === code;
  return hasName && isCurrent && !NO_COUNTRY.includes(code);
}
