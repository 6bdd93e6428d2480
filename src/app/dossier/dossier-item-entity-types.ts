import type { DossierItemType } from './public/dossier-item-type';

/** What analytics calls the entries of the dossier. */
export const dossierItemEntityTypes: Readonly<Record<DossierItemType, string>> = {
  ASSESSMENT: 'symptom_checker',
  PHARMACY_APPOINTMENT: 'pharmacy_appointment',
  TELEMEDICINE_APPOINTMENT: 'telemedicine_appointment',
  MEDICO_SEARCH_DOCTOR_APPOINTMENT: 'doctor_appointment',
  GOSCHEDULE_SEARCH_DOCTOR_APPOINTMENT: 'doctor_appointment',
  PREVENTION_ASSESSMENT: 'preventive_care',
  EDUCATION: 'education',
  RECEIVED_MEDICAL_DOCUMENT: 'document',
  UPLOADED_MEDICAL_DOCUMENT: 'document',
  GENERIC_APPOINTMENT: 'doctor_appointment',
  STRUCTURED_DOCUMENT: 'structured_document',
  MEDICAL_MESSAGE: 'medical_message',
  PRESCRIPTION: 'e_prescription',
};
