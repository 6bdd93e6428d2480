import type { Translations } from '@vylo/core/texts/translations';

export interface ApprovalSpecialty {
  code: string;
  name: string;
}

interface Speciality {
  /** The same in the doctor search, where it is known. */
  search?: keyof Translations['doctor']['specialty'] | '0000';
  /** Most can only be referred to. */
  offeredFor?: 'everything' | 'nothing';
}

/** By the codes that insurers bill with. */
const specialities = {
  R010000: { search: '0000', offeredFor: 'everything' },
  R010200: { search: '1002' },
  R010300: { search: '1021' },
  R010400: { search: '1003', offeredFor: 'everything' },
  R010600: { search: '1022' },
  R010700: { search: '1016' },
  R010800: { search: '1013' },
  R010900: { search: '1014' },
  R011000: { search: '1017', offeredFor: 'everything' },
  R011300: { search: '1007', offeredFor: 'everything' },
  R011400: { search: '1015' },
  R011500: { search: '1008', offeredFor: 'everything' },
  R011600: { search: '1006', offeredFor: 'everything' },
  R011700: { search: '1030' },
  R011800: { search: '1038' },
  R011900: { search: '1018' },
  R012000: { search: '1037' },
  R012200: { search: '1041' },
  R013500: { search: '1025' },
  R013600: { search: '1024' },
  R014500: { search: '1023' },
  R015200: { search: '1034' },
  R015400: { search: '1019' },
  R015700: { search: '1039' },
  R015900: { search: '1026' },
  R016300: { search: '1044' },
  R016400: { search: '1033' },
  R030000: { offeredFor: 'everything' },
  R100000: { offeredFor: 'everything' },
  R101400: { search: '1034', offeredFor: 'nothing' },
  R103100: { search: '1017', offeredFor: 'nothing' },
  R110000: {},
  R999999: { offeredFor: 'nothing' },
  Z999980: { offeredFor: 'nothing' },
} as const satisfies Record<string, Speciality>;

const byCode = new Map<string, Speciality>(Object.entries(specialities));

/** The code of the doctor search for what was reported. */
export const toSearchCode = (code: string): string | undefined => byCode.get(code)?.search;

/** General internal medicine is found as general medicine, too. */
const searchCodes = new Set<string | undefined>([
  '1051',
  ...[...byCode.values()].map(({ search }) => search),
]);

/** Whether the doctor search knows the speciality. */
export const isHpdSupportedSpeciality = (searchCode: string | undefined): boolean =>
  Boolean(searchCode) && searchCodes.has(searchCode);

export function doctorSpeciality(code: string, { appointmentApproval, doctor }: Translations): string {
  const own: Readonly<Record<string, string | undefined>> = appointmentApproval.specialities;
  const shared: Readonly<Record<string, string | undefined>> = {
    ...doctor.specialty,
    ...doctor.search.specialty,
  };
  return own[code] ?? shared[toSearchCode(code) ?? ''] ?? '';
}

/** What a report can name, by name. */
export const specialitiesFor = (report: 'emergency' | 'referral', texts: Translations): ApprovalSpecialty[] =>
  [...byCode]
    .filter(([, { offeredFor }]) =>
      report === 'emergency' ? offeredFor === 'everything' : offeredFor !== 'nothing',
    )
    .map(([code]) => ({ code, name: doctorSpeciality(code, texts) }))
    .sort((one, other) => one.name.localeCompare(other.name));
