import type { Translations } from '@vylo/core/texts/translations';
import type { IconName } from '../../../generated/icon-name';
import type { DossierItemType } from './dossier-item-type';

export const DossierCategoryId = {
  GUIDE: 'guide',
  DOCTORS: 'doctors',
  OWN_DOCUMENTS: 'ownDocuments',
  APPOINTMENTS: 'appointments',
} as const;
export type DossierCategoryId = (typeof DossierCategoryId)[keyof typeof DossierCategoryId];

/** What the list can be filtered by. */
export interface DossierCategory {
  id: DossierCategoryId;
  name: string;
  icon: IconName;
}

export const categoryOfType: Readonly<Record<DossierItemType, DossierCategoryId>> = {
  ASSESSMENT: 'guide',
  PREVENTION_ASSESSMENT: 'guide',
  RECEIVED_MEDICAL_DOCUMENT: 'doctors',
  PRESCRIPTION: 'doctors',
  MEDICAL_MESSAGE: 'doctors',
  UPLOADED_MEDICAL_DOCUMENT: 'ownDocuments',
  STRUCTURED_DOCUMENT: 'ownDocuments',
  EDUCATION: 'ownDocuments',
  MEDICO_SEARCH_DOCTOR_APPOINTMENT: 'appointments',
  GOSCHEDULE_SEARCH_DOCTOR_APPOINTMENT: 'appointments',
  GENERIC_APPOINTMENT: 'appointments',
  PHARMACY_APPOINTMENT: 'appointments',
  TELEMEDICINE_APPOINTMENT: 'appointments',
};

/** In the order in which they are offered. */
export function getDossierCategories({ dossier }: Translations): DossierCategory[] {
  const { guide, doctors, myFolder, appointments } = dossier.searchAndFilters;
  return [
    { id: 'appointments', name: appointments, icon: 'vylo-dossier-appointment' },
    { id: 'guide', name: guide, icon: 'vylo-dossier-guide' },
    { id: 'doctors', name: doctors, icon: 'vylo-dossier-medical-sp' },
    { id: 'ownDocuments', name: myFolder, icon: 'vylo-dossier-my-document' },
  ];
}
