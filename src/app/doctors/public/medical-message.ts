import type { DossierItem } from '@vylo/dossier/public/dossier-item';
import type { DossierItemType } from '@vylo/dossier/public/dossier-item-type';
import type { HealthProvider } from './health-provider';

/** What the user is writing. */
export interface MedicalMessageDraft {
  /** When it was begun. Older versions of the app kept a single one, without. */
  id?: number;
  /** The practice. */
  provider: HealthProvider | null;
  subject: string;
  message: string;
  attachments: readonly DossierItem[];
  /** It was sent, and nobody knows yet whether it has arrived. */
  isUnanswered?: boolean;
}

/** All that was written goes to the practice. Attachments are entries of the dossier; no file travels along. */
export interface MedicalMessageRequest {
  /** The practice. */
  providerId: string;
  subject: string;
  body: string;
  attachments: { id: string; type: DossierItemType; name: string }[];
}

export const ReceivedAttachmentType = {
  ASSESSMENT: 'ASSESSMENT',
  DOCUMENT_SENT: 'DOCUMENT_SENT',
  DOCUMENT_RECEIVED: 'DOCUMENT_RECEIVED',
} as const;

/** As a message that was sent or received carries it. */
export interface ReceivedAttachment {
  id: string;
  name: string;
  /** One of ReceivedAttachmentType; any other is shown, but cannot be opened. */
  type: string;
}

export interface MedicalMessageDetail {
  id: string;
  /** As seen by the user. */
  direction: 'SENT' | 'RECEIVED';
  doctorName?: string | null;
  sentAt: string;
  subject?: string | null;
  message?: string | null;
  /** Files that the dossier cannot hold were left out. */
  hasUnsupportedAttachments?: boolean;
  attachments: ReceivedAttachment[];
}
