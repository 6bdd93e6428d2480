import { fillPlaceholders } from '@vylo/core/texts/string-utils';
import type { Translations } from '@vylo/core/texts/translations';
import type { DossierItem } from './dossier-item';

const BYTES_IN_MB = 1_000_000;

/** With one decimal. Nothing weighs nothing; some entries have no size. */
export const formatFileSizeInMb = (bytes: number | null | undefined): string =>
  Math.max(Number(((bytes ?? 0) / BYTES_IN_MB).toFixed(1)), 0.1).toFixed(1);

/** As it is written in the user's language. */
export function writeMb(sizeInMb: string, { common }: Translations): string {
  const [whole, tenths] = sizeInMb.split('.');
  return fillPlaceholders(common.decimalNumber, { whole, tenths });
}

/** Only what the user has added can be too large. */
export const isAboveSizeLimit = (item: DossierItem | undefined, limit: number | null | undefined): boolean =>
  Boolean(limit) &&
  (item?.type === 'UPLOADED_MEDICAL_DOCUMENT' || item?.type === 'STRUCTURED_DOCUMENT') &&
  item.size > Number(limit);
