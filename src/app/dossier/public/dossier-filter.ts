import { normalizeForSearch } from '@vylo/core/texts/string-utils';
import type { Translations } from '@vylo/core/texts/translations';
import type { Person } from '@vylo/profile/public/person';
import { categoryOfType } from './dossier-categories';
import type { DossierItem } from './dossier-item';
import { nameDossierItem } from './dossier-item-name';
import type { DossierItemType } from './dossier-item-type';

export interface DossierFilter {
  /** One that does not exist lets everything pass. */
  categoryId: string | null;
  /** Entries with any of them pass. */
  labelIds: readonly string[];
  searchTerm: string | null;
}

/** Gives all that an entry is found by. */
export type ReadForSearch = (item: DossierItem) => string;

/** Accents and capitals make no difference. */
export function filterDossierItems(
  items: readonly DossierItem[],
  { categoryId, labelIds, searchTerm }: DossierFilter,
  read: ReadForSearch,
): readonly DossierItem[] {
  const isKnown = Object.values(categoryOfType).some((id) => id === categoryId);
  const words = normalizeForSearch(searchTerm ?? '')
    .split(/\s+/)
    .filter(Boolean);
  if (!isKnown && labelIds.length === 0 && words.length === 0) return items;
  return items.filter(
    (item) =>
      (!isKnown || categoryOfType[item.type] === categoryId) &&
      (labelIds.length === 0 || item.labels.some(({ id }) => labelIds.includes(id))) &&
      words.every((word) => read(item).includes(word)),
  );
}

/** What stands on its card, all medicines, and what people call its kind. Each entry is read once. */
export function readerForSearch(texts: Translations, user?: Person): ReadForSearch {
  const known = new WeakMap<DossierItem, string>();
  const kinds = kindsIn(texts);
  return (item) => {
    const before = known.get(item);
    if (before !== undefined) return before;
    const { title, subtitle } = nameDossierItem(item, texts, user);
    const medicines = item.type === 'PRESCRIPTION' ? item.medications?.map(({ name }) => name) : undefined;
    const labels = item.labels.map(({ name }) => name);
    const all = [title, subtitle, kinds[item.type], ...labels, ...(medicines ?? [])];
    // No word holds a new line, so none finds the end of one text with the beginning of the next.
    const text = normalizeForSearch(all.join('\n'));
    known.set(item, text);
    return text;
  };
}

function kindsIn({ dossier, wallet }: Translations): Partial<Record<DossierItemType, string>> {
  const { appointment, message, prescription } = dossier.kinds;
  return {
    PRESCRIPTION: prescription,
    MEDICAL_MESSAGE: message,
    MEDICO_SEARCH_DOCTOR_APPOINTMENT: appointment,
    GOSCHEDULE_SEARCH_DOCTOR_APPOINTMENT: appointment,
    GENERIC_APPOINTMENT: appointment,
    PHARMACY_APPOINTMENT: appointment,
    TELEMEDICINE_APPOINTMENT: `${appointment}\n${wallet.appointments.telemedicine}`,
  };
}
