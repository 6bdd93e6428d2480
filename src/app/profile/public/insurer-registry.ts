/** The Swiss basic health insurers, as the app knows them. */

/** Groups of insurers; the values are also keys of texts. */
export const InsurerCluster = {
  TESSAN: 'TESSAN',
  DUROMEL: 'DUROMEL',
  GROUP_MUTUEL: 'GROUP_MUTUEL',
  HELSANA: 'HELSANA',
  OKK: 'OKK',
  SANITAS: 'SANITAS',
  SWICA: 'SWICA',
  SYMPANY: 'SYMPANY',
  NONE: 'DEFAULT',
} as const;
export type InsurerCluster = (typeof InsurerCluster)[keyof typeof InsurerCluster];

export const TelmedProvider = {
  NONE: 'NONE',
  UNKNOWN: 'UNKNOWN',
  KURAVO: 'KURAVO',
  MEDGATE: 'MEDGATE',
  SANTE24: 'SANTE24',
  CONCORDIA: 'CONCORDIA',
} as const;
export type TelmedProvider = (typeof TelmedProvider)[keyof typeof TelmedProvider];

export const InsuranceModelId = {
  noInsuranceModel: '0',
  standard: '1',
  homeDoctor: '2',
  hmo: '3',
  lineModel: '4',
  telmed: '5',
  quadrix: '99',
} as const;
export type InsuranceModelId = (typeof InsuranceModelId)[keyof typeof InsuranceModelId];

export interface Insurer {
  name: string;
  id: string;
  /** The number at the Federal Office of Public Health, which every insurance card carries. */
  fophId: string;
  cluster: InsurerCluster;
  /** A partner insurer, offered first. */
  priority?: true;
  telmedProvider: TelmedProvider;
  fixedProductId?: string;
}

export interface InsurerOption extends Omit<Insurer, 'priority'> {
  priority: boolean;
}

export const clusterNames: Readonly<Record<InsurerCluster, string>> = {
  TESSAN: 'Tessan',
  DUROMEL: 'Duromel',
  GROUP_MUTUEL: 'GM',
  HELSANA: 'Helsana',
  OKK: 'ÖKK',
  SANITAS: 'Sanitas',
  SWICA: 'SWICA',
  SYMPANY: 'Sympany Gruppe',
  DEFAULT: '',
};

interface InsuranceModel {
  /** A model id for Tessan, a product id for Duromel. */
  id: string | null;
  /** Key of the texts that differ by model. */
  name: string | null;
}

export const insuranceModelsByCluster: Readonly<Partial<Record<InsurerCluster, readonly InsuranceModel[]>>> =
  {
    DUROMEL: [
      { id: '1', name: 'freieArztwahl' },
      { id: '2', name: 'euEfta' },
      { id: '3', name: 'bonus' },
      { id: '4', name: 'managedCareHMO' },
      { id: '5', name: 'managedCareHAM' },
      { id: '6', name: 'lunaris' },
      { id: '8', name: 'brisal' },
      { id: '9', name: 'quenta' },
      { id: '10', name: 'miravel' },
      { id: '11', name: 'sorvina' },
      { id: '12', name: 'plexicor' },
      { id: '13', name: 'ostrel' },
    ],
    TESSAN: [
      { id: '1', name: 'standard' },
      { id: '2', name: 'hausarzt' },
      { id: '3', name: 'hmo' },
      { id: '5', name: 'telmed' },
      { id: '99', name: 'quadrix' },
    ],
    DEFAULT: [{ id: null, name: null }],
  };

// Every card of these insurers carries the number: with a wrong one the app refuses the card.
const TESSAN_NUMBER = '8';
const DUROMEL_NUMBER = '1580';
const NUBRA_NUMBER = '1590';

/** A brand of Duromel without a federal number of its own. */
export const OSTREL_ID = 'ostrel';

const insurer = (
  name: string,
  id: string,
  cluster: keyof typeof InsurerCluster,
  telmedProvider: TelmedProvider,
): Insurer => ({ name, id, fophId: id, cluster: InsurerCluster[cluster], telmedProvider });

/** The two large partners first, then by name. */
export const insurers: readonly Insurer[] = [
  { ...insurer('Tessan', TESSAN_NUMBER, 'TESSAN', 'KURAVO'), priority: true },
  { ...insurer('Duromel', DUROMEL_NUMBER, 'DUROMEL', 'KURAVO'), priority: true },
  insurer('Agrisano', '1560', 'NONE', 'MEDGATE'),
  insurer('AMB Assurances', '1507', 'GROUP_MUTUEL', 'UNKNOWN'),
  insurer('Aquilana', '32', 'NONE', 'MEDGATE'),
  insurer('Assura-Basis', '1542', 'NONE', 'MEDGATE'),
  insurer('Atupri', '312', 'NONE', 'MEDGATE'),
  insurer('Avenir', '343', 'GROUP_MUTUEL', 'KURAVO'),
  insurer('Bildende Künstler/Innen', '1402', 'NONE', 'NONE'),
  insurer('Birchmeier', '1322', 'NONE', 'MEDGATE'),
  insurer('Calvara', '1570', 'DUROMEL', 'KURAVO'),
  insurer('CONCORDIA', '290', 'NONE', 'CONCORDIA'),
  insurer('Easy Sana', '774', 'GROUP_MUTUEL', 'KURAVO'),
  insurer('EGK', '881', 'NONE', 'MEDGATE'),
  insurer('Einsiedler Krankenkasse', '134', 'NONE', 'KURAVO'),
  insurer('Fenaco-Mitgliedgenossenschaften', '1540', 'NONE', 'NONE'),
  insurer('GALENOS AG', '1386', 'DUROMEL', 'KURAVO'),
  insurer('Gewerbliche', '1491', 'NONE', 'NONE'),
  insurer('Glarner', '780', 'NONE', 'KURAVO'),
  insurer('Helsana', '1562', 'NONE', 'KURAVO'),
  insurer('Hotela', '1520', 'NONE', 'NONE'),
  insurer('Ingenbohl', '1142', 'NONE', 'NONE'),
  insurer('KLuG', '829', 'NONE', 'KURAVO'),
  insurer('Kolping', '762', 'SYMPANY', 'MEDGATE'),
  insurer('Lumneziana', '820', 'NONE', 'NONE'),
  insurer('Luzerner Hinterland', '360', 'NONE', 'KURAVO'),
  insurer('Metallbaufirmen', '1522', 'NONE', 'NONE'),
  insurer('Moove Sympany AG', '57', 'SYMPANY', 'MEDGATE'),
  insurer('Morvel Sympany', '509', 'SYMPANY', 'MEDGATE'),
  insurer('Mutuel Krankenversicherung', '1479', 'GROUP_MUTUEL', 'KURAVO'),
  insurer('Mutuelle Neuchâteloise', '1179', 'GROUP_MUTUEL', 'NONE'),
  { ...insurer('Nubra', NUBRA_NUMBER, 'NONE', 'KURAVO'), priority: true },
  insurer('ÖKK', '455', 'NONE', 'MEDGATE'),
  {
    ...insurer('Ostrel', OSTREL_ID, 'DUROMEL', 'KURAVO'),
    fophId: DUROMEL_NUMBER,
    priority: true,
    fixedProductId: '13',
  },
  insurer('Philos', '1535', 'GROUP_MUTUEL', 'KURAVO'),
  insurer('PROVITA', '182', 'SWICA', 'SANTE24'),
  insurer('rhenusana', '1401', 'NONE', 'MEDGATE'),
  insurer('sana24', '1568', 'DUROMEL', 'KURAVO'),
  insurer('sanavals', '901', 'NONE', 'NONE'),
  insurer('Sanitas', '1509', 'NONE', 'MEDGATE'),
  insurer('SLKK', '923', 'NONE', 'MEDGATE'),
  insurer('sodalis', '941', 'NONE', 'MEDGATE'),
  insurer('Steffisburg', '246', 'NONE', 'MEDGATE'),
  insurer('Stoffel', '1331', 'NONE', 'KURAVO'),
  insurer('Sumiswalder', '194', 'NONE', 'KURAVO'),
  insurer('SUPRA-1846', '62', 'GROUP_MUTUEL', 'KURAVO'),
  insurer('SWICA', '1384', 'NONE', 'SANTE24'),
  insurer('Vallée d’Entremont', '1113', 'NONE', 'KURAVO'),
  insurer('Visperterminen', '1040', 'NONE', 'MEDGATE'),
  insurer("vita surselva'", '966', 'NONE', 'NONE'),
  insurer('Wädenswil', '1318', 'NONE', 'NONE'),
];

export const insurersById: ReadonlyMap<string, Insurer> = new Map(insurers.map((one) => [one.id, one]));
export const insurersByName: ReadonlyMap<string, Insurer> = new Map(insurers.map((one) => [one.name, one]));

/** The name, followed by the group that the insurer belongs to. */
export function getInsurerDisplayName({ id, name, cluster }: Insurer): string {
  const group = clusterNames[cluster];
  return group && group !== name && id !== OSTREL_ID ? `${name} (${group})` : name;
}

/** What insurer pickers offer. */
export const insurerOptions: readonly InsurerOption[] = insurers.map((one) => ({
  ...one,
  name: getInsurerDisplayName(one),
  priority: one.priority ?? false,
}));
