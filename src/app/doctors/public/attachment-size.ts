import type { MedicalMessageAttachment } from './medical-message';

/** What the attachments of one message may weigh together. */
export const ATTACHMENT_BUDGET_IN_MB = 10;

/** What is left of the budget, with one decimal; below zero it is exceeded. */
export function calculateRemainingAttachmentMb(attachments: readonly MedicalMessageAttachment[]): string {
  const left = attachments.reduce((mb, { sizeInMb }) => mb - Number(sizeInMb), ATTACHMENT_BUDGET_IN_MB);
  const shown = left.toFixed(1);
  return shown === '-0.0' ? '0.0' : shown;
}
