import type { Translations } from '@vylo/core/texts/translations';
import type { TopSymptom } from '../shared/top-symptoms';

/** What the selection page is told about a complaint. */
export type Complaint = Pick<TopSymptom, 'key' | 'name'> & { hausmittel: string[] };

/** Editors may add a complaint that the texts don't know yet. */
export function complaintLabel(texts: Translations, { key, name }: Pick<Complaint, 'key' | 'name'>): string {
  const names: Partial<Record<string, string>> = texts.lexikon.hausmittel.topSymptomsNames;
  return names[key ?? ''] ?? name;
}
