import { describePerson } from '@vylo/profile/public/person';

export const PrescriptionStatus = {
  READY_TO_ORDER: 'active',
  REDEEMED: 'redeemed',
  PROCESSING: 'processing',
  EXPIRED: 'expired',
} as const;
export type PrescriptionStatus = (typeof PrescriptionStatus)[keyof typeof PrescriptionStatus];

export interface PosologyTiming {
  event: string;
  dose: string;
}

export interface PrescriptionMedication {
  name: string;
  /** What it is, in the international classification. */
  atcCode?: string;
  posology?: { timing?: PosologyTiming[]; comment?: string };
}

/** An e-prescription. It lies in the dossier; its entry has the same id. */
export interface Prescription {
  id: string;
  /** The server knows others, too; they have a text and nothing to do. */
  status: PrescriptionStatus | (string & {});
  /** ISO 8601 */
  issueDateTime: string;
  medications: PrescriptionMedication[];
  doctor?: {
    name: string;
    specialty?: string;
    address?: { street?: string; line?: string[]; postalCode?: string; city?: string };
    telephone?: string;
  };
  patient?: { name: string; birthDate?: string };
  /** Who has received it. */
  pharmacy?: { id: string; name: string };
}

const VACCINES = 'J07';

const isVaccine = ({ atcCode }: PrescriptionMedication): boolean => atcCode?.startsWith(VACCINES) ?? false;

/** Some sources leave them out. */
const medicationsOf = (prescription: Partial<Prescription> = {}): PrescriptionMedication[] =>
  prescription.medications ?? [];

/** A vaccine is not ordered: the pharmacy gives it. */
export const isVaccinationPrescription = (prescription: Prescription | undefined): boolean =>
  medicationsOf(prescription).some(isVaccine);

/** What can be ordered. */
export const medicinesOf = (prescription: Prescription): PrescriptionMedication[] =>
  medicationsOf(prescription).filter((medication) => !isVaccine(medication));

/** There may be some beside a vaccine. */
export const hasMedicines = (prescription: Prescription | undefined): boolean =>
  !isVaccinationPrescription(prescription) || !medicationsOf(prescription).every(isVaccine);

/** For whom it is, by what it says itself. */
export const patientOf = ({ patient }: Partial<Prescription> = {}): string => describePerson(patient ?? {});
