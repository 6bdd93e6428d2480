import type { Action } from '@ngrx/store';
import type { GenericAppointment } from '@vylo/booking/public/generic-appointment';
import type { GoscheduleAppointment } from '@vylo/booking/public/goschedule-appointment';
import type { MedicosearchBooking } from '@vylo/booking/public/medicosearch-booking';
import type { PharmacyAppointment } from '@vylo/pharmacy/public/pharmacy-appointment';
import type { Prescription } from '@vylo/pharmacy/public/prescription';
import type { PreventionAssessment } from '@vylo/prevention/public/prevention-assessment';
import type { AssessmentDetail } from '@vylo/symptomchecker/public/assessment-detail';
import type { AssistanceCase } from '@vylo/telemedicine/public/assistance-case';
import type { IconName } from '../../../generated/icon-name';
import type { DossierItemType } from './dossier-item-type';
import type { MedicalDocument } from './medical-document';
import type { PersonalLabel } from './personal-label';

/** What every entry has. */
interface DossierEntry {
  /** Also that of the record behind it. */
  id: string;
  /** ISO 8601, UTC: entries are compared by it as text. */
  dateTime: string;
  labels: PersonalLabel[];
  read: boolean;
}

/** What the dossier shows of a symptom assessment. */
interface AssessmentSummary extends Omit<AssessmentDetail, 'assessment'> {
  forOther: boolean;
  /** Where to go and how soon, such as "hospital.emergency", in any case. */
  decisionCode?: string;
}

interface MessageSummary {
  subject?: string;
  doctorName?: string;
  direction: 'RECEIVED' | 'SENT';
}

/** An entry carries the whole record of its kind. */
interface DossierRecords {
  UPLOADED_MEDICAL_DOCUMENT: MedicalDocument;
  STRUCTURED_DOCUMENT: MedicalDocument;
  ASSESSMENT: AssessmentSummary;
  PRESCRIPTION: Prescription;
  RECEIVED_MEDICAL_DOCUMENT: MedicalDocument;
  MEDICO_SEARCH_DOCTOR_APPOINTMENT: MedicosearchBooking;
  PHARMACY_APPOINTMENT: PharmacyAppointment;
  TELEMEDICINE_APPOINTMENT: AssistanceCase;
  GOSCHEDULE_SEARCH_DOCTOR_APPOINTMENT: GoscheduleAppointment;
  PREVENTION_ASSESSMENT: PreventionAssessment & { createDate: string };
  EDUCATION: unknown;
  GENERIC_APPOINTMENT: GenericAppointment;
  MEDICAL_MESSAGE: MessageSummary;
}

/** Entries of one or several kinds: `DossierItemOf<'ASSESSMENT'>`. */
export type DossierItemOf<Type extends DossierItemType> = {
  [Each in Type]: DossierEntry & { type: Each } & DossierRecords[Each];
}[Type];

export type DossierItem = DossierItemOf<DossierItemType>;

export type DocumentItem = DossierItemOf<
  'UPLOADED_MEDICAL_DOCUMENT' | 'RECEIVED_MEDICAL_DOCUMENT' | 'STRUCTURED_DOCUMENT'
>;

/** Appointments are cancelled by whoever booked them; prescriptions stay. */
export type DeletableItem =
  DocumentItem | DossierItemOf<'ASSESSMENT' | 'PREVENTION_ASSESSMENT' | 'EDUCATION' | 'MEDICAL_MESSAGE'>;

/** Narrows: `items.filter(isOfType('PRESCRIPTION'))`. */
export const isOfType =
  <Type extends DossierItemType>(...types: Type[]) =>
  (item: DossierItem): item is Extract<DossierItem, DossierItemOf<Type>> =>
    types.some((type) => type === item.type);

export const isDocument = isOfType(
  'UPLOADED_MEDICAL_DOCUMENT',
  'RECEIVED_MEDICAL_DOCUMENT',
  'STRUCTURED_DOCUMENT',
);

export interface DossierItemList {
  items: DossierItem[];
  /** A source did not answer, so entries may be missing. */
  notAllItemsLoaded: boolean;
}

/** What the sheet about an entry says. */
export interface DossierInfoData {
  icon: IconName;
  name: string;
  from?: string;
  for?: string;
  date?: string;
  labels: PersonalLabel[];
  /** Markup. */
  details?: string;
}

export interface DossierInfoButton {
  name: string;
  /** What a tap dispatches. */
  action: Action;
}
