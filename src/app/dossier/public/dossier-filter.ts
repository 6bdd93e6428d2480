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
  const isFound = finderOf(searchTerm, texts);
  const searchTexts = isFound && searchTextsOf(items);
  if (!isKnown && labelIds.length === 0 && !isFound) return items;
  return items.filter(
    (item, index) =>
      (!isKnown || categoryOfType[item.type] === categoryId) &&
      (labelIds.length === 0 || item.labels.some(({ id }) => labelIds.includes(id))) &&
      (!isFound || isFound(item, searchTexts?.[index] ?? '')),
  );
}

/** Accents and capitals make no difference. Undefined: nothing is searched for. */
function finderOf(
  searchTerm: string | null,
  texts: Translations,
): ((item: DossierItem, searchText: string) => boolean) | undefined {
  // Keyboards put a space after a word that they complete.
  const wanted = normalizeForSearch(searchTerm?.trim() ?? '');
  if (!wanted) return undefined;
  const isWanted = (name = '') => normalizeForSearch(name).includes(wanted);
  const found = new Set(
    Object.entries(nameOfKind(texts))
      .filter(([, name]) => isWanted(name))
      .map(([type]) => type),
  );
  return (item, searchText) => {
    if (found.has(item.type)) return true;
    if (item.type === 'PHARMACY_APPOINTMENT')
      return isWanted(textAt(texts.pharmacy.services, `${item.service}.title`));
    if (item.type === 'TELEMEDICINE_APPOINTMENT')
      return Boolean(item.assistanceCaseType) && isWanted(texts.vaccination.consultation.title);
    return searchText.includes(wanted);
  };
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
export const prepareSearch = (items: readonly DossierItem[]): void => void searchTextsOf(items);

/** Of the whole list, which is the same from letter to letter. */
const listTexts = new WeakMap<readonly DossierItem[], readonly string[]>();

function searchTextsOf(items: readonly DossierItem[]): readonly string[] {
  const texts = listTexts.get(items) ?? items.map(searchTextOf);
  listTexts.set(items, texts);
  return texts;
}

/** A list in which one entry has changed needs only that one read again. */
const itemTexts = new WeakMap<DossierItem, string>();

function searchTextOf(item: DossierItem): string {
  const known = itemTexts.get(item);
  if (known !== undefined) return known;
  const read = searched[item.type] as ((item: DossierItem) => string | null | undefined) | undefined;
  const text = normalizeForSearch(read?.(item) ?? '');
  itemTexts.set(item, text);
  return text;
}
