import type { Action } from '@ngrx/store';
import { go, openExternalAppOrStore } from '@vylo/core/store/core.actions';
import { fillPlaceholders, formatPhoneNumber } from '@vylo/core/texts/string-utils';
import type { Translations } from '@vylo/core/texts/translations';
import type { BasicInsurance } from '@vylo/profile/public/user-profile';
import type { ServiceName } from '@vylo/services/public/service-feature-registry';
import { telemedicineNumber } from '@vylo/telemedicine/public/telemedicine-number';
import type { AssessmentDetail } from '../public/assessment-detail';
import { SymptomcheckerActions } from '../public/symptomchecker.actions';
import type { AdviceButton } from './advice-table';
import { timeFrameTypeFor, triageOutcome } from './triage-outcome';

interface ButtonDetails {
  label: string;
  /** The button is there only while the service is. */
  service?: ServiceName;
  /** What a tap dispatches, or the "tel:" address that it calls. Without either it is disabled. */
  action?: Action;
  phone?: string;
}

export function adviceButtons(
  { id, assessment, extensions }: AssessmentDetail,
  insurance: BasicInsurance | null | undefined,
  { services, symptomchecker, telemedicine, tessanTimeFrame }: Translations,
): Readonly<Record<AdviceButton, ButtonDetails>> {
  const texts = symptomchecker.result.recommendationTexts.button;
  const phone = telemedicineNumber(insurance);
  const number = formatPhoneNumber(phone);
  const isReported =
    extensions?.timeFrameStatus !== 'not-eligible' &&
    timeFrameTypeFor(insurance?.modelId, triageOutcome(assessment)) === 'EMERGENCY';
  const timeFrame = { label: texts.bookTimeframe, service: 'TessanTimeFrame' } as const;
  const emergencyTimeFrame = { ...timeFrame, label: texts.reportEmergencyTreatment };
  return {
    CALL_EMERGENCY: { label: texts.call144, phone: texts.call144Href },
    CALL_TELMED: {
      label: fillPlaceholders(telemedicine.callTelemedicine, { number }),
      service: 'TelemedicineCall',
      phone: `tel:${phone}`,
    },
    CALL_OTHER_TELMED_PROVIDER: {
      label: fillPlaceholders(texts.callOtherTelmedProvider, { number }),
      phone: `tel:${phone}`,
    },
    BOOK_KURAVO_CALLBACK: {
      label: texts.telmedCallback,
      service: 'TelemedicineAppointment',
      action: go({ path: ['/telemedicine'], query: { source: '/symptomchecker', id } }),
    },
    SEARCH_DOCTOR: {
      label: services.DOCTOR_SEARCH.title,
      service: 'DoctorSearch',
      action: go({ path: ['/doctor/search'] }),
    },
    SEARCH_PHARMACY: {
      label: services.PHARMACY_SEARCH.title,
      service: 'PharmacySearch',
      action: go({ path: ['/my-pharmacies'] }),
    },
    GATEKEEPER: {
      label: texts.gatekeeper,
      action: go({ path: ['/doctor/list', insurance?.gkProviderId ?? ''] }),
    },
    LOAD_GATEKEEPER: {
      label: texts.loadGatekeeper,
      action: go({
        path: ['/auth/profile/data/insurance'],
        query: { redirectUrl: `/symptomchecker/result/${id}` },
      }),
    },
    DOCTOR_CHAT: {
      label: services.DOCTOR_CHAT.title,
      service: 'DoctorChat',
      action: go({ path: ['/doctor-chat'] }),
    },
    BOOK_TIME_FRAME: {
      ...timeFrame,
      action: go({ path: ['/tessan-time-frame/referral-select-referral', id] }),
    },
    BOOK_TIME_FRAME_DISABLED: timeFrame,
    // Without a service: who has changed the insurer since still has to report.
    BOOK_EMERGENCY_TIME_FRAME: {
      label: emergencyTimeFrame.label,
      action: go({ path: ['/tessan-time-frame/emergency-select-date', id] }),
    },
    BOOK_EMERGENCY_TIME_FRAME_DISABLED: emergencyTimeFrame,
    REPORT_EMERGENCY_TREATMENT: {
      label: texts.reportEmergencyTreatment,
      service: 'AppointmentApproval.reportEmergencyTreatment',
      action: go({ path: ['/appointment-approval/overview'] }),
    },
    SYMPTOM_CHECKER: {
      label: texts.symptomChecker,
      service: 'TessanTimeFrame',
      action: SymptomcheckerActions.restartSymptomcheckerTimeframeExpired(),
    },
    MY_TESSAN: {
      label: isReported ? tessanTimeFrame.common.openMyTessanApp : texts.myTessan,
      action: openExternalAppOrStore.openMyTessan(),
    },
    OSTREL_HOTLINE: {
      label: services.OSTREL_HOTLINE.title,
      action: go({ path: ['/telemedicine/ostrel-hotline-intro'] }),
    },
  };
}
