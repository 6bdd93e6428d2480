import type { Translations } from '@vylo/core/texts/translations';

export interface SosService {
  key: string;
  number: string | null;
  name: string | null;
  details: string | null;
}

type SosServiceKey = keyof Translations['layout']['sos']['services'];

/** In the order in which they are looked for. */
export const sosServiceKeys: readonly SosServiceKey[] = [
  'ambulance',
  'rega',
  'toxinfo',
  'the_helping_hand',
  'international_emergency',
  'police',
  'firefighter',
];

/** The public numbers; whoever is insured with Ostrel finds the insurer's health line before them. */
export function sosServices({ layout }: Translations, insurerId: string | null | undefined): SosService[] {
  const keys: readonly SosServiceKey[] =
    insurerId === 'ostrel' ? ['ostrel', ...sosServiceKeys] : sosServiceKeys;
  return keys.map((key) => {
    const entry: { phonenumber?: string; name?: string; details?: string } = layout.sos.services[key];
    return {
      key,
      number: entry.phonenumber ?? null,
      name: entry.name ?? null,
      details: entry.details ?? null,
    };
  });
}
