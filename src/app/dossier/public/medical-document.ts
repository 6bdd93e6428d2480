import type { PersonalLabel } from './personal-label';

/** Who put a document into the dossier. */
export const DocumentSource = {
  USER: 'USER',
  KURAVO: 'KURAVO',
  ONDAVIA: 'ONDAVIA',
  CORVALIS: 'CORVALIS',
} as const;
export type DocumentSource = (typeof DocumentSource)[keyof typeof DocumentSource];

/** What a document that machines can read is about. */
export const StructuredDocumentType = { VACCINATION_RECORD: 'VACCINATION_RECORD' } as const;
export type StructuredDocumentType = (typeof StructuredDocumentType)[keyof typeof StructuredDocumentType];

/** What the user says about a document. */
interface DocumentDetails {
  name: string;
  /** Whom it comes from. */
  doctor?: string;
  /** Whom it is about. */
  subjectName?: string;
  /** yyyy-MM-dd */
  issued?: string;
}

/** A stored document; its entry in the dossier has the same id. */
export interface MedicalDocument extends DocumentDetails {
  id: string;
  labels: PersonalLabel[];
  /** Bytes. */
  size: number;
  contentType: string;
  fileName: string;
  structuredType?: StructuredDocumentType | null;
  /** Absent: somebody else than the user. */
  source?: DocumentSource;
}

/** As it comes when it is asked for alone. */
export interface MedicalDocumentWithFile extends MedicalDocument {
  /** Base64 */
  file: string;
  /** What a vaccination record holds. Absent: the server has not read the file. */
  vaccinations?: Vaccination[];
}

export interface Vaccination {
  /** yyyy-MM-dd */
  date: string;
  vaccine: string;
  /** What it protects from. */
  diseases: string[];
}

/** A document that is on its way to the server. */
export interface NewMedicalDocument extends DocumentDetails {
  contentType: string;
  /** A scan has none. */
  fileName?: string;
  labels: PersonalLabel[];
}

/** What an edit sends. Absent fields stay as they are. */
export interface MedicalDocumentChanges extends Partial<DocumentDetails> {
  id: string;
  labels: PersonalLabel[];
}
