import type { MedicamentsFilter, MedicamentsFilterKey } from '../public/medicament';

export interface MedicamentFilterGroup {
  /** Names the group in the texts. */
  translationKey: 'preferences' | 'availability' | 'product' | 'form';
  filterKeys: readonly MedicamentsFilterKey[];
}

/** In the order of the screen. */
export const medicamentsFilterGroups: readonly MedicamentFilterGroup[] = [
  { translationKey: 'preferences', filterKeys: ['preferenceInexpensive'] },
  { translationKey: 'availability', filterKeys: ['availableOTC', 'availablePrescription'] },
  {
    translationKey: 'product',
    filterKeys: ['productConventionalMedicine', 'productHerbal', 'productHOM', 'productOther'],
  },
  { translationKey: 'form', filterKeys: ['formApply', 'formHNO', 'formIngest', 'formInsert'] },
];

const keys = medicamentsFilterGroups.flatMap(({ filterKeys }) => filterKeys);

const filterOf = (isOn: (key: MedicamentsFilterKey) => boolean) =>
  Object.fromEntries(keys.map((key) => [key, isOn(key)])) as MedicamentsFilter;

export const defaultMedicamentsFilter = filterOf(() => false);

/** Reads the filter of an address. What it does not know is left out. */
export function parseMedicamentsFilter(text: string): MedicamentsFilter {
  const wanted = text.split(',');
  return filterOf((key) => wanted.includes(key));
}

/** In the order of the groups. */
export const activeFilters = (filter: MedicamentsFilter): MedicamentsFilterKey[] =>
  keys.filter((key) => filter[key]);
