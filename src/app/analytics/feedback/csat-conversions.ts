import type { Action, ActionCreator } from '@ngrx/store';
import { MedicosearchAppointmentActions } from '@vylo/booking/public/medicosearch-appointment.actions';
import { openRozaDoror } from '@vylo/core/store/core.actions';
import { DoctorDocumentActions } from '@vylo/doctors/public/doctor-document.actions';
import { DoctorPageActions } from '@vylo/doctors/public/doctor-page.actions';
import { DossierActions } from '@vylo/dossier/public/dossier.actions';
import { MedicalDocumentActions } from '@vylo/dossier/public/medical-document.actions';
import { LayoutActions } from '@vylo/home/public/layout.store';
import { hausmittelDetailPageEntered } from '@vylo/knowledge/public/home-remedy.actions';
import { MedicalConditionPageActions } from '@vylo/knowledge/public/medical-condition.actions';
import { loadMedicamentDetailsSuccess } from '@vylo/knowledge/public/medifinder.actions';
import { PharmacyActions } from '@vylo/pharmacy/public/pharmacy.actions';
import { AllergiesActions } from '@vylo/prevention/public/allergies.actions';
import { ChronicGuideActions } from '@vylo/prevention/public/chronic-guide.actions';
import { PreventionActions } from '@vylo/prevention/public/prevention.actions';
import { AssistantActions } from '@vylo/symptomchecker/public/assistant.store';
import { SymptomcheckerActions } from '@vylo/symptomchecker/public/symptomchecker.actions';
import { AppointmentApprovalActions } from '@vylo/telemedicine/public/appointment-approval.actions';
import { DoctorChatActions } from '@vylo/telemedicine/public/doctor-chat.actions';
import { TelemedicineActions } from '@vylo/telemedicine/public/telemedicine.actions';
import { TessanTimeFrameActions } from '@vylo/telemedicine/public/tessan-time-frame.actions';
import type { CsatServiceKey } from './csat-feedback';
import { FeedbackActions } from './feedback.store';

/** What happens when somebody has really used a service. */
const CONVERSIONS: Readonly<Record<CsatServiceKey, readonly ActionCreator[]>> = {
  ChronicGuide: [ChronicGuideActions.serviceClicked],
  Allergies: [AllergiesActions.allergyEntryViewed],
  AppointmentApproval: [
    AppointmentApprovalActions.createEmergencyAppointmentSucceeded,
    AppointmentApprovalActions.createReferralAppointmentSucceeded,
    AppointmentApprovalActions.loadExtendAppointmentSuccess,
  ],
  TessanTimeFrame: [
    TessanTimeFrameActions.createReferralTimeFrameSucceeded,
    TessanTimeFrameActions.createEmergencyTimeFrameSucceeded,
  ],
  DoctorAppointmentBooking: [
    MedicosearchAppointmentActions.medicoAppointmentsBooked,
    FeedbackActions.doctorAppointmentBookingCompleted,
  ],
  DoctorChat: [DoctorChatActions.chatClosed],
  DoctorSearch: [DoctorPageActions.doctorCardClicked],
  Dossier: [
    DossierActions.dossierItemClicked,
    DossierActions.medicalDocumentItemClicked,
    MedicalDocumentActions.uploadMedicalDocumentSucceeded,
    DoctorDocumentActions.shareDocumentSucceeded,
  ],
  Emergency: [LayoutActions.sosCalled],
  HomeRemedies: [hausmittelDetailPageEntered],
  MedicalCondition: [MedicalConditionPageActions.detailComponentLoaded],
  Medication: [loadMedicamentDetailsSuccess],
  Assistant: [AssistantActions.assistantServiceClicked],
  PharmacySearch: [PharmacyActions.pharmacyCardClicked],
  PreventiveCare: [
    PreventionActions.evaluateSpecificAssessmentSuccess,
    PreventionActions.evaluateUnspecificAssessmentSuccess,
  ],
  SkinCheck: [openRozaDoror],
  SymptomChecker: [SymptomcheckerActions.evaluateAssessmentSuccess],
  TelemedicineAppointment: [TelemedicineActions.sendAppointmentSuccess],
  TelemedicineCall: [TelemedicineActions.directCall, TessanTimeFrameActions.callKuravoClicked],
  PharmacyAppointmentBooking: [
    FeedbackActions.pharmacyAppointmentBookingCompleted,
    PharmacyActions.callPharmacyForService,
  ],
};

const SERVICES: ReadonlyMap<string, CsatServiceKey> = new Map(
  (Object.keys(CONVERSIONS) as CsatServiceKey[]).flatMap((key) =>
    CONVERSIONS[key].map(({ type }): [string, CsatServiceKey] => [type, key]),
  ),
);

/** Undefined for everything else that happens. */
export const csatServiceKeyForAction = (action: Action): CsatServiceKey | undefined =>
  wasToldToHurry(action) ? undefined : SERVICES.get(action.type);

/** Who has to get to a hospital has no mind for stars. */
function wasToldToHurry(action: Action): boolean {
  if (!isEvaluation(action)) return false;
  const { decisionItem1, decisionItems2 } = action.assessment.assessment?.decisions ?? {};
  return /emergency|immediately|hospital|ambulance/i.test(
    `${decisionItems2?.[0]?.decisionCode}.${decisionItem1?.decisionCode}`,
  );
}

const isEvaluation = (
  action: Action,
): action is ReturnType<typeof SymptomcheckerActions.evaluateAssessmentSuccess> =>
  action.type === SymptomcheckerActions.evaluateAssessmentSuccess.type;
