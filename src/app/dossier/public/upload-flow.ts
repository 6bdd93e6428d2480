import type { Translations } from '@vylo/core/texts/translations';
import type { StructuredDocumentType } from './medical-document';

/** Where the file of a new document comes from. The server is told, too. */
export const MedicalDocumentFileType = {
  CAMERA: 'CAMERA',
  /** From the photo library. */
  IMAGE: 'IMAGE',
  DOCUMENT: 'DOCUMENT',
  STRUCTURED: 'STRUCTURED',
  SCAN: 'SCAN',
  /** Another app has shared it with this one. */
  SHARE: 'SHARE',
} as const;
export type MedicalDocumentFileType = (typeof MedicalDocumentFileType)[keyof typeof MedicalDocumentFileType];

/** How the end of an upload is told. */
export const ConfirmationType = {
  /** The form stays open and shows it. */
  PAGE: 'PAGE',
  TOAST: 'TOAST',
  /** The document shows where it was asked for. */
  TOAST_FOR_ERROR_ONLY: 'TOAST_FOR_ERROR_ONLY',
} as const;
export type ConfirmationType = (typeof ConfirmationType)[keyof typeof ConfirmationType];

/** Where in the app an upload began. */
export const UploadOrigin = {
  DOSSIER: 'DOSSIER',
  DOSSIER_SELECTOR: 'DOSSIER_SELECTOR',
  MEDICAL_MESSAGE: 'MEDICAL_MESSAGE',
  ALLERGY_PASS: 'ALLERGY_PASS',
  MY_VACCINES: 'MY_VACCINES',
  SHARED_FILE: 'SHARED_FILE',
} as const;
export type UploadOrigin = (typeof UploadOrigin)[keyof typeof UploadOrigin];

interface UploadRules {
  confirmationType: ConfirmationType;
  /** Where the app goes when the form closes. */
  redirectTo?: string;
  /** Whether the user may choose a vaccination record, too. */
  offersVaccinationRecord?: boolean;
}

export const uploadRules: Readonly<Record<UploadOrigin, UploadRules>> = {
  DOSSIER: {
    confirmationType: ConfirmationType.TOAST,
    redirectTo: '/page/dossier',
    offersVaccinationRecord: true,
  },
  DOSSIER_SELECTOR: { confirmationType: ConfirmationType.TOAST },
  MEDICAL_MESSAGE: { confirmationType: ConfirmationType.TOAST_FOR_ERROR_ONLY },
  ALLERGY_PASS: { confirmationType: ConfirmationType.PAGE, redirectTo: '/allergies' },
  MY_VACCINES: { confirmationType: ConfirmationType.PAGE },
  SHARED_FILE: { confirmationType: ConfirmationType.TOAST },
};

/** What every step of an upload hands on to the next. */
export interface UploadFlow {
  origin: UploadOrigin;
  /** The picker that waits for the document. */
  selectorId?: string;
  fileType: MedicalDocumentFileType;
  structuredType?: StructuredDocumentType;
  /** Of a shared file. */
  fileShareUrl?: string;
}

/** Why a document could not be added. */
export const MedicalDocumentErrorCode = {
  EXCEEDED_FILE_SIZE: 'EXCEEDED_FILE_SIZE',
  /** A picture with more pixels than the device can draw. */
  MAX_CANVAS_SIZE: 'MAX_CANVAS_SIZE',
  INVALID_CONTENT_TYPE: 'INVALID_CONTENT_TYPE',
  /** The server can't make sense of a vaccination record. */
  UNREADABLE: 'UNREADABLE',
  /** Nobody knows whether it is stored. */
  NO_ANSWER: 'NO_ANSWER',
  GENERIC_ERROR: 'GENERIC_ERROR',
} as const;
export type MedicalDocumentErrorCode =
  (typeof MedicalDocumentErrorCode)[keyof typeof MedicalDocumentErrorCode];

/** Where another try may help. */
export const isWorthAnotherTry = (code: MedicalDocumentErrorCode): boolean =>
  code === MedicalDocumentErrorCode.NO_ANSWER || code === MedicalDocumentErrorCode.GENERIC_ERROR;

export function getUploadErrorMessage(
  code: MedicalDocumentErrorCode,
  { common, wallet }: Translations,
): string {
  const { exceededFileSize, exceededCanvasSize, rejectedFile, documentNotUploaded } = wallet.documents.errors;
  const messages: Record<MedicalDocumentErrorCode, string> = {
    EXCEEDED_FILE_SIZE: exceededFileSize,
    MAX_CANVAS_SIZE: exceededCanvasSize,
    INVALID_CONTENT_TYPE: rejectedFile,
    UNREADABLE: rejectedFile,
    NO_ANSWER: common.appointments.lookInDossier,
    GENERIC_ERROR: documentNotUploaded,
  };
  return messages[code];
}
