import type { Action } from '@ngrx/store';
import { GenericAppointmentActions } from '@vylo/booking/public/generic-appointment.actions';
import { GoscheduleAppointmentActions } from '@vylo/booking/public/goschedule-appointment.actions';
import { MedicosearchAppointmentActions } from '@vylo/booking/public/medicosearch-appointment.actions';
import { environment } from '@vylo/core/settings/environment';
import { go } from '@vylo/core/store/core.actions';
import type { Translations } from '@vylo/core/texts/translations';
import { DoctorPageActions } from '@vylo/doctors/public/doctor-page.actions';
import { type DocumentItem, type DossierItem, isDocument } from '@vylo/dossier/public/dossier-item';
import type { DossierItemType } from '@vylo/dossier/public/dossier-item-type';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { MedicalDocumentActions } from '@vylo/dossier/public/medical-document.actions';
import { PharmacyAppointmentActions } from '@vylo/pharmacy/public/pharmacy-appointment.actions';
import { TelemedicineActions } from '@vylo/telemedicine/public/telemedicine.actions';
import { getDossierItemInfo } from './dossier-item-info';
import type { DossierContextMenuAction } from './dossier-item-menu';

/** The page of an entry, before its id. Documents open as a file. */
const PAGES: Readonly<Record<Exclude<DossierItemType, DocumentItem['type'] | 'EDUCATION'>, string>> = {
  ASSESSMENT: '/symptomchecker/result',
  PREVENTION_ASSESSMENT: '/prevention/assessment',
  PRESCRIPTION: '/prescription/detail',
  MEDICAL_MESSAGE: '/medical-message/detail',
  MEDICO_SEARCH_DOCTOR_APPOINTMENT: '/doctor/appointment/detail',
  GOSCHEDULE_SEARCH_DOCTOR_APPOINTMENT: '/doctor/appointment-goschedule/detail',
  GENERIC_APPOINTMENT: '/generic-appointment/detail',
  PHARMACY_APPOINTMENT: '/pharmacy-appointment/appointment',
  TELEMEDICINE_APPOINTMENT: '/telemedicine/view',
};

export function openDossierItem(item: DossierItem): Action {
  if (isDocument(item)) return DossierActions.medicalDocumentItemClicked({ document: item });
  const path = item.type === 'EDUCATION' ? ['/dossier/education-detail'] : [PAGES[item.type], item.id];
  return DossierActions.dossierItemClicked({ item, route: { path } });
}

/** What the user has chosen from the menu of an entry. */
export function chooseFromDossierItemMenu(
  item: DossierItem,
  chosen: DossierContextMenuAction,
  context: { texts: Translations; userName: string },
): Action | undefined {
  switch (chosen) {
    case 'info': {
      const info = getDossierItemInfo(item, context);
      return info ? DossierActions.contextMenuInfoClicked(info) : openDossierItem(item);
    }
    case 'label':
      return DossierActions.manageLabelClicked({ dossierItem: item });
    case 'edit':
      return isDocument(item)
        ? MedicalDocumentActions.openEditDocumentModal({ dossierItem: item })
        : undefined;
    case 'share':
      return MedicalDocumentActions.shareMedicalDocument({ medicalDocumentId: item.id });
    case 'send-to-doctor':
      return sendToDoctor(item);
    case 'cancel':
      return cancelAppointment(item);
    case 'delete':
      return deleteItem(item);
  }
}

function sendToDoctor(item: DossierItem): Action {
  if (!isDocument(item)) return DoctorPageActions.sendAssessmentDocument({ assessmentId: item.id });
  return (item.size || 0) <= environment.dossier.sendToDoctor.maxFileSize
    ? DoctorPageActions.sendMedicalDocument({ documentId: item.id })
    : go({ path: ['/doctor/document-cannot-be-sent'] });
}

function cancelAppointment(item: DossierItem): Action | undefined {
  switch (item.type) {
    case 'MEDICO_SEARCH_DOCTOR_APPOINTMENT':
      return MedicosearchAppointmentActions.cancelDoctorAppointmentClicked({ appointment: item });
    case 'GOSCHEDULE_SEARCH_DOCTOR_APPOINTMENT':
      return GoscheduleAppointmentActions.cancelDoctorAppointmentClicked({ appointment: item });
    case 'GENERIC_APPOINTMENT':
      return GenericAppointmentActions.cancelAppointmentClicked({ appointment: item });
    case 'PHARMACY_APPOINTMENT':
      return PharmacyAppointmentActions.cancelAppointmentClicked({ appointmentId: item.id });
    case 'TELEMEDICINE_APPOINTMENT':
      return TelemedicineActions.cancelAppointmentClicked({ appointmentId: item.id });
    default:
      return undefined;
  }
}

/** Appointments that are over belong to whoever booked them. */
function deleteItem(item: DossierItem): Action | undefined {
  switch (item.type) {
    case 'MEDICO_SEARCH_DOCTOR_APPOINTMENT':
      return MedicosearchAppointmentActions.removeRejectedAppointmentClicked({ appointment: item });
    case 'PHARMACY_APPOINTMENT':
      return PharmacyAppointmentActions.deleteAppointmentClicked({ appointmentId: item.id });
    case 'TELEMEDICINE_APPOINTMENT':
      return TelemedicineActions.deleteAppointmentClicked({ appointmentId: item.id });
    case 'GOSCHEDULE_SEARCH_DOCTOR_APPOINTMENT':
    case 'GENERIC_APPOINTMENT':
    case 'PRESCRIPTION':
      return undefined;
    default:
      return DossierActions.deleteItemClicked({ item });
  }
}
