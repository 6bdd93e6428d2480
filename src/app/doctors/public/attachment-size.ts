import type { MedicalMessageAttachment } from './medical-message';

const BYTES_IN_MB = 1_000_000;
/** What one message may weigh. */
export const ATTACHMENT_BUDGET_IN_MB = 10;

/** What an entry of the dossier weighs, with one decimal. Nothing weighs nothing; assessments have no size. */
export const calculateDocumentSizeInMB = (bytes: number | null | undefined): string =>
  Math.max(Number(((bytes ?? 0) / BYTES_IN_MB).toFixed(1)), 0.1).toFixed(1);

/** What is left of the budget, with one decimal; below zero it is exceeded. */
export function calculateRemainingAttachmentMb(attachments: readonly MedicalMessageAttachment[]): string {
  const left = attachments.reduce((mb, { sizeInMb }) => mb - Number(sizeInMb), ATTACHMENT_BUDGET_IN_MB);
  const shown = left.toFixed(1);
  return shown === '-0.0' ? '0.0' : shown;
}
