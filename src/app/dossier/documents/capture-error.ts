import type { MedicalDocumentErrorCode } from '@vylo/dossier/public/upload-flow';

/** A file that cannot become a document. */
export class CaptureError extends Error {
  constructor(readonly code: MedicalDocumentErrorCode) {
    super(code);
    this.name = 'CaptureError';
  }
}
