// The keys of the production build: VYLO_KEY_… in the environment of the build machine.

const variableOf = (name) => `VYLO_KEY_${name.toUpperCase().replaceAll('-', '_')}`;

/** By the name of the key; the first that fits counts. All others are words that only their service can judge. */
const FORMS = [
  [/^hotline-/, /^\+\d{8,15}$/, 'a telephone number: "+" and digits'],
  [
    /-pages?$|^mail-center-|-host$|^error-reports$/,
    /^https:\/\/\S+$/,
    'an address that begins with "https://"',
  ],
];

/** The keys that the settings name, and what is wrong with them. */
export function readKeys(settings, environment) {
  const names = [...settings.matchAll(/\bkey\('([\w-]+)'\)/g)].map(([, name]) => name);
  names.push('booking-widget-host');
  const [, appHost] = /appHost: '(.+)'/.exec(settings);

  const problems = names.flatMap((name) => {
    const value = environment[variableOf(name)];
    if (!value) return [`${variableOf(name)} is missing`];
    const [, form, description] = FORMS.find(([names]) => names.test(name)) ?? [, /./];
    if (!form.test(value)) return [`${variableOf(name)} must be ${description}`];
    // There a partner's script could read the tokens. Phones call it "localhost".
    const isAtHome = URL.canParse(value) && [appHost, 'localhost'].includes(new URL(value).hostname);
    return isAtHome ? [`${variableOf(name)} must not lie on the app's own host ${appHost}`] : [];
  });
  if (!environment.VYLO_NAMESPACE) problems.push('VYLO_NAMESPACE is missing');
  return { problems, keys: Object.fromEntries(names.map((name) => [name, environment[variableOf(name)]])) };
}

/** Hosts that nobody can reach: they stand in the settings until the real ones are known. */
export const inventedHosts = (settings) => [
  ...new Set([...settings.matchAll(/[\w.-]+\.example\b/g)].map(([host]) => host)),
];
