import type { DossierItem } from '@vylo/dossier/public/dossier-item';
import { formatFileSizeInMb } from '@vylo/dossier/public/file-size';

/** What the attachments of one message may weigh together. */
export const ATTACHMENT_BUDGET_IN_MB = 10;

/** What is left of the budget, with one decimal; below zero it is exceeded. */
export function calculateRemainingAttachmentMb(attachments: readonly DossierItem[]): string {
  const left = attachments.reduce((mb, item) => mb - sizeInMb(item), ATTACHMENT_BUDGET_IN_MB);
  const shown = left.toFixed(1);
  return shown === '-0.0' ? '0.0' : shown;
}

/** As the dossier shows it. */
const sizeInMb = (item: DossierItem): number => Number(formatFileSizeInMb('size' in item ? item.size : null));
