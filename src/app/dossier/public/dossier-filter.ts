import { normalizeForSearch } from '@vylo/core/texts/string-utils';
import { textAt } from '@vylo/core/texts/texts';
import type { Translations } from '@vylo/core/texts/translations';
import { categoryOfType } from './dossier-categories';
import type { DossierItem, DossierItemOf } from './dossier-item';
import type { DossierItemType } from './dossier-item-type';

export interface DossierFilter {
  /** One that does not exist lets everything pass. */
  categoryId: string | null;
  /** Entries with any of them pass. */
  labelIds: readonly string[];
  searchTerm: string | null;
}

export function filterDossierItems(
  items: readonly DossierItem[],
  { categoryId, labelIds, searchTerm }: DossierFilter,
  texts: Translations,
): readonly DossierItem[] {
  const isKnown = Object.values(categoryOfType).some((id) => id === categoryId);
  const passing = items.filter(
    ({ type, labels }) =>
      (!isKnown || categoryOfType[type] === categoryId) &&
      (labelIds.length === 0 || labels.some(({ id }) => labelIds.includes(id))),
  );
  return filterDossierItemsBySearchTerm(passing, searchTerm, texts);
}

/** Accents and capitals make no difference. */
export function filterDossierItemsBySearchTerm(
  items: readonly DossierItem[],
  searchTerm: string | null,
  texts: Translations,
): readonly DossierItem[] {
  // Keyboards put a space after a word that they complete.
  const wanted = normalizeForSearch(searchTerm?.trim() ?? '');
  if (!wanted) return items;
  const isWanted = (name = '') => normalizeForSearch(name).includes(wanted);
  const found = new Set(
    Object.entries(nameOfKind(texts))
      .filter(([, name]) => isWanted(name))
      .map(([type]) => type),
  );
  return items.filter(
    (item) =>
      found.has(item.type) ||
      (item.type === 'PHARMACY_APPOINTMENT'
        ? isWanted(textAt(texts.pharmacy.services, `${item.service}.title`))
        : searchTextOf(item).includes(wanted)),
  );
}

type Searched = {
  readonly [Type in DossierItemType]?: (item: Partial<DossierItemOf<Type>>) => string | null | undefined;
};

/** What of an entry is searched. */
const searched: Searched = {
  ASSESSMENT: ({ symptomName }) => symptomName,
  MEDICO_SEARCH_DOCTOR_APPOINTMENT: ({ treatment }) => treatment,
  GOSCHEDULE_SEARCH_DOCTOR_APPOINTMENT: ({ treatmentName }) => treatmentName,
  GENERIC_APPOINTMENT: ({ serviceType }) => serviceType,
  PRESCRIPTION: ({ medications }) => medications?.[0]?.name,
  RECEIVED_MEDICAL_DOCUMENT: ({ name }) => name,
  UPLOADED_MEDICAL_DOCUMENT: ({ name }) => name,
  STRUCTURED_DOCUMENT: ({ name }) => name,
  MEDICAL_MESSAGE: ({ subject }) => subject,
};

/** Finds every entry of the kind, whatever it holds. */
const nameOfKind = (texts: Translations): Partial<Record<DossierItemType, string>> => ({
  TELEMEDICINE_APPOINTMENT: texts.wallet.appointments.telemedicine,
  PREVENTION_ASSESSMENT: texts.prevention.result.unspecific.title,
  EDUCATION: texts.dossier.education.title,
});

/** For who is about to search: the first letter must not wait until thousands of entries are read. */
export const prepareSearch = (items: readonly DossierItem[]): void => items.forEach(searchTextOf);

/** Thousands of entries are searched at every keystroke: each is read once. */
const searchTexts = new WeakMap<DossierItem, string>();

function searchTextOf(item: DossierItem): string {
  const known = searchTexts.get(item);
  if (known !== undefined) return known;
  const read = searched[item.type] as ((item: DossierItem) => string | null | undefined) | undefined;
  const text = normalizeForSearch(read?.(item) ?? '');
  searchTexts.set(item, text);
  return text;
}
